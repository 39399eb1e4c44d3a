/*
 * Connects an object's touches to action lists or to callbacks. Both triggers make sure on
 * creation that the object can be touched, and at the start set up the forwarding of drags.
 */
#include "engine/widget/touch/Triggers.h"

#include "engine/widget/layout/ScrollView.h"
#include "engine/widget/touch/TouchArea.h"

namespace engine
{
DESCRIBE(ActionTrigger, m_OnPress, m_OnRelease, m_OnDragOver, m_OnDragOut, m_OnClick)
DESCRIBE(CallbackTrigger)

void ActionTrigger::OnCreate()
{
    TouchArea::Ensure(Object());
}

void ActionTrigger::OnStart()
{
    // A list that is added to the class must be added here as well, or it goes unchecked.
    for (const ActionList* list :
         {&m_OnPress, &m_OnRelease, &m_OnDragOver, &m_OnDragOut, &m_OnClick})
        list->Check(*this);
    DragForwarder::AddInsideScrollView(Object());
}

void CallbackTrigger::OnCreate()
{
    TouchArea::Ensure(Object());
}

void CallbackTrigger::OnStart()
{
    DragForwarder::AddInsideScrollView(Object());
}

CallbackTrigger& CallbackTrigger::On(SceneObject& object)
{
    CallbackTrigger* const trigger = object.Get<CallbackTrigger>();
    return trigger ? *trigger : object.Add<CallbackTrigger>();
}
}    // namespace engine
