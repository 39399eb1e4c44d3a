/*
 * Starts a slowdown and the bumpy-road effect when a simulated car enters, and ends both when it
 * leaves. Trigger and contact events share one start and one end method, so the area works with
 * either kind of collider. The car's record of its triggers ties the two together: starting adds
 * this area, and ending does nothing unless it can be removed again. The base class hears of an
 * entry or exit only if the effect method returned true.
 */
#include "game/triggers/zones/HbTriggerBumpyAndSlowDownArea.h"

#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(HbTriggerBumpyAndSlowDownArea, m_SlowDownPercent, m_SlowDownPerSec, m_MinSlowDownSpeed)

void HbTriggerBumpyAndSlowDownArea::OnTriggerEnter(engine::Collider& other)
{
    if (OnStartBumpyAndSlowDownAreaEffect(SimulatedCarOf(other)))
        YxTrigger::OnTriggerEnter(other);
}

void HbTriggerBumpyAndSlowDownArea::OnTriggerExit(engine::Collider& other)
{
    if (OnEndBumpyAndSlowDownAreaEffect(CarOf(other)))
        YxTrigger::OnTriggerExit(other);
}

void HbTriggerBumpyAndSlowDownArea::OnContactBegin(const engine::Contact& contact)
{
    if (OnStartBumpyAndSlowDownAreaEffect(SimulatedCarOf(contact)))
        YxTrigger::OnContactBegin(contact);
}

void HbTriggerBumpyAndSlowDownArea::OnContactStay(const engine::Contact& contact)
{
    // Renews the bumpy state during a contact. Trigger colliders have no such handler here and
    // rely on the start and end calls.
    if (YxVehicleBase* const car = CarOf(contact))
        car->m_Road.StayOnBumpyArea();
}

void HbTriggerBumpyAndSlowDownArea::OnContactEnd(const engine::Contact& contact)
{
    if (OnEndBumpyAndSlowDownAreaEffect(CarOf(contact)))
        YxTrigger::OnContactEnd(contact);
}

bool HbTriggerBumpyAndSlowDownArea::OnStartBumpyAndSlowDownAreaEffect(YxVehicleBase* car)
{
    if (!car)
        return false;
    car->m_Road.OnTriggerBumpyAreaEffect(true);
    // The infinite value gives the slowdown no end of its own, so OnEndBumpyAndSlowDownAreaEffect
    // has to cancel it.
    car->m_SlowDowns.StartSlowDown(CreateSlowDownParameter(m_SlowDownPercent, m_SlowDownPerSec,
                                                           engine::Infinity, m_MinSlowDownSpeed),
                                   true);
    AddTrigger(*car, *this);
    return true;
}

// Also ends the effect for a car whose physics was switched off inside the area.
bool HbTriggerBumpyAndSlowDownArea::OnEndBumpyAndSlowDownAreaEffect(YxVehicleBase* car)
{
    // A car that never started the effect here has nothing to remove, so its exit can't cancel a
    // slowdown that came from elsewhere.
    if (!car || !RemoveTrigger(*car, *this))
        return false;
    car->m_Road.OnTriggerBumpyAreaEffect(false);
    car->m_SlowDowns.CancelSlowDown();
    return true;
}
}    // namespace game
