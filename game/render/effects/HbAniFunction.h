// Lets animations restart and stop an effect: all particles in ArrayEmitter and all clips in
// ArrayAnimation. There are twelve sets of functions, which do the same: "PlayEffect1" and
// "EmitEffectStart1" restart the effect with the clip m_AnimationName1, "EmitEffectStop1" stops it.
// They do nothing if m_Effect1 is null.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/particles/Trail.h"

#define EFFECT_SLOT(n)                                                                             \
    engine::Handle<engine::SceneObject> m_Effect##n;                                               \
    std::string m_AnimationName##n;                                                                \
    void PlayEffect##n()                                                                           \
    {                                                                                              \
        PlayEffect(m_Effect##n.Get(), m_AnimationName##n);                                         \
    }                                                                                              \
    void EmitEffectStart##n()                                                                      \
    {                                                                                              \
        EmitEffectStart(m_Effect##n.Get(), m_AnimationName##n);                                    \
    }                                                                                              \
    void EmitEffectStop##n()                                                                       \
    {                                                                                              \
        EmitEffectStop(m_Effect##n.Get());                                                         \
    }

namespace game
{
class HbAniFunction : public engine::Component
{
    COMPONENT(HbAniFunction, engine::Component)

protected:
    void OnCreate() override;
    virtual void ShowRenderers(bool isShown) {}

    // Fills an empty list with all components of type T in the object's subtree. A list that the
    // template has filled stays as it is.
    template <class T> void FillIfEmpty(std::vector<engine::Handle<T>>& list) const
    {
        if (!list.empty())
            return;
        const std::vector<T*> all = Object().template GetAllInSubtree<T>();
        list.assign(all.begin(), all.end());
    }

private:
    void PlayEffect(const engine::SceneObject* effect, const std::string& clip);
    void EmitEffectStart(const engine::SceneObject* effect, const std::string& clip);
    void EmitEffectStop(const engine::SceneObject* effect);

    // clang-format off
    EFFECT_SLOT(1) EFFECT_SLOT(2) EFFECT_SLOT(3) EFFECT_SLOT(4) EFFECT_SLOT(5) EFFECT_SLOT(6)
    EFFECT_SLOT(7) EFFECT_SLOT(8) EFFECT_SLOT(9) EFFECT_SLOT(10) EFFECT_SLOT(11) EFFECT_SLOT(12)

    std::vector<engine::Handle<engine::ParticleSystem>> ArrayEmitter;
    // clang-format on
    std::vector<engine::Handle<engine::ClipPlayer>> ArrayAnimation;
};

// Like HbAniFunction, but EmitEffectStart also shows the effect's trails and meshes, and
// EmitEffectStop hides them.
class HbNewAniFunction : public HbAniFunction
{
    COMPONENT(HbNewAniFunction, HbAniFunction)

protected:
    void OnCreate() override;
    void ShowRenderers(bool isShown) override;

private:
    std::vector<engine::Handle<engine::Trail>> ArrayTrail;
    std::vector<engine::Handle<engine::MeshRenderer>> ArrayMeshRenderer;
};
}    // namespace game

#undef EFFECT_SLOT
