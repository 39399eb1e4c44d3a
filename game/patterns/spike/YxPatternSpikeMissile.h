#pragma once

#include "game/patterns/missile/YxPatternMissile.h"
#include "game/patterns/missile/YxPatternMissileHit.h"

namespace game
{
// Appears high above its target, waits there for a second, then drops on the target, wherever it is
// by then. Guards don't help, except for a rush or an invincibility skill.
class YxPatternSpikeMissile : public YxPatternMissile
{
    COMPONENT(YxPatternSpikeMissile, YxPatternMissile)

public:
    static YxPatternSpikeMissile* Launch(const Prefab& prefab, YxVehicleBase& user,
                                         YxItemBase& item, YxVehicleBase& target);

protected:
    State FirstState() const override { return State::CONNECTION; }
    void OnTouchTarget() override;
    HitState Strike() override;

    engine::Routine CONNECTION_STATE() override;
    engine::Routine DISAPEAR_BEFORE_STATE() override;

private:
    static constexpr float Height = 15;    // metres
};

class YxPatternSpikeMissile_Hit : public YxPatternMissileHit
{
    COMPONENT(YxPatternSpikeMissile_Hit, YxPatternMissileHit)

public:
    YxPatternSpikeMissile_Hit() { m_AnimationEvent = YxVehicleEvent::Type::ITEM_ANI_MISSILE_HIT2; }

protected:
    void Strike(YxVehicleBase& car) override;
};
}    // namespace game
