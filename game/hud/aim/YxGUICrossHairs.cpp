/*
 * Matches the cars in the aimed item's target list to a fixed set of reticles. Each update clears
 * the reticles' targets, lets Assign hand them out again, and then sets the ones left over to idle
 * or disabled. m_IsValid marks the reticles taken in the current pass, while m_TargetPrevious lets
 * a car keep its reticle from one pass to the next. The sound comes last because it depends on the
 * reticles' states.
 */
#include "game/hud/aim/YxGUICrossHairs.h"

#include "engine/physics/Collider.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/items/YxItemBase.h"
#include "game/items/YxSkillItem.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/tuning/StatValue.h"

namespace game
{
DESCRIBE(YxGUICrossHairs, m_ListCrossHairs, m_Upgraded, m_NeedSoundEffectRefresh)

using ReticleState = YxPatternCrossHairs::State;

// Returns null if the item needs no aiming.
static const YxItemBase* AimingItemOf(const HeldItem* item)
{
    // The cast gives null both for a null item and for an item of another type, so callers need no
    // check of their own.
    const auto* const skill = dynamic_cast<const YxSkillItem*>(item);
    return skill && skill->bTargetItem ? skill->ItemBase() : nullptr;
}

static void StopTargetingSounds()
{
    YxGameGlobals::Sound().StopSoundFx(SOUND_FX::MISSILE_TARGET);
    YxGameGlobals::Sound().StopSoundFx(SOUND_FX::MISSILE_UP_TARGET);
}

bool YxGUICrossHairs::UnActive(const HeldItem* item)
{
    if (AimingItemOf(item))
        return false;
    // The exchange lets only the first call after aiming do the work; later calls don't send
    // DISABLE or stop the sounds again.
    if (std::exchange(m_Active, false))
    {
        for (const auto& reticle : m_ListCrossHairs)
            reticle->SetNextState(ReticleState::DISABLE);
        StopTargetingSounds();
    }
    return true;
}

void YxGUICrossHairs::UpdateCrossHairs(const HeldItem* item)
{
    if (UnActive(item))
        return;
    const int maxTargets = item->BaseMaxTargetCount();
    for (const auto& reticle : m_ListCrossHairs)
    {
        // m_TargetPrevious is left alone here, because FindTargetedPrevious still needs it in this
        // pass.
        reticle->m_TargetObject = nullptr;
        reticle->m_IsValid = false;
    }
    // When aiming begins, no reticle is valid yet, so this sets all of them to their starting
    // state before any car is assigned.
    if (!std::exchange(m_Active, true))
        ResetUnassignedCrossHairs(maxTargets);

    YxVehicleBase& local = *YxGameGlobals::m_ScriptVL;
    int inRangeCount = 0;
    for (const engine::Handle<YxVehicleBase>& car : AimingItemOf(item)->m_ListMissileTarget)
    {
        if (!car)
            continue;
        const float gap = car->m_Progress->m_CurrentDistance - local.m_Progress->m_CurrentDistance;
        if (gap > ConstFloat("TargetLockOnDistance"))
            return;
        // Compares the count before adding to it: with maxTargets 2, the first two cars go to
        // Assign and a third is only counted.
        if (inRangeCount++ < maxTargets)
            Assign(*car);
    }
    local.m_Aim.SetItemTargetCount(inRangeCount);
    ResetUnassignedCrossHairs(maxTargets);
    UpdateSoundEffect();
}

// Gives the car the reticle that followed it before, or a free one.
void YxGUICrossHairs::Assign(YxVehicleBase& car)
{
    if (car.m_Progress->m_IsGoal || !car.m_Chassis->m_ColliderBody)
        return;
    engine::SceneObject& hull = car.m_Chassis->m_ColliderBody->Object();
    YxPatternCrossHairs* const old = FindTargetedPrevious(hull);
    YxPatternCrossHairs* const reticle = old ? old : GetNonTargetedCrossHairs();
    if (!reticle)
        return;
    // Only a newly given reticle enters RUN_AFTER; one that keeps its car carries on in its
    // present state.
    if (!old)
        reticle->SetNextState(ReticleState::RUN_AFTER);
    reticle->m_TargetVehicle = car;
    reticle->m_TargetObject = hull;
    reticle->m_IsValid = true;
}

YxPatternCrossHairs* YxGUICrossHairs::FindTargetedPrevious(const engine::SceneObject& hull) const
{
    for (const auto& reticle : m_ListCrossHairs)
        if (reticle->m_TargetPrevious == &hull)
            return reticle.Get();
    return nullptr;
}

YxPatternCrossHairs* YxGUICrossHairs::GetNonTargetedCrossHairs() const
{
    for (const auto& reticle : m_ListCrossHairs)
        if (!reticle->m_TargetObject)
            return reticle.Get();
    return nullptr;
}

void YxGUICrossHairs::ResetUnassignedCrossHairs(int maxTargets) const
{
    // With four reticles, maxTargets 2 and none assigned, reticles 0 and 1 become idle, and 2 and
    // 3 are disabled.
    for (size_t i = 0; i < m_ListCrossHairs.size(); ++i)
        if (YxPatternCrossHairs& reticle = *m_ListCrossHairs[i]; !reticle.m_IsValid)
            reticle.SetNextState(int(i) < maxTargets ? ReticleState::IDLE : ReticleState::DISABLE);
}

void YxGUICrossHairs::UpdateSoundEffect() const
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master || master->IsPause())
        return;
    RaceSound& sound = YxGameGlobals::Sound();
    if (m_NeedSoundEffectRefresh)
        sound.StopSoundFx(SOUND_FX::MISSILE_TARGET);
    // The comparison relies on the order of the states: RUN_AFTER and those declared after it
    // count as following a car.
    if (std::ranges::any_of(m_ListCrossHairs, [](const auto& reticle)
                            { return reticle->GetState() >= ReticleState::RUN_AFTER; }))
        sound.PlaySoundFxCheck(m_Upgraded ? SOUND_FX::MISSILE_UP_TARGET : SOUND_FX::MISSILE_TARGET);
    else
        StopTargetingSounds();
}
}    // namespace game
