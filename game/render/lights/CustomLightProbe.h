// Gives its scene another set of surrounding light.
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
    engine::Handle<engine::Sky> _lightProbes;    // on an inactive object: it only holds the set
};
}    // namespace game
