// The patterns on a car that was hit by a missile.
#pragma once

#include "game/patterns/Steps.h"
#include "game/patterns/families/HitOnCar.h"

namespace game
{
// Throws the car's body into the air, and shows the hit for a set time.
class YxPatternMissileHit : public HitOnCar
{
    COMPONENT(YxPatternMissileHit, HitOnCar)

public:
    static YxPatternMissileHit* Spawn(const SharedPatternInfo& info, const Prefab& prefab,
                                      YxVehicleBase* car, bool isUpgraded, float seconds);

    // Claims a reported hit that this pattern already shows, so that no other pattern claims it.
    bool ClaimHit(YxVehicleBase& car, YxVehicleEvent::Type shownEvent) override
    {
        return &car == TargetVehicle() && shownEvent == m_AnimationEvent;
    }

protected:
    void Strike(YxVehicleBase& car) override;
    void Release(YxVehicleBase& car) override;

    float m_DelayTime = 1;    // seconds; sent with m_AnimationEvent, but never read
    YxVehicleEvent::Type m_AnimationEvent = YxVehicleEvent::Type::ITEM_ANI_MISSILE_HIT1;
};

// A stun that begins after a delay. At the end, only its smoke is visible. No item creates it.
class YxPatternMissileStun : public SmokingStun
{
    COMPONENT(YxPatternMissileStun, SmokingStun)

public:
    static YxPatternMissileStun* Spawn(const SharedPatternInfo& info, const Prefab& prefab,
                                       YxVehicleBase* car, float delay, float seconds);

protected:
    void Strike(YxVehicleBase& car) override;
    engine::Routine DISAPEAR_STATE() override;
    YxVehicleBase* Attacker() const override { return FromVehicle(); }

private:
    engine::Handle<engine::ParticleSystem> m_ParticleWind;
};
}    // namespace game
