// A shield that replaces its target's previous bubble. Its animator's states are "Start", "Loop"
// and "End".
#pragma once

#include "game/patterns/families/Shield.h"

namespace game
{
class Bubble : public Shield
{
    COMPONENT(Bubble, Shield)

protected:
    struct Traits
    {
        bool guardsAtOnce = false;    // if false, it only guards after "Start" has played
        const YxVehicleBase* listener = nullptr;
        SOUND_FX loopSound = SOUND_FX::NONE;
        SOUND_FX endSound = SOUND_FX::NONE;
        float afterglowSeconds = 0;    // how long the shield stays after the state "End"
    };
    virtual Traits BubbleTraits() const = 0;

    void Begin() override;
    engine::Routine ACTIVATE_BEFORE_STATE() override;
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;
};
}    // namespace game
