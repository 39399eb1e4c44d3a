#pragma once

#include "engine/physics/Collider.h"

namespace engine
{
// Reports what enters and leaves the triggers on its object and below it:
//     listener.Entered.Add({this, &Mine::OnCarNear});    // void OnCarNear(engine::Collider& other)
class TriggerListener : public Component
{
    COMPONENT(TriggerListener, Component)

public:
    CallbackList<Collider&> Entered;
    CallbackList<Collider&> Stayed;    // called in each physics step
    CallbackList<Collider&> Left;

protected:
    void OnTriggerEnter(Collider& other) override { Entered(other); }
    void OnTriggerStay(Collider& other) override { Stayed(other); }
    void OnTriggerExit(Collider& other) override { Left(other); }
};
}    // namespace engine
