// Stops an animation, and in online races disables a collider, while no camera sees the renderer on
// the same object.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
class ClipPlayer;
class StatePlayer;
}    // namespace engine

namespace game
{
class YxCullingCheck : public engine::Component
{
    COMPONENT(YxCullingCheck, engine::Component)

public:
    enum class eAni
    {
        NONE,
        ANIMATION,
        ANIMATOR
    };

    // Both overloads also clear m_Collider, which only scenes can set.
    void Init(engine::ClipPlayer* animation);
    void Init(engine::StatePlayer* animator);

private:
    void OnBecameVisible();
    void OnBecameInvisible();
    void SetAnimation(bool isOn);
    void SetCollider(bool isOn);

    engine::Handle<engine::StatePlayer> m_Animator;
    engine::Handle<engine::ClipPlayer> m_Animation;
    eAni m_eAni = eAni::NONE;    // whether to control m_Animator or m_Animation
    engine::Handle<engine::Collider> m_Collider;
};
DESCRIBE_ENUM(YxCullingCheck::eAni, NONE, ANIMATION, ANIMATOR)
}    // namespace game
