// For a script's "helper": writes one line of each level, to show how the console draws them.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class SampleLines : public engine::Component
{
    COMPONENT(SampleLines, engine::Component)

protected:
    void OnStart() override;
};
}    // namespace game
