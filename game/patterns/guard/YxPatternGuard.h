#pragma once

#include "game/patterns/families/Bubble.h"
#include "game/patterns/families/Carrier.h"

namespace game
{
// Has nothing to show, and ends at once. The item then spawns a YxPatternGuard_Hit around each
// target.
class YxPatternGuard_Throw : public Carrier
{
    COMPONENT(YxPatternGuard_Throw, Carrier)
};

// The bubble around one car.
class YxPatternGuard_Hit : public Bubble
{
    COMPONENT(YxPatternGuard_Hit, Bubble)

protected:
    Traits BubbleTraits() const override;
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;

private:
    enum Effect : size_t
    {
        WhileUp,
        Burst
    };
    std::vector<engine::Handle<engine::SceneObject>> m_particleObj;    // indexed by Effect
};
}    // namespace game
