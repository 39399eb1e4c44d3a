/*
 * Cuts the speed of a simulated car once, on entry, and tells the base class only if the cut was
 * made.
 */
#include "game/triggers/zones/HbTriggerSlowDownInstant.h"

#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(HbTriggerSlowDownInstant, m_SlowDownPercent)

void HbTriggerSlowDownInstant::OnTriggerEnter(engine::Collider& other)
{
    YxVehicleBase* const car = SimulatedCarOf(other);
    if (!car || car->m_Boosts->m_OnBoostState || car->IsInRush())
        return;
    // A ratio of 0.2 turns a cut of 0.5 into 0.4. From a ratio of 1 on, the cut is 0, since a
    // negative one is ruled out.
    const float effectFraction = 1 - car->m_Performance->m_fSlowDownTriggerOverComeRatio;
    car->m_SlowDowns.SlowInstant(std::max(0.0f, m_SlowDownPercent * effectFraction));
    YxTrigger::OnTriggerEnter(other);
}
}    // namespace game
