// Passes the hits of the particle system beside it on as two messages: the first stops what the
// last hit began, the second begins it anew.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbParticleCollision : public engine::Component
{
    COMPONENT(HbParticleCollision, engine::Component)

public:
    // Who hears it: its own object, and also those above or those below.
    enum class SEND_TYPE
    {
        NORMAL,
        UPWARD,
        BROADCAST
    };

private:
    void OnParticleCollision(engine::Handle<engine::SceneObject> hit);
    void Send(const std::string& method, const engine::Value& argument) const;

    std::string m_ReceiveFunctionName = "ReceiveParticleCollision";     // gets what was hit
    std::string m_StopFunctionName = "StopReceiveParticleCollision";    // gets the other's name
    SEND_TYPE m_SendType = SEND_TYPE::UPWARD;
};
DESCRIBE_ENUM(HbParticleCollision::SEND_TYPE, NORMAL, UPWARD, BROADCAST)
}    // namespace game
