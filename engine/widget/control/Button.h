// Reacts to presses with motion and sound, and runs its actions on a click. Adds a touch area if
// there is none, and passes drags on to a scroll view. If the component is disabled, it ignores
// presses, but looks the same.
#pragma once

#include "engine/tween/Tween.h"
#include "engine/widget/Widget.h"
#include "engine/widget/touch/ActionList.h"
#include "engine/widget/touch/TouchListener.h"

namespace engine
{
class Button : public Component, public TouchListener, public ActionRaiser<Button>
{
    COMPONENT(Button, Component)

public:
    ActionList m_OnClick;

    // An unusable button looks disabled and doesn't react to taps, but keeps them from reaching
    // what is behind it.
    bool IsUsable() const { return m_IsUsable; }
    void SetUsable(bool isUsable);
    bool IsPressed() const { return m_IsDown; }

    // The default colour is restored after a press. RecordDefaultColour takes the widget's current
    // colour, and SetDefaultColour also shows the new one.
    void RecordDefaultColour();
    void SetDefaultColour(const Colour& colour);
    void SetPressedColour(const std::optional<Colour>& colour) { m_PressedColour = colour; }

    // Buttons only make sounds while `isOn` returns true. By default, they always do.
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
    void ShowPressed(bool isDown);
    void ShowSprite();
    void UpdateScale();
    void PlaySound() const;

    Handle<Widget> m_Target;    // shows the press; null: the button's own widget
    bool m_IsUsable = true;
    float m_PressedScale = 0.93f;
    std::optional<Colour> m_PressedColour;
    std::string m_PressedSprite;
    std::string m_UnusableSprite;    // if empty, an unusable button turns grey
    Handle<SceneObject> m_ShownWhilePressed;
    std::string m_Sound;    // such as "Sounds/Click"; empty: silent

    std::string m_UsualSprite;    // restored when the button looks normal again
    std::optional<Colour> m_DefaultColour;
    Tween m_Scaling;
    int m_FingerCount = 0;
    bool m_IsDown = false;
};
}    // namespace engine
