// What a car, its driver and the keys know of the skills of its driver and of its parts. Both are
// components on the car's object, and stand above the car, in game/items.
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
    virtual void EVENT_USE_SKILL_AI() = 0;          // now, and again after each cool time
};

class PartsSkills : public engine::Component
{
    COMPONENT(PartsSkills, engine::Component)

public:
    virtual float
    GetPartsFunctionValue(PARTS_FUNC id) const = 0;    // 0 if it has none in this race
    virtual int GetActiveSkillID() const = 0;          // 0 if there is none
    virtual eGAME_MODE GetActiveSkillGameMode(int id) const = 0;
};
}    // namespace game
