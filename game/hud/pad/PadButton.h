// The look of a button of the pad while a finger is on it, pressed there or slid on. It is silent,
// and what the button does is up to the trigger beside it.
#pragma once

#include "engine/tween/Tween.h"
#include "engine/widget/Widget.h"
#include "engine/widget/touch/TouchListener.h"

#include <set>

namespace game
{
class PadButton : public engine::Component, public engine::TouchListener
{
    COMPONENT(PadButton, engine::Component)

public:
    bool IsHeld() const { return !m_Fingers.empty(); }

protected:
    void OnDisable() override;
    void OnPress(bool isPressed) override { Count(isPressed); }
    void OnDragOver() override { Count(true); }
    void OnDragOut() override { Count(false); }

private:
    void Count(bool isOn);
    void Show();

    engine::Handle<engine::Widget> m_Face;         // gives way
    engine::Handle<engine::SceneObject> m_Ring;    // is shown meanwhile
    float m_HeldScale = 0.93f;

    std::set<int> m_Fingers;
    engine::Tween m_Scaling;
};
}    // namespace game
