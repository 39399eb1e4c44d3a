/*
 * Runs the bananas on the road as state machines whose states are coroutines that move on through
 * Enter. A thrown banana snaps to the road, falls and idles, while a placed one also starts to
 * disappear after a set time. Both answer a hit through Spring, which calls the shared TripTarget
 * to send the collision event to the car. Entering ACTIVATE leads straight on to DISAPEAR. The
 * stun is a separate pattern on the car and takes its info from the banana that caused it.
 */
#include "game/patterns/banana/YxPatternBanana.h"

#include "game/core/scene/Effects.h"
#include "game/patterns/ItemEvents.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(BananaPeel, m_AnimWait)
DESCRIBE(YxPatternBanana_Throw, m_AnimFall)
DESCRIBE(YxPatternBanana_Hit, m_LifeTime)
DESCRIBE(YxPatternBananaUpgrade, m_StateStart)
DESCRIBE(YxPatternBananaStun)

void BananaPeel::TripTarget()
{
    // IsUpgraded is virtual, so this one method picks the right event for plain and upgraded
    // bananas.
    Attack(IsUpgraded() ? YxVehicleEvent::Type::ITEM_BANANA_UPGRADE_COLLIDE
                        : YxVehicleEvent::Type::ITEM_BANANA_COLLIDE);
    if (IsLocal(TargetVehicle()))
        PlayerHitBanana.Send(IsUpgraded());
}

engine::Routine BananaPeel::ACTIVATE_STATE()
{
    Enter(State::DISAPEAR);
    co_return;
}

// --- thrown ---

YxPatternBanana_Throw* YxPatternBanana_Throw::SpawnFall(const Prefab& prefab, YxVehicleBase* user,
                                                        const glm::vec3& ground,
                                                        const glm::vec3& normal)
{
    return SpawnAt<YxPatternBanana_Throw>(prefab, user, ground, normal);
}

void YxPatternBanana_Throw::Begin()
{
    // The prefab may have no animation, hence the check. The fall clip only starts in THROW_STATE,
    // once m_ActiveTimes seconds have passed.
    if (m_Animation)
        m_Animation->Stop();
    SnapToRoad();
    Enter(State::THROW);
}

engine::Routine YxPatternBanana_Throw::THROW_STATE()
{
    co_await engine::Seconds(Info().m_ActiveTimes);
    // The clip's length is not awaited, so the ground check runs as soon as the fall has started.
    PlayClip(m_AnimFall);
    CheckGround();
}

engine::Routine YxPatternBanana_Throw::WAIT_STATE()
{
    PlayClip(m_AnimWait, 0.15f);
    co_return;
}

void YxPatternBanana_Throw::Spring(YxVehicleBase& car)
{
    TripTarget();
    // TripTarget has to come first, because the car's answer to the attack decides whether this
    // counts as a success. The car is listed below even if it blocked the hit.
    if (!m_IsShield_Defence_Block && !car.m_Effects.m_OnDefenseSuccessState)
        ReportSuccess(DqItemType::BANANA);
    AddListVehilce(&car);
}

// --- placed ---

engine::Routine YxPatternBanana_Hit::ACTIVATE_BEFORE_STATE()
{
    co_await engine::Seconds(Info().m_ActiveTimes);
    CheckGround();
}

engine::Routine YxPatternBanana_Hit::WAIT_STATE()
{
    PlayClip(m_AnimWait, 0.3f, engine::FadeOut::SameLayer);
    co_await RaceSeconds(m_LifeTime);
    Enter(State::DISAPEAR);
}

void YxPatternBanana_Hit::Spring(YxVehicleBase& car)
{
    TripTarget();
    if (!m_IsShield_Defence_Block)
        ReportSuccess(DqItemType::BANANA);
}

YxPatternBananaUpgrade* YxPatternBananaUpgrade::SpawnFall(const Prefab& prefab, YxVehicleBase* user,
                                                          const glm::vec3& ground,
                                                          const glm::vec3& normal)
{
    auto* const banana = SpawnAt<YxPatternBananaUpgrade>(prefab, user, ground, normal);
    // Begin enters m_StateStart, so it has to be set before Begin runs. Otherwise the banana would
    // start in the state from its template, which is NONE by default.
    if (banana)
        banana->m_StateStart = State::ACTIVATE_BEFORE;
    return banana;
}

engine::Routine YxPatternBananaUpgrade::ACTIVATE_BEFORE_STATE()
{
    EnableRendererRecursive(Object(), false);
    co_await YxPatternBanana_Hit::ACTIVATE_BEFORE_STATE();
}

// --- the stun ---

YxPatternBananaStun* YxPatternBananaStun::Spawn(const Prefab& prefab, YxVehicleBase* car,
                                                const ItemPattern* banana)
{
    return SpawnOn<YxPatternBananaStun>(car, prefab, InfoOf(banana));
}

engine::Routine YxPatternBananaStun::DISAPEAR_STATE()
{
    co_await engine::NextFrame();
    co_await HitOnCar::DISAPEAR_STATE();
}
}    // namespace game
