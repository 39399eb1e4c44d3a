/*
 * Gives a car a fixed zone boost, replacing any zone boost it already has. Entering the trigger
 * volume adds a bonus by distance behind the leader, while a physical contact doesn't.
 * DistanceBehindLeader measures that gap from the game master's ranking, and other pads use it
 * too.
 */
#include "game/triggers/YxTriggerSpeedUp.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/HbNotificationCenter.h"
#include "game/core/motion/Speed.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxTriggerSpeedUp, m_SpeedUpKMPerHour, m_DurationTime, m_IsDirectional, m_DistanceSpeed,
         m_AddSpeed)

float DistanceBehindLeader(const YxVehicleBase& car)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // The 0 returned here lies below the default distance bands, so it earns no bonus.
    if (!master || master->GetCurrentRankList().empty())
        return 0;
    return master->GetDistanceByRoadDistance(false, &car,
                                             master->GetCurrentRankList().front().Get());
}

void YxTriggerSpeedUp::OnStart()
{
    m_TriggerType = TriggerType::TRIGGER_SPEEDUP;
}

void YxTriggerSpeedUp::OnTriggerEnter(engine::Collider& other)
{
    YxVehicleBase* const car = SimulatedCarOf(other);
    if (!car)
        return;
    const float bonus = CheckDistance(*car);
    Boost(*car, bonus);
    if (bonus > 0 && car->IsVehicleLocal())
        HbNotificationCenter::instance().PostNotification("UI_SHOW_PLUSBOOSTER", 2);
    YxTrigger::OnTriggerEnter(other);
}

void YxTriggerSpeedUp::OnContactBegin(const engine::Contact& contact)
{
    YxVehicleBase* const car = SimulatedCarOf(contact);
    if (!car)
        return;
    Boost(*car, 0);
    YxTrigger::OnContactBegin(contact);
}

float YxTriggerSpeedUp::CheckDistance(const YxVehicleBase& car) const
{
    const float behind = DistanceBehindLeader(car);
    // The distances must rise, as the farthest band is tried first. At 90 m the default 80 m band
    // matches: 25 * 0.01 * 50 = 12.5 km/h extra.
    for (int band = 2; band >= 0; --band)
        if (behind >= m_DistanceSpeed[band])
            return m_AddSpeed[band] * 0.01f * m_SpeedUpKMPerHour;
    return 0;
}

void YxTriggerSpeedUp::Boost(YxVehicleBase& car, float bonus) const
{
    Parameter request;
    request.BoostType = BOOST::ZONE;
    request.InIncreaseMPSSpeed = KMHToMPS(m_SpeedUpKMPerHour + bonus);
    // Reaches the base speed, without the bonus, just as the boost ends: 50 km/h over 5 s is 10
    // km/h per second. The duration must not be 0.
    request.InIncreaseMPSAccel = KMHToMPS(m_SpeedUpKMPerHour / m_DurationTime);
    request.InDuration = m_DurationTime;
    request.InDirection = m_IsDirectional ? Object().ForwardDirection() : glm::vec3(0);
    car.m_Boosts.CancelSpeedUpZone();
    car.m_Boosts.CoroutineSpeedUp(request);
}
}    // namespace game
