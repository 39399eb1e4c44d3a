/*
 * Shows what a missile does to the car it hit, as an immediate hit or as a delayed stun. Each
 * Spawn() puts a pattern on the car and then fills in its times, and returns null if no pattern
 * could be created. For a hit, Strike() sends the car its animation event with the duration, and
 * Release() cancels it and records the time.
 */
#include "game/patterns/missile/YxPatternMissileHit.h"

#include "engine/particles/ParticleSystem.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/core/scene/Effects.h"
#include "game/items/SkillCodes.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternMissileHit, m_DelayTime)
DESCRIBE(YxPatternMissileStun, m_ParticleWind)

YxPatternMissileHit* YxPatternMissileHit::Spawn(const SharedPatternInfo& info, const Prefab& prefab,
                                                YxVehicleBase* car, bool isUpgraded, float seconds)
{
    auto* const hit = SpawnOn<YxPatternMissileHit>(car, prefab, info);
    if (!hit)
        return nullptr;
    hit->m_DelayTime = 0;
    hit->Info().m_ActiveDuration = seconds;
    // The choice has two effects: Strike() sends this event, and ClaimHit() accepts only reports
    // that carry the same one.
    if (isUpgraded)
        hit->m_AnimationEvent = YxVehicleEvent::Type::ITEM_ANI_MISSILE_HIT2;
    return hit;
}

void YxPatternMissileHit::Strike(YxVehicleBase& car)
{
    car.Notify(m_AnimationEvent, {m_DelayTime, Duration()});
    // A pattern without a skill gets the missile's sound.
    const bool isGolden = Skill() && Skill()->Code == SkillCode::GoldenBomb;
    PlayIfLocal(&car, isGolden ? SOUND_FX::GOLDENBOMB_BOMB : SOUND_FX::MISSILE_EXPLOSION);
}

void YxPatternMissileHit::Release(YxVehicleBase& car)
{
    car.Notify(YxVehicleEvent::Type::ITEM_CANCEL);
    YxGameGlobals::Camera().SetFollowing(true);
    RecordHitTime();
}

YxPatternMissileStun* YxPatternMissileStun::Spawn(const SharedPatternInfo& info,
                                                  const Prefab& prefab, YxVehicleBase* car,
                                                  float delay, float seconds)
{
    auto* const stun = SpawnOn<YxPatternMissileStun>(car, prefab, info);
    if (!stun)
        return nullptr;
    stun->Info().m_ActiveTimes = delay;
    stun->Info().m_ActiveDuration = seconds;
    return stun;
}

void YxPatternMissileStun::Strike(YxVehicleBase& car)
{
    YxLog::Nor("Next Active");
    if (m_ParticleWind)
        m_ParticleWind->Play();
    else
        WarnMissing("m_ParticleWind");
}

engine::Routine YxPatternMissileStun::DISAPEAR_STATE()
{
    YxLog::Nor("Next Disapear");
    // Has to come before the wait, or the object would stay visible for as long as the base state
    // runs.
    EnableRendererRecursive(Object(), false);
    co_await SmokingStun::DISAPEAR_STATE();
}
}    // namespace game
