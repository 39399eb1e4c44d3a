// Forwards its object's triggers and contacts to callbacks.
#pragma once

#include "engine/object/SceneObject.h"

#include <functional>

namespace game
{
class HbTargetVolume : public engine::Component
{
    COMPONENT(HbTargetVolume, engine::Component)

public:
    using TriggerDelegate = std::function<void(engine::Collider&)>;
    using CollisionDelegate = std::function<void(const engine::Contact&)>;

    // Callbacks may be empty. If the owner of a callback may be destroyed before the volume, the
    // callback must capture a handle to that owner.
    TriggerDelegate m_TriggerEnter, m_TriggerStay, m_TriggerExit;
    CollisionDelegate m_CollisionEnter, m_CollisionStay, m_CollisionExit;

protected:
    void OnTriggerEnter(engine::Collider& other) override { CallIfSet(m_TriggerEnter, other); }
    void OnTriggerStay(engine::Collider& other) override { CallIfSet(m_TriggerStay, other); }
    void OnTriggerExit(engine::Collider& other) override { CallIfSet(m_TriggerExit, other); }
    void OnContactBegin(const engine::Contact& contact) override
    {
        CallIfSet(m_CollisionEnter, contact);
    }
    void OnContactStay(const engine::Contact& contact) override
    {
        CallIfSet(m_CollisionStay, contact);
    }
    void OnContactEnd(const engine::Contact& contact) override
    {
        CallIfSet(m_CollisionExit, contact);
    }

private:
    // Calls a copy, so that a callback may replace itself.
    template <class Other> static void CallIfSet(std::function<void(Other&)> callback, Other& other)
    {
        if (callback)
            callback(other);
    }
};
}    // namespace game
