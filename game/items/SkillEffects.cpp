/*
 * Translates the effect type of a table row into changes on a car. Effects that raise flags return
 * one hold per flag, and the caller decides how long to keep them. Speed changes go to the car's
 * boosts or slow-downs together with the row's duration, so they return no holds. Son_Cloud does
 * both.
 */
#include "game/items/SkillEffects.h"

#include "game/context/YxGameGlobals.h"
#include "game/items/SkillCodes.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
using enum TagSkill::eEffects;

namespace
{
Holds Take(YxVehicleBase& car, std::initializer_list<engine::HeldFlag EffectFlags::*> flags)
{
    Holds holds;
    for (const auto flag : flags)
        holds.push_back((car.m_Effects.*flag).Take());
    return holds;
}

Holds HoldGuard(const TagSkill::EffectInfo& effect, YxVehicleBase& car)
{
    // Only a plain shield with rate 0 goes without a rate. Pig_Shield and Shadow_Shield raise the
    // rate flag even at 0.
    if (effect.EffectType == shield && effect.Effect_Rate == 0)
        return Take(car, {&EffectFlags::m_OnItemEffectGuard});
    // The rate is a plain value that no hold restores: it outlasts the flags, and the next guard
    // with a rate overwrites it.
    car.m_Effects.m_OnItemEffectGuardRate = effect.Effect_Rate;
    return Take(car, {&EffectFlags::m_OnItemEffectGuard, &EffectFlags::m_OnItemEffectGuardRateON});
}

Holds HoldInvulnerable(YxVehicleBase& car)
{
    return Take(car, {&EffectFlags::m_OnItemEffectGuardUpgrade, &EffectFlags::m_OnItemEffectGuard,
                      &EffectFlags::m_OnItemEffectTeamShield, &EffectFlags::m_OnItemEffectGodShield,
                      &EffectFlags::m_OnItemEffectDragonRush, &EffectFlags::m_OnTriggerRock});
}

void SpeedUp(const TagSkill::EffectInfo& effect, YxVehicleBase& car, int level)
{
    const Booster gain{effect.GetValue(0), effect.GetValue(1), effect.Effect_Time};
    car.m_Boosts.CoroutineSpeedUp(gain.Request(BOOST::GAUGE, level));
    if (car.IsVehicleLocal())
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::NITRO);
}

void SlowDown(const TagSkill::EffectInfo& effect, YxVehicleBase& car)
{
    // The row's second value goes second and its first value goes last.
    car.m_SlowDowns.StartSlowDown(
        CreateSlowDownParameter(0, effect.GetValue(1), effect.Effect_Time, effect.GetValue(0)),
        true);
    car.m_SlowDowns.ItemSlowEffectClear(0);
}
}    // namespace

Holds StartEffect(const TagSkill::EffectInfo& effect, YxVehicleBase& car)
{
    switch (effect.EffectType)
    {
    case shield:
    case Pig_Shield:
    case Shadow_Shield:
        return HoldGuard(effect, car);
    case Invincibility:
        return HoldInvulnerable(car);
    case Son_Cloud:
    case LubuRush:
    {
        Holds holds = HoldInvulnerable(car);
        // Makes seven holds, the six from HoldInvulnerable and this one.
        holds.push_back(car.m_Effects.m_OnItemInvincibility.Take());
        if (effect.EffectType == Son_Cloud)
        {
            car.m_Boosts.CancelSpeedUpZone();
            SpeedUp(effect, car, 1);
        }
        return holds;
    }
    case taunt:
        return Take(car, {&EffectFlags::m_OnItemEffectTaunt});
    case Remover:
        return Take(car, {&EffectFlags::m_OnItemEffectRemover});
    case Increase_current_speed:
        // Level 2 needs a row whose skill code is SuperNitro; without a tagSkill the level is 1.
        SpeedUp(effect, car,
                effect.tagSkill && effect.tagSkill->Code == SkillCode::SuperNitro ? 2 : 1);
        return {};
    case Reduced_current_speed:
    case SpikeMissile:
        SlowDown(effect, car);
        return {};
    // Types such as reflect change nothing here and return no holds.
    default:
        return {};
    }
}

bool IsDefence(TagSkill::eEffects type)
{
    return type == shield || type == Invincibility || type == reflect || type == Remover ||
           type == Pig_Shield || type == Son_Cloud || type == LubuRush;
}

bool IsSpeedUp(TagSkill::eEffects type)
{
    return type == Increase_current_speed || type == Current_driving_speed_Percent;
}
}    // namespace game
