// Draws the particles and trails at and below its object at its own depth, between other widgets.
// They are measured in units, and are faded and clipped as widgets are.
#pragma once

#include "engine/widget/Widget.h"

namespace engine
{
class ParticleWidget : public Widget
{
    COMPONENT(ParticleWidget, Widget)

public:
    Rect DrawnBounds() override { return RectAround({0, 0}, glm::vec2(1e5f)); }    // anywhere
    void Draw(Canvas& canvas, const WidgetPlacing& placing) override;

protected:
    void OnCreate() override;
    void LateFrame(float seconds) override;

private:
    void HideFromCameras();
};
}    // namespace engine
