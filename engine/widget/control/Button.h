// Gives way under the finger, sounds, and runs its actions on a click. It adds a touch area if
// there is none, and inside a scroll view it passes drags on. With the component disabled it takes
// no press and looks the same.
#pragma once

#include "engine/tween/Tween.h"
#include "engine/widget/Widget.h"
#include "engine/widget/touch/ActionList.h"
#include "engine/widget/touch/TouchListener.h"

namespace engine
{
class Button : public Component, public TouchListener, public RaisesActions<Button>
{
    COMPONENT(Button, Component)

public:
    ActionList m_OnClick;

    // Unusable, it is grey, still and silent; taps don't get through it.
    bool IsUsable() const { return m_IsUsable; }
    void SetUsable(bool isUsable);
    bool IsPressed() const { return m_IsDown; }

    // The colour to which a pressed colour returns.
    void RecordDefaultColour();
    void SetDefaultColour(const Colour& colour);
    void SetPressedColour(const std::optional<Colour>& colour) { m_PressedColour = colour; }

    // Asked before each press sound: the game's setting. Without one they sound.
    static void SetSoundSwitch(std::function<bool()> isOn);

    void CheckContent(FieldReader& file) const override;

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDisable() override;
    void OnPress(bool isPressed) override;
    void OnDrag(const glm::vec2& pixels) override;
    void OnDragOver() override;
    void OnDragOut() override;
    void OnClick() override;

private:
    Widget* Target() const;
    void ShowDown(bool isDown);
    void ShowSprite();
    void ShowScale();
    void PlaySound() const;

    Handle<Widget> m_Target;    // what shows the press; without one, its own widget
    bool m_IsUsable = true;
    float m_PressedScale = 0.93f;
    std::optional<Colour> m_PressedColour;
    std::string m_PressedSprite;
    std::string m_UnusableSprite;    // in place of the grey
    Handle<SceneObject> m_ShownWhilePressed;
    std::string m_Sound;    // such as "Sounds/Click"; empty: silent

    std::string m_UsualSprite;    // while another one is shown
    std::optional<Colour> m_DefaultColour;
    Tween m_Scaling;
    int m_Fingers = 0;
    bool m_IsDown = false;
};
}    // namespace engine
