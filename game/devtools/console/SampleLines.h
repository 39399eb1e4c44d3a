// A helper component for scripts. Logs one line per level, to show how the console draws them.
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
