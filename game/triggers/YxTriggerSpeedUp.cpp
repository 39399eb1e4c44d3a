#include "game/triggers/YxTriggerSpeedUp.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/HbNotificationCenter.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxTriggerSpeedUp, m_SpeedUpKMPerHour, m_DurationTime, m_IsDirectional, m_DistanceSpeed,
         m_AddSpeed)

float DistanceBehindLeader(const YxVehicleBase& car)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master || master->GetCurrentRankList().empty() || !master->GetCurrentRankList().front())
        return 0;
    return master->GetCurrentRankList().front()->m_Progress.m_CurrentDistance -
           car.m_Progress.m_CurrentDistance;
}

void YxTriggerSpeedUp::OnStart()
{
    m_TriggerType = TriggerType::TRIGGER_SPEEDUP;
}

void YxTriggerSpeedUp::OnCarEnter(YxVehicleBase& car)
{
    const float bonus = CheckDistance(car);
    Boost(car, bonus);
    if (bonus > 0 && car.IsVehicleLocal())
        HbNotificationCenter::instance().PostNotification("UI_SHOW_PLUSBOOSTER", 2);
}

void YxTriggerSpeedUp::OnCarHit(YxVehicleBase& car)
{
    Boost(car, 0);
}

float YxTriggerSpeedUp::CheckDistance(const YxVehicleBase& car) const
{
    const float behind = DistanceBehindLeader(car);
    for (int band = 2; band >= 0; --band)
        if (behind >= m_DistanceSpeed[band])
            return m_AddSpeed[band] * 0.01f * m_SpeedUpKMPerHour;
    return 0;
}

void YxTriggerSpeedUp::Boost(YxVehicleBase& car, float bonus) const
{
    Parameter request;
    request.BoostType = BOOST::ZONE;
    request.InIncreaseMPSSpeed = (m_SpeedUpKMPerHour + bonus) * KilometresPerHour;
    request.InIncreaseMPSAccel = m_SpeedUpKMPerHour / m_DurationTime * KilometresPerHour;
    request.InDuration = m_DurationTime;
    request.InDirection = m_IsDirectional ? Object().ForwardDirection() : glm::vec3(0);
    car.m_Boosts.CancelSpeedUpZone();
    car.m_Boosts.CoroutineSpeedUp(request);
}
}    // namespace game
