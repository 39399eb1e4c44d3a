// A text beside the finger. There is one for the whole interface: the one created last.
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
    static Tooltip* Instance();    // may be none

    // Its upper left corner begins so far from the last touch, as far as the screen allows. Without
    // a text nothing changes.
    void SetText(const std::string& text, const glm::vec2& offset = glm::vec2(0));

protected:
    void OnCreate() override;
    virtual void FitBackground();    // to the label, with the margin that it has at its upper left

    Handle<Camera> m_Camera;    // else the one that shows it; with none, a pixel is a unit
    Handle<Label> m_Label;
    Handle<Sprite> m_Background;

private:
    void PlaceAtTouch(const glm::vec2& size, const glm::vec2& offset);
};
}    // namespace engine
