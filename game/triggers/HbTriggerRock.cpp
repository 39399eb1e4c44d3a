/*
 * Handles a hit on the local player's car by disabling the rock's collider, playing the sound and
 * calling the registered spawner. While the routine that restores the collider runs, further hits
 * are ignored.
 */
#include "game/triggers/HbTriggerRock.h"

#include "engine/object/Template.h"
#include "engine/physics/Collider.h"
#include "game/context/YxGameGlobals.h"

namespace game
{
DESCRIBE(HbTriggerRock, m_FlattenTime, m_FlatternSpringK, m_FlatternSpringDamp, m_FlatternScale,
         m_PrefabRockHit, CoroutineColliderDiable)

void HbTriggerRock::OnContactBegin(const engine::Contact& contact)
{
    YxVehicleBase* const car = CarOf(contact);
    if (!car || car != YxGameGlobals::GetVehicleLOCAL() ||
        IsRoutineRunning("CoroutineColliderDiable"))
        return;
    Start(&HbTriggerRock::CoroutineColliderDiable);
    PlaySound();
    if (SpawnHit)
        SpawnHit(m_PrefabRockHit, car, *this);
}

engine::Routine HbTriggerRock::CoroutineColliderDiable()
{
    // A handle, because the collider may be destroyed during the wait.
    const engine::Handle<engine::Collider> collider = Get<engine::Collider>();
    if (collider)
        collider->SetEnabled(false);
    // With the default m_FlattenTime of 3, the collider returns after 4 seconds.
    co_await engine::Seconds(m_FlattenTime + 1);
    if (collider)
        collider->SetEnabled(true);
}
}    // namespace game
