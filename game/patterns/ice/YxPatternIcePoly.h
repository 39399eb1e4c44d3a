// Two ways for ice to hold a car.
#pragma once

#include "game/patterns/families/Curse.h"

namespace game
{
// The crystals around a car that an ice field has caught; the field has asked its defence. A volume
// on a child hears what they knock against.
class YxPatternIcePoly : public Curse
{
    COMPONENT(YxPatternIcePoly, Curse)

protected:
    Manner CurseManner() const override { return {.stampsTarget = false}; }
    void Arrive(YxVehicleBase& car) override;
    bool IsWardedOff(const YxVehicleBase& car) const override { return false; }
    engine::Routine Hold(Victim car) override;
    engine::Routine Depart() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    Prefab m_PrefabExplsion;    // may be none
};

// A block that slides away with the car in it, whose own physics is off meanwhile.
class YxPatternIceCube : public YxPatternItemBase
{
    COMPONENT(YxPatternIceCube, YxPatternItemBase)

public:
    static YxPatternIceCube* Spawn(const Prefab& prefab, const glm::vec3& position,
                                   const glm::quat& rotation, const glm::vec3& velocity,
                                   YxVehicleBase* target, float lifeTime);

    const TagSkill* Skill() const override;    // it has no item: the car knows it as any other ice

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
    engine::Hold m_PassingThrough;    // its car
};
}    // namespace game
