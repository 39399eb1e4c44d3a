// F1 turns all debug drawings on or off. To see a single one, name it on the command line.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class DebugPicturesKey : public engine::Component
{
    COMPONENT(DebugPicturesKey, engine::Component)

protected:
    void Frame(float seconds) override;
};
}    // namespace game
