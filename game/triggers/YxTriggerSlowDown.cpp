/*
 * Starts a zone slowdown when a car enters or touches the zone, and cancels it when the car
 * leaves. Both ways in go through Brake, and m_SlowDowns does the actual braking. Cars that aren't
 * simulated on this device are left alone.
 */
#include "game/triggers/YxTriggerSlowDown.h"

#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxTriggerSlowDown, m_SlowDownPercent, m_DurationTime, m_SlowDownPerSec)

void YxTriggerSlowDown::Brake(YxVehicleBase& car, float percent) const
{
    car.m_SlowDowns.StartSlowDownZone(
        CreateSlowDownParameter(percent, m_SlowDownPerSec, m_DurationTime, 0), true);
}

void YxTriggerSlowDown::OnTriggerEnter(engine::Collider& other)
{
    YxVehicleBase* const car = SimulatedCarOf(other);
    if (!car)
        return;
    // A ratio of 0.3 turns a percent of 0.5 into 0.35. Ratios above 1 give 0 instead of a negative
    // percent.
    const float effectFraction =
        std::max(0.0f, 1 - car->m_Performance->m_fSlowDownTriggerOverComeRatio);
    Brake(*car, m_SlowDownPercent * effectFraction);
    YxTrigger::OnTriggerEnter(other);
}

void YxTriggerSlowDown::OnTriggerExit(engine::Collider& other)
{
    YxVehicleBase* const car = SimulatedCarOf(other);
    if (!car)
        return;
    car->m_SlowDowns.CancelSlowDownZone();
    YxTrigger::OnTriggerExit(other);
}

void YxTriggerSlowDown::OnContactBegin(const engine::Contact& contact)
{
    YxVehicleBase* const car = CarOf(contact);
    if (!car || !car->IsLocalSimulate())
        return;
    // Unlike on trigger entry, the car's resistance ratio isn't applied here.
    Brake(*car, m_SlowDownPercent);
    YxTrigger::OnContactBegin(contact);
}

void YxTriggerSlowDown::OnContactEnd(const engine::Contact& contact)
{
    YxVehicleBase* const car = CarOf(contact);
    if (!car || !car->IsLocalSimulate())
        return;
    car->m_SlowDowns.CancelSlowDownZone();
    YxTrigger::OnContactEnd(contact);
}
}    // namespace game
