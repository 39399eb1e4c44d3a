// Rotates the global shader vector "yx_light_dir", one turn per second.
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
