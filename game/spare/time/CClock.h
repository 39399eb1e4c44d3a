// Counts seconds up from a start value. IsOver stays true once the stop value is reached.
// GetBeforeClock returns the value before the latest update.
#pragma once

#include "engine/math/Math.h"
#include "game/spare/time/RunningTime.h"

namespace game
{
class CClock : public RunningTime
{
public:
    void Start() { Start(mStartClock); }
    void Start(float time);
    void SetClock(float time);    // takes effect with the next update
    void SetStopClock(float time) { mStopClock = time; }

    void Update(float seconds);

    float GetClock() const { return mCurrentClock; }
    float GetBeforeClock() const { return mBeforeClock; }
    bool IsOver() const { return mStopClock <= mCurrentClock; }
    bool IsOverRun() const { return IsRun() && IsOver(); }

private:
    float mStartClock = 0;
    float mStopClock = engine::Infinity;
    float mCurrentClock = 0;
    float mBeforeClock = 0;
};
}    // namespace game
