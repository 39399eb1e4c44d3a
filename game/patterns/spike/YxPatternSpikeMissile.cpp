/*
 * Runs a missile that hangs over a locked car for a second, then falls on it. Launch creates it
 * above the target, and CONNECTION_STATE brings it down while following that car, ending in
 * ACTIVATE, or in FAIL if there is no aimed car any more. OnTouchTarget and Strike both ask
 * IsSafeFromSpikes, so the item's reaction and the hit result follow the same rule.
 */
#include "game/patterns/spike/YxPatternSpikeMissile.h"

#include "game/core/logs/YxLog.h"
#include "game/core/motion/Speed.h"
#include "game/patterns/spike/YxItemSpikeMissile.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternSpikeMissile)
DESCRIBE(YxPatternSpikeMissile_Hit)

static bool IsSafeFromSpikes(const YxVehicleBase& car)
{
    return car.m_Effects.IsInvincibilityPattern() || car.IsInRush() || car.m_Progress->m_IsGoal;
}

YxPatternSpikeMissile* YxPatternSpikeMissile::Launch(const Prefab& prefab, YxVehicleBase& user,
                                                     YxItemBase& item, YxVehicleBase& target)
{
    auto* const missile = Create<YxPatternSpikeMissile>(
        prefab, target.BodyPosition() + target.Object().UpDirection() * Height,
        user.Object().Rotation());
    if (missile)
        missile->InitProperties(item, &target);
    return missile;
}

engine::Routine YxPatternSpikeMissile::CONNECTION_STATE()
{
    constexpr float HoverTime = 1;    // seconds
    constexpr float Speed = KMHToMPS(100);
    AddWarning();
    co_await engine::Seconds(HoverTime);
    if (YxVehicleBase* const user = FromVehicle())
        user->Notify(YxVehicleEvent::Type::ITEM_SPIKE_MISSILE_END);
    AlignWithUser();

    float time = 0;
    // The position is worked out afresh from the car and the elapsed time, so the missile stays
    // above the car however it moves. At 100 km/h, about 27.8 m/s, the 15 m are used up after 0.54
    // s. The fall ends by m_RunAfterTime, not by the height reached.
    while (const YxVehicleBase* const target = AimedCar())
    {
        time += engine::World::Get().Time().PhysicsStep();
        Object().SetPosition(target->BodyPosition() + engine::Up * (Height - Speed * time));
        if (time > m_RunAfterTime)
            co_return Enter(State::ACTIVATE);
        co_await engine::PhysicsStep();
    }
    Enter(State::FAIL);
}

void YxPatternSpikeMissile::OnTouchTarget()
{
    YxVehicleBase& car = *TargetVehicle();
    // Tested once, before Hitting, so that Hitting and ActiveHit act on the same answer.
    const bool isSafe = IsSafeFromSpikes(car);
    Hitting(*this, car, isSafe);
    auto* const item = dynamic_cast<YxItemSpikeMissile*>(Info().m_YxItemBase.Get());
    if (item && !isSafe)
        item->ActiveHit(car, m_PatternInfo);
    YxPatternMissile::OnTouchTarget();
}

YxPatternMissile::HitState YxPatternSpikeMissile::Strike()
{
    const YxVehicleBase* const car = TargetVehicle();
    // This branch also takes cars in a rush and cars with m_IsGoal set, not just invincible ones.
    if (car && IsSafeFromSpikes(*car))
    {
        YxLog::Err("TargetVehicle.IsInvincibilityPattern()");
        return HitState::GUARD;
    }
    return HasVictim() ? HitState::HIT : HitState::NO_TARGET;
}

engine::Routine YxPatternSpikeMissile::DISAPEAR_BEFORE_STATE()
{
    PlayPatternSound(TargetVehicle(), SOUND_FX::MISSILE_ON_FIRE);
    co_await YxPatternMissile::DISAPEAR_BEFORE_STATE();
}

// --- the hit ---

void YxPatternSpikeMissile_Hit::Strike(YxVehicleBase& car)
{
    YxPatternMissileHit::Strike(car);
    car.m_PassThrough.StartIgnoreCollision(car, 0.5f);
}
}    // namespace game
