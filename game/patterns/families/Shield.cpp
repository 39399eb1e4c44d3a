/*
 * Puts a shield on a car and decides which attack ends it. BecomeGuard makes it the car's current
 * guard, and AddNotiDefecnce loads the hit counter and starts listening. OnNotiDefence then
 * filters the notifications for attacks on this car, and EventDefence either lets the shield
 * survive, usually with a flash, or stops it.
 */
#include "game/patterns/families/Shield.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/scene/Effects.h"
#include "game/items/skills/YxCharSkills.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/Attacks.h"

namespace game
{
DESCRIBE(Shield)

// Some shields survive attacks by chance. Returns the target whose random number, Rate, decides
// about this attack. Null if there is none, or if the attack uses no random number.
static const Packet_SkillUse::TargetInfo* FindTargetWithRate(YxVehicleEvent::Type hit,
                                                             const Packet_SkillUse& use, int slot)
{
    const AttackRow* const attack = AttackOf(hit);
    if (!attack || attack->shieldRoll == ShieldRoll::None)
        return nullptr;
    // OfStruckCar gives each car the number from its own entry. The other kinds use the first
    // target's number for all cars.
    if (attack->shieldRoll == ShieldRoll::OfStruckCar)
        return use.Find(slot);
    return use.m_TargetInfo.empty() ? nullptr : &use.m_TargetInfo.front();
}

// Shows the player the passive skill that saved the shield.
static void ShowPassiveSkill(const YxVehicleBase& car)
{
    const YxCharSkills* const skills = YxCharSkills::Of(&car);
    if (!skills || !car.IsVehicleLocal())
        return;
    for (const TagSkill::EffectInfo* passive : skills->m_DicPassiveLocal)
        if (passive->EffectType == TagSkill::eEffects::Pig_Shield)
            return YxGameGlobals::Hud().SetPassiveSkill(car, passive->tagSkill->Icon);
}

void Shield::BecomeGuard()
{
    const engine::Handle<YxVehicleBase> car = TargetVehicle();
    // Old patterns must be stopped before this shield becomes m_ItemAffectedGuard, or stopping the
    // guard would end the new shield. The target must be set before this method is called.
    car->m_Patterns.StopNowAffectedPattern(*this);
    car->m_Patterns.StopNowAffectedPatternGuard();
    car->m_Effects.m_ItemAffectedGuard = this;
    OnEnd(
        [this, car]
        {
            // The car may be gone by now, or a newer shield may have taken the place, which must
            // not be cleared.
            if (car && car->m_Effects.m_ItemAffectedGuard.Get() == this)
                car->m_Effects.m_ItemAffectedGuard = nullptr;
        });
    Register();
    AddNotiDefecnce();
    AttachToBody(Object(), car.Get());
}

void Shield::AddNotiDefecnce()
{
    const TagSkill::EffectInfo* const effect = Info().m_EffectInfo;
    const YxVehicleBase* const car = TargetVehicle();
    // For other effects the pattern never listens, so attacks don't end it through EventDefence.
    if (!car || !effect ||
        (effect->EffectType != TagSkill::eEffects::shield &&
         effect->EffectType != TagSkill::eEffects::Pig_Shield))
        return;
    GuardCount = car->m_Effects.m_OnItemEffectGuardRatePassCount;
    Listen(*car);
}

void Shield::OnNotiDefence(const YxVehicleNotify& notification)
{
    YxVehicleBase* const car = TargetVehicle();
    const auto* const cause = dynamic_cast<ItemPattern*>(notification.m_Event.m_Script.Get());
    // Attacks without a skill packet are ignored, as EventDefence may need the random numbers in
    // it. So are attacks on other cars or after the goal.
    if (IsEnabled() && car && notification.m_VehicleObject == &car->Object() &&
        !car->m_Progress->m_IsGoal && cause && cause->PacketSkillUse())
        EventDefence(*car, notification.m_Type, *cause->PacketSkillUse());
}

void Shield::EventDefence(YxVehicleBase& car, YxVehicleEvent::Type hit, const Packet_SkillUse& use)
{
    const EffectFlags& flags = car.m_Effects;
    const int guard = std::max(flags.GuardRate(), flags.m_OnItemEffectGuardRatePass);
    if (guard <= 0 || !(flags.m_OnItemEffectGuardRateON || flags.m_OnItemEffectGuardRateONPass))
    {
        // Without a guard rate, the first attack ends the shield, unless it is still appearing.
        if (CurrentState() != State::ACTIVATE_BEFORE)
            OnStop();
        return;
    }

    // No random number means that this attack can't wear down a shield with a guard rate.
    const Packet_SkillUse::TargetInfo* const roll = FindTargetWithRate(hit, use, car.m_PlayerSlot);
    if (!roll)
        return;
    // With a guard rate of 30 and a count of 1, a Rate of 20 survives and isn't counted. A Rate of
    // 50 lowers the count to 0 and survives, and the next 50 lowers it to -1 and ends the shield.
    if (roll->Rate < guard || --GuardCount >= 0)
    {
        // GuardRate() alone wouldn't have stopped this hit, so the higher pass rate or the counter
        // saved the shield.
        if (roll->Rate >= flags.GuardRate())
            ShowPassiveSkill(car);
        return Flash();
    }
    // Stops listening first, so no further attack is handled while the shield ends.
    DestroyNotiDefecnce();
    OnStop();
}

void Shield::Flash() const
{
    PSObjectActive(m_ArrayOptionalEffect, false);
    PSObjectActive(m_ArrayOptionalEffect, true);
}
}    // namespace game
