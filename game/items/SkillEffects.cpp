#include "game/items/SkillEffects.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/items/SkillCodes.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
using enum TagSkill::eEffects;

namespace
{
void SetGuardRate(EffectFlags& flags, bool isOn, int percent)
{
    flags.m_OnItemEffectGuardRateON = isOn;
    flags.m_OnItemEffectGuardRate = percent;
}

void SetInvulnerable(EffectFlags& flags, bool isOn)
{
    flags.m_OnItemEffectGuardUpgrade = isOn;
    flags.m_OnItemEffectGuard = isOn;
    flags.m_OnItemEffectTeamShield = isOn;
    flags.m_OnItemEffectGodShield = isOn;
    flags.m_OnItemEffectDragonRush = isOn;
    flags.m_OnTriggerRock = isOn;
}

// The flags that a type holds for as long as it lasts.
void SetFlags(TagSkill::eEffects type, EffectFlags& flags, bool isOn)
{
    switch (type)
    {
    case shield:
    case Pig_Shield:
    case Shadow_Shield:
        flags.m_OnItemEffectGuard = isOn;
        if (!isOn)
            SetGuardRate(flags, false, 0);
        break;
    case Invincibility:
        SetInvulnerable(flags, isOn);
        break;
    case Son_Cloud:
    case LubuRush:
        SetInvulnerable(flags, isOn);
        flags.m_OnItemInvincibility = isOn;
        break;
    case taunt:
        flags.m_OnItemEffectTaunt = isOn;
        break;
    case Remover:
        flags.m_OnItemEffectRemover = isOn;
        break;
    case reflect:
    case Increase_current_speed:
    case Current_driving_speed_Percent:
    case Reduced_current_speed:
    case SpikeMissile:
        break;
    default:
        YxLog::Nor("#TagSkill.eEffects - 그외의 값 : ", int(type));
    }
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
    car.m_SlowDowns.StartSlowDown(
        CreateSlowDownParameter(0, effect.GetValue(1), effect.Effect_Time, effect.GetValue(0)),
        true);
    car.m_SlowDowns.ItemSlowEffectClear(0);
}
}    // namespace

void StartEffect(const TagSkill::EffectInfo& effect, YxVehicleBase& car)
{
    SetFlags(effect.EffectType, car.m_Effects, true);
    switch (effect.EffectType)
    {
    case shield:
        if (effect.Effect_Rate != 0)
            SetGuardRate(car.m_Effects, true, effect.Effect_Rate);
        break;
    case Pig_Shield:
    case Shadow_Shield:
        SetGuardRate(car.m_Effects, true, effect.Effect_Rate);
        break;
    case Increase_current_speed:
        SpeedUp(effect, car,
                effect.tagSkill && effect.tagSkill->Code == SkillCode::SuperNitro ? 2 : 1);
        break;
    case Son_Cloud:
        car.m_Boosts.CancelSpeedUpZone();
        SpeedUp(effect, car, 1);
        break;
    case Reduced_current_speed:
    case SpikeMissile:
        SlowDown(effect, car);
        break;
    default:
        break;
    }
}

// Changes of speed run out by themselves.
void EndEffect(const TagSkill::EffectInfo& effect, YxVehicleBase& car)
{
    SetFlags(effect.EffectType, car.m_Effects, false);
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
