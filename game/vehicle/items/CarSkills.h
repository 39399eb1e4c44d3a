// Interfaces through which a car and its input use the skills of its driver and of its parts. Both
// are components on the car's object, implemented in game/items.
#pragma once

#include "engine/object/Component.h"

namespace game
{
enum class eGAME_MODE : int32_t;
enum class PARTS_FUNC : int32_t;

class DriverSkills : public engine::Component
{
    COMPONENT(DriverSkills, engine::Component)

public:
    virtual void EVENT_USE_SKILL(int index) = 0;    // the player pressed a skill's button
    virtual void EVENT_USE_SKILL_AI() = 0;          // uses the skill now and after each cooldown
};

class PartsSkills : public engine::Component
{
    COMPONENT(PartsSkills, engine::Component)

public:
    // 0 if the parts have no such skill in this race.
    virtual float GetPartsFunctionValue(PARTS_FUNC id) const = 0;
    virtual int GetActiveSkillID() const = 0;    // 0 if there is none
    virtual eGAME_MODE GetActiveSkillGameMode(int id) const = 0;
};
}    // namespace game
