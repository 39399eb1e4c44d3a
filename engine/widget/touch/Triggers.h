// Two ways to handle an object's touches without writing a class. Both add a touch area if there is
// none, and pass drags on to a scroll view.
#pragma once

#include "engine/widget/touch/ActionList.h"
#include "engine/widget/touch/TouchListener.h"

namespace engine
{
class ActionTrigger : public Component, public TouchListener, public ActionRaiser<ActionTrigger>
{
    COMPONENT(ActionTrigger, Component)

public:
    ActionList m_OnPress;
    ActionList m_OnRelease;
    ActionList m_OnDragOver;
    ActionList m_OnDragOut;
    ActionList m_OnClick;

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnPress(bool isPressed) override { Raise(isPressed ? m_OnPress : m_OnRelease); }
    void OnDragOver() override { Raise(m_OnDragOver); }
    void OnDragOut() override { Raise(m_OnDragOut); }
    void OnClick() override { Raise(m_OnClick); }
};

class CallbackTrigger : public Component, public TouchListener
{
    COMPONENT(CallbackTrigger, Component)

public:
    CallbackList<SceneObject&, bool> Pressed;    // true: pressed, false: released
    CallbackList<SceneObject&> DraggedOver;
    CallbackList<SceneObject&> DraggedOut;
    CallbackList<SceneObject&> Clicked;

    static CallbackTrigger& On(SceneObject& object);    // adds one if there is none

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnPress(bool isPressed) override { Pressed(Object(), isPressed); }
    void OnDragOver() override { DraggedOver(Object()); }
    void OnDragOut() override { DraggedOut(Object()); }
    void OnClick() override { Clicked(Object()); }
};
}    // namespace engine
