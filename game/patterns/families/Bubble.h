// A shield that replaces any other guard of its target. Its animator's states are "Start", "Loop"
// and "End".
#pragma once

#include "game/patterns/families/Shield.h"

namespace game
{
class Bubble : public Shield
{
    COMPONENT(Bubble, Shield)

protected:
    struct Manner
    {
        bool guardsAtOnce = false;    // if false, it only guards once "Start" has played
        const YxVehicleBase* heardBy = nullptr;
        SOUND_FX hum = SOUND_FX::NONE;
        SOUND_FX end = SOUND_FX::NONE;
        float afterglow = 0;    // seconds that the shield stays after "End"
    };
    virtual Manner BubbleManner() const = 0;

    void Begin() override;
    engine::Routine ACTIVATE_BEFORE_STATE() override;
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;
};
}    // namespace game
