// Draws the particles and trails in its object's subtree between other widgets, at this widget's
// depth. Their sizes are in UI units, and they are faded and clipped like widgets.
#pragma once

#include "engine/widget/Widget.h"

namespace engine
{
class ParticleWidget : public Widget
{
    COMPONENT(ParticleWidget, Widget)

public:
    Rect DrawnBounds() override { return RectAround({0, 0}, glm::vec2(1e5f)); }    // unlimited
    void Draw(Canvas& canvas, const WidgetPlacing& placing) override;

protected:
    void OnCreate() override;
    void LateFrame(float seconds) override;

private:
    void HideFromCameras();
};
}    // namespace engine
