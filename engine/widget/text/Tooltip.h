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
    static Tooltip* Instance();
    static void Show(const std::string& text);    // nothing without an instance
    static void Hide() { Show({}); }

    // With its upper left corner at the last touch, as far as the screen allows. Empty: it fades.
    virtual void SetText(const std::string& text);

protected:
    void OnCreate() override;
    void OnStart() override;               // begins unseen
    void Frame(float seconds) override;    // fades, and goes when its object does

    // Pushes a box of this size, which begins so far from the touch, onto the screen, and moves the
    // object there.
    void PlaceAtTouch(const glm::vec2& size, const glm::vec2& offset = glm::vec2(0));

    Handle<Camera> m_Camera;    // else the one that shows it; with none, a pixel is a unit
    Handle<Label> m_Label;
    Handle<Sprite> m_Background;
    float m_AppearSpeed = 10;
    Handle<SceneObject> m_TooltipObject;    // what it tells about
    float m_TargetAlpha = 0;

private:
    void ShowAlpha(float alpha);

    float m_Alpha = 0;
};
}    // namespace engine
