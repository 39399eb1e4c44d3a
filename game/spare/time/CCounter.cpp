/*
 * Counts down by subtracting the seconds that Advance returns from the start value, and adds the
 * time spent in the background when the application resumes.
 */
#include "game/spare/time/CCounter.h"

#include "game/core/YxRealTime.h"

namespace game
{
void CCounter::Start(float time)
{
    RunFromZero();
    mStartCounter = mCurrentCounter = mBeforeCounter = time;
}

void CCounter::SetCounter(float time)
{
    CountFromNow();
    mStartCounter = time;
}

void CCounter::Update(float seconds)
{
    mBeforeCounter = mCurrentCounter;
    mCurrentCounter = std::max(0.0f, mStartCounter - Advance(seconds));
    if (mAutoStop && IsOver())
        Stop();
}

void CCounter::ApplicationPause(bool paused)
{
    const DateTime now = YxRealTime::NowRealTime();
    // The added time is scaled by the speed and changes a running counter only with its next
    // update.
    if (!paused && mDeviceDisableTime)
        AddTime(std::chrono::duration<float>(now - *mDeviceDisableTime).count());
    mDeviceDisableTime = paused ? std::optional(now) : std::nullopt;
}

float CCounter::GetInversePercent() const
{
    if (mStartCounter == 0)
        return 0;
    // Infinity divided by infinity would be NaN, so an endless countdown counts as wholly
    // remaining.
    return mCurrentCounter == engine::Infinity ? 1 : mCurrentCounter / mStartCounter;
}
}    // namespace game
