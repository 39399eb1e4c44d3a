// Text next to the finger. The UI has one tooltip: the one created last.
#pragma once

#include "engine/render/Camera.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"

namespace engine
{
class Tooltip : public Component
{
    COMPONENT(Tooltip, Component)

public:
    static Tooltip* Instance();    // may be null

    // Shows the text with its upper left corner at this offset from the last touch, within the
    // screen. An empty string changes nothing.
    void SetText(const std::string& text, const glm::vec2& offset = glm::vec2(0));

protected:
    void OnCreate() override;
    virtual void FitBackground();    // to the label, with the margin from the template

    // By default, m_Camera is the camera that shows the tooltip. Without any camera, a unit is a
    // pixel.
    Handle<Camera> m_Camera;
    Handle<Label> m_Label;
    Handle<Sprite> m_Background;

private:
    void PlaceAtTouch(const glm::vec2& size, const glm::vec2& offset);
};
}    // namespace engine
