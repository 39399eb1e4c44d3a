// What shows on a car that a missile has struck.
#pragma once

#include "game/patterns/Steps.h"
#include "game/patterns/families/HitOnCar.h"

namespace game
{
// Throws the body into the air, and stays for as long as the car stands still.
class YxPatternMissileHit : public HitOnCar
{
    COMPONENT(YxPatternMissileHit, HitOnCar)

public:
    static YxPatternMissileHit* Spawn(const SharedPatternInfo& info, const Prefab& prefab,
                                      YxVehicleBase* car, bool isUpgraded, float seconds);

    // The news of a hit that shows here already is nobody else's.
    bool ClaimHit(YxVehicleBase& car, YxVehicleEvent::Type look) override
    {
        return &car == TargetVehicle() && look == m_AnimationEvent;
    }

protected:
    void Strike(YxVehicleBase& car) override;
    void Release(YxVehicleBase& car) override;

    float m_DelayTime = 1;    // seconds, told with the event
    YxVehicleEvent::Type m_AnimationEvent = YxVehicleEvent::Type::ITEM_ANI_MISSILE_HIT1;
};

// A stun that begins after a delay. Its smoke takes the place of all else.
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
