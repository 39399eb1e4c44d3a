/*
 * Counts upwards by adding the start value to the seconds that Advance returns, which SetClock
 * makes count from zero again.
 */
#include "game/spare/time/CClock.h"

namespace game
{
void CClock::Start(float time)
{
    RunFromZero();
    mStartClock = mCurrentClock = mBeforeClock = time;
}

void CClock::SetClock(float time)
{
    CountFromNow();
    mStartClock = time;
}

void CClock::Update(float seconds)
{
    mBeforeClock = mCurrentClock;
    mCurrentClock = std::max(0.0f, Advance(seconds) + mStartClock);
    if (mAutoStop && IsOver())
        Stop();
}
}    // namespace game
