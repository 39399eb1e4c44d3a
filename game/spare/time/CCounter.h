// Counts seconds down to zero. To act once at the end, compare the current value with the previous
// one.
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
    void SetCounter(float time);    // takes effect with the next update

    void Update(float seconds);
    // Time spent in the background counts, too.
    void ApplicationPause(bool paused);

    float GetCounter() const { return mCurrentCounter; }
    float GetBeforeCounter() const { return mBeforeCounter; }
    bool IsOver() const { return mCurrentCounter <= 0; }
    bool IsOverRun() const { return IsRun() && IsOver(); }

    // The elapsed and the remaining fraction, 0 to 1.
    float GetPercent() const { return 1 - GetInversePercent(); }
    float GetInversePercent() const;

private:
    float mStartCounter = engine::Infinity;
    float mCurrentCounter = 0;
    float mBeforeCounter = 0;
    std::optional<DateTime> mDeviceDisableTime;    // set while the application is in the background
};
}    // namespace game
