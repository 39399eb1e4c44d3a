// Counts seconds down to zero. Who wants to act once when it is over compares the value with the
// one before.
#pragma once

#include "engine/math/Math.h"
#include "game/core/DateTime.h"
#include "game/spare/time/RunningTime.h"

#include <optional>

namespace game
{
class CCounter : public RunningTime
{
public:
    void Start() { Start(mStartCounter); }
    void Start(float time);
    void SetCounter(float time);    // counts down anew from this, as the next update shows

    void Update(float seconds);
    // The time for which the application was away counts, too.
    void ApplicationPause(bool paused);

    float GetCounter() const { return mCurrentCounter; }
    float GetBeforeCounter() const { return mBeforeCounter; }
    bool IsOver() const { return mCurrentCounter <= 0; }
    bool IsOverRun() const { return IsRun() && IsOver(); }

    // The share that is gone, and that is left: 0 to 1.
    float GetPercent() const { return 1 - GetInversePercent(); }
    float GetInversePercent() const;

private:
    float mStartCounter = engine::Infinity;
    float mCurrentCounter = 0;
    float mBeforeCounter = 0;
    std::optional<DateTime> mDeviceDisableTime;    // while the application is away
};
}    // namespace game
