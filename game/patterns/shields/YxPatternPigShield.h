#pragma once

#include "game/patterns/families/Bubble.h"
#include "game/patterns/families/Carrier.h"

namespace game
{
// The driver calls the pig. When this pattern ends, the item spawns the shields.
class YxPatternPigShieldThrow : public Carrier
{
    COMPONENT(YxPatternPigShieldThrow, Carrier)

public:
    YxPatternPigShieldThrow() { m_RideTime = 0.5f; }

protected:
    void Begin() override;
};

class YxPatternPigShield : public Bubble
{
    COMPONENT(YxPatternPigShield, Bubble)

protected:
    void Begin() override;
    Traits BubbleTraits() const override;
    engine::Routine DISAPEAR_STATE() override;
};

// Stays on its target until cancelled. No item creates it.
class YxPatternShadowShield : public YxPatternItemBase
{
    COMPONENT(YxPatternShadowShield, YxPatternItemBase)

protected:
    void Begin() override;
};
}    // namespace game
