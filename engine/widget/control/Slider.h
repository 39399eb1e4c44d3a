// A bar that shows a value from 0 to 1. With a thumb or a touch area, the player can change it.
#pragma once

#include "engine/widget/Widget.h"
#include "engine/widget/touch/ActionList.h"
#include "engine/widget/touch/TouchListener.h"

namespace engine
{
DESCRIBED_ENUM(BarDirection, Rightward, Leftward, Upward, Downward)

class Slider : public Component, public TouchListener, public ActionRaiser<Slider>
{
    COMPONENT(Slider, Component)

public:
    ActionList m_OnChange;    // runs on start and whenever the value changes

    float Value() const { return m_Value; }
    void SetValue(float value);
    BarDirection Direction() const { return m_Direction; }
    SceneObject* Thumb() const { return m_Thumb.Get(); }
    void SetFront(Widget* front);

    // The alpha of the widget on the slider's object or, if there is none, of the front widget.
    float Alpha() const;
    void SetAlpha(float alpha);

protected:
    void OnCreate() override;
    void OnStart() override;
    void LateFrame(float seconds) override;
    void OnPress(bool isPressed) override;
    void OnDrag(const glm::vec2& pixels) override;

    // Start and end of the visible part of the front widget, as fractions of its length.
    virtual glm::vec2 ShownRange() const { return {0, m_Value}; }
    // The thumb's position within ShownRange, from 0 to 1.
    virtual float ThumbFraction() const { return 1; }
    virtual float ValueAt(float fraction) const { return fraction; }
    float TouchedFraction() const;
    void UpdateWidgets();

private:
    Widget* Track() const;

    float m_Value = 1;
    int m_Steps = 0;    // number of possible values; 0: any
    BarDirection m_Direction = BarDirection::Rightward;
    // The front must be as large as the full bar. If it is a filled image, its fill amount shows
    // the value.
    Handle<Widget> m_Front;
    Handle<SceneObject> m_Thumb;
};

// A slider with a handle whose length shows how much of a list is visible.
class ScrollBar : public Slider
{
    COMPONENT(ScrollBar, Slider)

public:
    float HandleSize() const { return m_HandleSize; }
    void SetHandleSize(float fraction);

protected:
    void OnCreate() override;
    void OnPress(bool isPressed) override;
    glm::vec2 ShownRange() const override;
    float ThumbFraction() const override { return 0.5f; }
    float ValueAt(float fraction) const override;

private:
    float m_HandleSize = 1;
    float m_MinHandleSize = 0.1f;
    float m_GrabOffset = 0;    // distance of the finger from the handle's middle
};
}    // namespace engine
