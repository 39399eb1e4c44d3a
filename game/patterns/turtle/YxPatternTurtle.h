#pragma once

#include "game/patterns/turtle/TurtleDisguise.h"

namespace game
{
// The plain turtle curse. The effect in the item's table row slows the car.
class YxPatternTurtle : public TurtleDisguise
{
    COMPONENT(YxPatternTurtle, TurtleDisguise)

protected:
    void Begin() override;

private:
    // A ring with a radius of 2 m in the object's local xy plane. Begin scales it to the item's
    // radius.
    engine::Handle<engine::SceneObject> m_RadarEffect;
};

// The upgraded turtle, which no item creates. Ties its own car and all unguarded cars nearby to
// itself with bolts of lightning, and brakes them.
class HbPatternTurtleUpgrade : public TurtleDisguise
{
    COMPONENT(HbPatternTurtleUpgrade, TurtleDisguise)

public:
    static HbPatternTurtleUpgrade* Spawn(const Prefab& prefab, YxVehicleBase* car, float seconds,
                                         float radius);

protected:
    void Begin() override;
    void PhysicsStep(float seconds) override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerStay(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

    SOUND_FX CrawlSound() const override { return SOUND_FX::TURTLES_UP_ING; }
    SOUND_FX ChangeBackSound() const override { return SOUND_FX::TURTLES_UP_RETURN; }
    YxVehicleBase* Attacker() const override { return FromVehicle(); }

private:
    struct CarLink
    {
        engine::Handle<YxVehicleBase> car;
        engine::Handle<engine::SceneObject> bolt;    // a child of the pattern; may be null
    };

    void Catch(YxVehicleBase& car);
    void AddLink(YxVehicleBase& car);
    void RemoveLink(const YxVehicleBase& car);
    void Brake(YxVehicleBase& car, float seconds) const;

    Prefab m_PrefabLightBolt;
    float m_TargetSpeedPerHour = 50;
    float m_DecreasePerHour = 500;    // km/h per second

    float m_SlowRadius = 0;
    std::vector<CarLink> m_DicryLightBolt;
};
}    // namespace game
