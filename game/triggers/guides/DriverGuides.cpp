/*
 * Passes a gate's setting to the computer driver of a car that touches it. Both gates find the car
 * through ComputerCarOf and ignore other contacts. Nothing is undone when the contact ends, so the
 * setting outlasts the touch.
 */
#include "game/triggers/guides/DriverGuides.h"

#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
DESCRIBE(HbRoadSteerHelp, m_OnSteerHelp)
DESCRIBE(HbForceWPoint, m_WPoint)

namespace
{
YxVehicleRemoteController* ComputerCarOf(const engine::Contact& contact)
{
    // The cast turns null into null, so a contact without a car needs no check of its own.
    auto* const car = dynamic_cast<YxVehicleRemoteController*>(CarOf(contact));
    return car && car->IsPlayerTypeAI() ? car : nullptr;
}
}    // namespace

void HbRoadSteerHelp::OnContactBegin(const engine::Contact& contact)
{
    if (YxVehicleRemoteController* const car = ComputerCarOf(contact))
        car->m_Computer.SetOptionAutoSteer(m_OnSteerHelp);
}

void HbForceWPoint::OnContactBegin(const engine::Contact& contact)
{
    if (YxVehicleRemoteController* const car = ComputerCarOf(contact))
        car->m_Computer.SetWPointSet(m_WPoint);
}
}    // namespace game
