// A shield that is its target's one guard. Its animator unfolds it, keeps it moving and ends it,
// with the states "Start", "Loop" and "End".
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
        bool guardsAtOnce = false;    // else when it has unfolded
        const YxVehicleBase* heardBy = nullptr;
        SOUND_FX hum = SOUND_FX::NONE;
        SOUND_FX end = SOUND_FX::NONE;
        float afterglow = 0;    // seconds that it outlasts its last state
    };
    virtual Manner BubbleManner() const = 0;

    void Begin() override;
    engine::Routine ACTIVATE_BEFORE_STATE() override;
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;
};
}    // namespace game
