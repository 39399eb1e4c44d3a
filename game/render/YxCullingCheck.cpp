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

// Disabled animations stop. A StatePlayer resumes when it is enabled, but a ClipPlayer has to be
// played again.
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

// Only switches the collider in online races. Offline, computer drivers can hit it while no camera
// sees it.
void YxCullingCheck::SetCollider(bool isOn)
{
    if (m_Collider && YxGameGlobals::OnMultiPlay())
        m_Collider->SetEnabled(isOn);
}
}    // namespace game
