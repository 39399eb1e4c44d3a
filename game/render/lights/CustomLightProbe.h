// Replaces the scene's sky colours, ambient light and haze with the settings in _lightProbes.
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
    engine::Handle<engine::Sky> _lightProbes;    // only holds the settings; its object is inactive
};
}    // namespace game
