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

// Disabled animations stop; only a StatePlayer restarts when enabled.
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

// Only in online races, as computer drivers can hit the collider out of sight.
void YxCullingCheck::SetCollider(bool isOn)
{
    if (m_Collider && YxGameGlobals::OnMultiPlay())
        m_Collider->SetEnabled(isOn);
}
}    // namespace game
