// F1 switches all pictures for developers on and off. Whoever wants a single one names it when the
// program starts.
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
