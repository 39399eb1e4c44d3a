// Turns the direction "yx_light_dir", which all shaders may read, once a second: a beacon.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class YxLight : public engine::Component
{
    COMPONENT(YxLight, engine::Component)

protected:
    void Frame(float seconds) override;
};
}    // namespace game
