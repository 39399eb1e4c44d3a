// Draws the models in its object's subtree just in front of a widget, or just behind it. The models
// must be on the layer of the widget's camera.
#pragma once

#include "engine/render/Renderer.h"
#include "engine/widget/Widget.h"

namespace game
{
class YxRenderQueueModifier : public engine::Component
{
    COMPONENT(YxRenderQueueModifier, engine::Component)

public:
    enum class Placement
    {
        Front,
        Back
    };

protected:
    void OnCreate() override;
    void PhysicsStep(float seconds) override;

private:
    engine::Handle<engine::Widget> target;
    Placement placement = Placement::Front;

    std::vector<engine::Handle<engine::Renderer>> m_Renderers;
    int m_CurrentQueue = 0;
};
DESCRIBE_ENUM(YxRenderQueueModifier::Placement, Front, Back)
}    // namespace game
