// Sends two messages whenever its particle system hits an object: the first stops the reaction to
// the previous hit, the second starts a new one.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbParticleCollision : public engine::Component
{
    COMPONENT(HbParticleCollision, engine::Component)

public:
    // The receivers: this component's object, plus its ancestors (UPWARD) or its descendants
    // (BROADCAST).
    enum class SEND_TYPE
    {
        NORMAL,
        UPWARD,
        BROADCAST
    };

private:
    void OnParticleCollision(engine::Handle<engine::SceneObject> hit);
    void Send(const std::string& method, const engine::Value& argument) const;

    // The method to call with the object that was hit.
    std::string m_ReceiveFunctionName = "ReceiveParticleCollision";
    // Called before m_ReceiveFunctionName, with that name as its argument.
    std::string m_StopFunctionName = "StopReceiveParticleCollision";
    SEND_TYPE m_SendType = SEND_TYPE::UPWARD;
};
DESCRIBE_ENUM(HbParticleCollision::SEND_TYPE, NORMAL, UPWARD, BROADCAST)
}    // namespace game
