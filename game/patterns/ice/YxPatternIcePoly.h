// Two patterns that hold a car in ice.
#pragma once

#include "game/patterns/families/Curse.h"

namespace game
{
// The crystals around a car caught by an ice field. The field has already checked the car's
// defence, so this curse doesn't. A child object's trigger volume detects what the frozen car bumps
// into.
class YxPatternIcePoly : public Curse
{
    COMPONENT(YxPatternIcePoly, Curse)

protected:
    Traits CurseTraits() const override { return {.recordsHitTime = false}; }
    void BeginOn(YxVehicleBase& car) override;
    bool IsWardedOff(const YxVehicleBase& car) const override { return false; }
    engine::Routine Hold(Victim car) override;
    engine::Routine Depart() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    Prefab m_PrefabExplsion;    // may be null
};

// A block of ice that slides away with a car inside. The car's own physics is disabled until the
// ice breaks. No item creates it.
class YxPatternIceCube : public YxPatternItemBase
{
    COMPONENT(YxPatternIceCube, YxPatternItemBase)

public:
    static YxPatternIceCube* Spawn(const Prefab& prefab, const glm::vec3& position,
                                   const glm::quat& rotation, const glm::vec3& velocity,
                                   YxVehicleBase* target, float lifeTime);

    // Returns the skill of the ice ball, because there is no item to take the skill from.
    const TagSkill* Skill() const override;

protected:
    void Begin() override;
    engine::Routine ACTIVATE_STATE() override;
    void OnContactBegin(const engine::Contact& contact) override;

private:
    void Enclose(YxVehicleBase& car);
    void PassThroughCars(bool passes) const;
    bool IsInResetZone() const;
    void Break(YxVehicleBase& car);

    Prefab m_PrefabExplsion;
    glm::vec3 m_InitialVelocity{0};
    engine::Hold m_PassingThrough;    // lets the frozen car pass through other cars
};
}    // namespace game
