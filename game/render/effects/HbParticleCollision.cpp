/*
 * Turns a particle collision into two calls by name, sent in the direction that m_SendType
 * selects.
 */
#include "game/render/effects/HbParticleCollision.h"

namespace game
{
DESCRIBE(HbParticleCollision, m_ReceiveFunctionName, m_StopFunctionName, m_SendType,
         OnParticleCollision)

void HbParticleCollision::OnParticleCollision(engine::Handle<engine::SceneObject> hit)
{
    // In the reverse order, this message would end the reaction that the hit has just started.
    Send(m_StopFunctionName, m_ReceiveFunctionName);
    Send(m_ReceiveFunctionName, hit);
}

void HbParticleCollision::Send(const std::string& method, const engine::Value& argument) const
{
    // The span refers to the caller's argument without copying it, so it is valid only during this
    // call.
    const std::span arguments(&argument, 1);
    if (m_SendType == SEND_TYPE::UPWARD)
        Object().SendUpward(method, arguments);
    else if (m_SendType == SEND_TYPE::BROADCAST)
        Object().SendDownward(method, arguments);
    else
        Object().Send(method, arguments);
}
}    // namespace game
