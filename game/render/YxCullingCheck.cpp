#include "game/render/YxCullingCheck.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/StatePlayer.h"
#include "engine/physics/Collider.h"
#include "game/context/YxGameGlobals.h"

namespace game
{
DESCRIBE(YxCullingCheck, m_Animator, m_Animation, m_eAni, m_Collider, OnBecameVisible,
         OnBecameInvisible)

void YxCullingCheck::Init(engine::ClipPlayer* animation)
{
    m_Animation = animation;
    m_eAni = eAni::ANIMATION;
    m_Collider = nullptr;
}

void YxCullingCheck::Init(engine::StatePlayer* animator)
{
    m_Animator = animator;
    m_eAni = eAni::ANIMATOR;
    m_Collider = nullptr;
}

void YxCullingCheck::OnBecameVisible()
{
    SetAnimation(true);
    SetCollider(true);
}

void YxCullingCheck::OnBecameInvisible()
{
    SetAnimation(false);
    SetCollider(false);
}

// A disabled animation stops. A StatePlayer plays again when it is enabled, but a ClipPlayer may
// need a call to Play.
void YxCullingCheck::SetAnimation(bool isOn)
{
    if (m_eAni == eAni::NONE)
        SetEnabled(false);
    else if (m_eAni == eAni::ANIMATOR && m_Animator)
        m_Animator->SetEnabled(isOn);
    else if (m_eAni == eAni::ANIMATION && m_Animation)
    {
        m_Animation->SetEnabled(isOn);
        if (isOn)
            m_Animation->Play();
    }
}

// Only switches the collider in online races: offline, computer drivers must be able to hit it even
// while no camera sees it.
void YxCullingCheck::SetCollider(bool isOn)
{
    if (m_Collider && YxGameGlobals::OnMultiPlay())
        m_Collider->SetEnabled(isOn);
}
}    // namespace game
