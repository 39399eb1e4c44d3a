// Put into a scene, it shows in the log that JSON can be read on this device: "SampleText,1".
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
