// A saucer that hovers over a car and holds it back with its beam.
#pragma once

#include "game/patterns/families/Carrier.h"
#include "game/patterns/families/Curse.h"

namespace game
{
class YxPatternUFOThrow : public Carrier
{
    COMPONENT(YxPatternUFOThrow, Carrier)

public:
    YxPatternUFOThrow() { m_RideTime = 0.5f; }
};

class YxPatternUFOThrowGold : public YxPatternUFOThrow
{
    COMPONENT(YxPatternUFOThrowGold, YxPatternUFOThrow)
};

// Hits when its "Start" animation ends. Stays over an invisible car, but has no effect on it.
class YxPatternUFO : public Curse
{
    COMPONENT(YxPatternUFO, Curse)

protected:
    Traits CurseTraits() const override { return {.hit = YxVehicleEvent::Type::ITEM_UFO_HITTED}; }
    bool IsComplete() override { return PlayState("Start") > 0; }
    engine::Routine Approach() override;
    bool IsWardedOff(const YxVehicleBase& car) const override;
    engine::Routine Depart() override;

    virtual SOUND_FX DepartSound() const { return SOUND_FX::TURTLES_RETURN; }
};

// Doesn't stay over an invisible car, but leaves at once.
class YxPatternUFOGold : public YxPatternUFO
{
    COMPONENT(YxPatternUFOGold, YxPatternUFO)

protected:
    bool IsWardedOff(const YxVehicleBase& car) const override { return m_IsShield_Defence_Block; }
    SOUND_FX DepartSound() const override { return SOUND_FX::TURTLES_UP_RETURN; }
};
}    // namespace game
