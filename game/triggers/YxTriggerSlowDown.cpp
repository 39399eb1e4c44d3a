#include "game/triggers/YxTriggerSlowDown.h"

#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxTriggerSlowDown, m_SlowDownPercent, m_DurationTime, m_SlowDownPerSec)

void YxTriggerSlowDown::OnCarEnter(YxVehicleBase& car)
{
    const float share = std::max(0.0f, 1 - car.m_Performance.m_fSlowDownTriggerOverComeRatio);
    car.m_SlowDowns.StartSlowDownZone(
        CreateSlowDownParameter(m_SlowDownPercent * share, m_SlowDownPerSec, m_DurationTime, 0),
        true);
}

void YxTriggerSlowDown::OnCarHit(YxVehicleBase& car)
{
    car.m_SlowDowns.StartSlowDownZone(
        CreateSlowDownParameter(m_SlowDownPercent, m_SlowDownPerSec, m_DurationTime, 0), true);
}

void YxTriggerSlowDown::OnCarExit(YxVehicleBase& car)
{
    car.m_SlowDowns.CancelSlowDownZone();
}
}    // namespace game
