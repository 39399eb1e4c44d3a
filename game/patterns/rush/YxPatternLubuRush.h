// The driver charges on a war horse. Opponents in the way are thrown into the air.
#pragma once

#include "game/patterns/families/Rush.h"
#include "game/patterns/missile/YxPatternMissileHit.h"

namespace game
{
// The trigger collider is on a child object, because a pattern with a collider of its own is given
// a rigid body, which this one doesn't need.
class YxPatternLubuRush : public Rush
{
    COMPONENT(YxPatternLubuRush, Rush)

public:
    void CanelLubuRush();    // restores the driver and the car's own effects; the rush continues
    engine::Routine CroutineHideVehicleDelay();
    bool ClaimHit(YxVehicleBase& car, YxVehicleEvent::Type shownEvent) override;

protected:
    Traits RushTraits() const override
    {
        return {.camera = eVehicleState::LUBU_RUSH, .cancelsEffects = false};
    }
    RushPace Pace(const YxVehicleBase& car) const override;
    void Begin() override;
    bool IsComplete() const override;
    void Appear(YxVehicleBase& car) override;
    void UpdateRush(YxVehicleBase& car, float elapsed) override;
    void Vanish() override;
    engine::Routine DISAPEAR_STATE() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    void ShowEndEffect();
    bool Strike(YxVehicleBase& car);    // false for cars that can't be hit

    engine::Handle<engine::SceneObject> m_idle_effect;
    engine::Handle<engine::SceneObject> m_End_Effect;
    // How long the rush lasts, in seconds. The time in the table row is for the effect on the cars
    // that the rush hits.
    float m_Duration_Time = 3;

    float m_Start_Ani_Time = 0;    // seconds
    float m_End_Ani_Time = 0;
    bool m_IsIdle = false;    // ITEM_LUBU_RUSH_IDLE has been sent to the car
    bool m_IsEnding = false;
};

// The hit on a car. Lasts as long as a whole rush.
class YxPatternLubuRush_Hit : public YxPatternMissileHit
{
    COMPONENT(YxPatternLubuRush_Hit, YxPatternMissileHit)

protected:
    void Strike(YxVehicleBase& car) override;
    YxVehicleBase* Attacker() const override { return nullptr; }
};
}    // namespace game
