// Shows a pad button as pressed while a finger is on it, even if the finger has slid onto it. Makes
// no sound. The trigger on the same object defines what the button does.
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
    void OnPress(bool isPressed) override { UpdateFingers(isPressed); }
    void OnDragOver() override { UpdateFingers(true); }
    void OnDragOut() override { UpdateFingers(false); }

private:
    void UpdateFingers(bool isOn);
    void Show();

    engine::Handle<engine::Widget> m_Face;         // shrinks while held
    engine::Handle<engine::SceneObject> m_Ring;    // shown while held
    float m_HeldScale = 0.93f;

    std::set<int> m_Fingers;
    engine::Tween m_Scaling;
};
}    // namespace game
