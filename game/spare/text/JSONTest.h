// Logs "SampleText,1" when placed in a scene, to show that this device can read JSON.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class JSONTest : public engine::Component
{
    COMPONENT(JSONTest, engine::Component)

protected:
    void OnStart() override;
};
}    // namespace game
