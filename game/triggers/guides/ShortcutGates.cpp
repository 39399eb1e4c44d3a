/*
 * Updates two flags of a car that touches a gate: whether it has chosen the shortcut, and whether
 * that choice has been made. One gate acts on cars that have chosen the shortcut, the other on
 * cars of the listed player types.
 */
#include "game/triggers/guides/ShortcutGates.h"

#include "game/context/YxGameGlobals.h"
#include "game/track/YxWayPointManager.h"
#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(HbShortcutRoad_CheckEnterFailed)
DESCRIBE(HbShortcutRoad_ForcedClose, m_arrayCloseTarget)

void HbShortcutRoad_CheckEnterFailed::OnContactBegin(const engine::Contact& contact)
{
    YxVehicleBase* const car = CarOf(contact);
    if (!car || !car->m_IsEnterShortcutRoad)
        return;
    // The manager may be absent; the choice is marked as made either way.
    if (YxWayPointManager* const lines = YxGameGlobals::m_ScriptWPM.Get())
        lines->EndEnterInShortcutRoad(*car);
    car->m_IsCalculatedEnterShortcutRoad = true;    // the choice for this stretch is made
}

void HbShortcutRoad_ForcedClose::OnContactBegin(const engine::Contact& contact)
{
    YxVehicleBase* const car = CarOf(contact);
    if (!car || std::ranges::count(m_arrayCloseTarget, car->m_PlayerType) == 0)
        return;
    // Marking the choice as made while clearing it records a decision against the shortcut, not an
    // open one.
    car->m_IsCalculatedEnterShortcutRoad = true;
    car->m_IsEnterShortcutRoad = false;
}
}    // namespace game
