// One effect of a car: all particle systems and models on its object and below. Hidden until it is
// played.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxNewEffect : public engine::Component
{
    COMPONENT(YxNewEffect, engine::Component)

public:
    void PlayEffect0() { Switch(true); }     // bursts begin anew each time
    void StopEffect0() { Switch(false); }    // what flies already is seen to its end

private:
    void Switch(bool plays);
};
}    // namespace game
