// The skull bomb, the curse that it spreads, and the plain skull curse.
#pragma once

#include "game/patterns/families/Curse.h"

namespace game
{
// Marks a car and falls on it two seconds later. From then on it also curses other cars that come
// near.
class YxPatternSkullBomb : public Curse
{
    COMPONENT(YxPatternSkullBomb, Curse)

protected:
    Traits CurseTraits() const override { return {.triggersFollowUpSkill = false}; }
    void Begin() override;
    bool IsComplete() override;
    void BeginOn(YxVehicleBase& car) override;
    engine::Routine Approach() override;
    // A guard doesn't stop the bomb, only the curse that the bomb then puts on the car.
    bool IsWardedOff(const YxVehicleBase& car) const override { return m_IsShield_Defence_Block; }
    engine::Routine Land(Victim car) override;
    engine::Routine Depart() override;

    void OnTriggerEnter(engine::Collider& other) override;

private:
    void EndUsersAura();
    void Catch(YxVehicleBase& car);
    void LayCurse(YxVehicleBase& car);

    engine::Handle<engine::SceneObject> effect_area;    // a warning, shown before the bomb falls
    engine::Handle<engine::SceneObject> effect_meteor;
    engine::Handle<engine::Collider> _collider;    // a child object's trigger volume

    CarList Target_list_;    // cars caught so far
    bool m_HasUsersAura = true;
};

class yxPatternSkullBombActive : public Curse
{
    COMPONENT(yxPatternSkullBombActive, Curse)

protected:
    Traits CurseTraits() const override;
    engine::Routine Hold(Victim car) override;
};

// The plain skull curse. A guard blocks it, or ends it if it has already begun.
class yxPatternSkullCurse : public Curse
{
    COMPONENT(yxPatternSkullCurse, Curse)

protected:
    Traits CurseTraits() const override
    {
        return {.triggersFollowUpSkill = false, .lingerSeconds = 0.5f};
    }
    engine::Routine Approach() override;
    engine::Routine Depart() override;

    void Frame(float seconds) override;
};
}    // namespace game
