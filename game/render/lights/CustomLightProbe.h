// Replaces the ambient light of its scene.
#pragma once

#include "engine/render/Light.h"

namespace game
{
class CustomLightProbe : public engine::Component
{
    COMPONENT(CustomLightProbe, engine::Component)

protected:
    void OnCreate() override;

private:
    engine::Handle<engine::Sky> _lightProbes;    // only holds the settings, on an inactive object
};
}    // namespace game
