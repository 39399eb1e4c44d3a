/*
 * Restarts and stops one shared set of emitters and clips on behalf of twelve numbered slots. The
 * slot functions pass their own object and clip name to the three functions here, which use the
 * object only as a switch: null means do nothing. HbNewAniFunction hooks in through ShowRenderers
 * to add trails and meshes.
 */
#include "game/render/effects/HbAniFunction.h"

// Lists the five members that EFFECT_SLOT declares for a number, so SLOT(3) yields m_Effect3 to
// EmitEffectStop3. Both macros must stay in step.
#define SLOT(n)                                                                                    \
    m_Effect##n, m_AnimationName##n, PlayEffect##n, EmitEffectStart##n, EmitEffectStop##n

namespace game
{
DESCRIBE(HbAniFunction, SLOT(1), SLOT(2), SLOT(3), SLOT(4), SLOT(5), SLOT(6), SLOT(7), SLOT(8),
         SLOT(9), SLOT(10), SLOT(11), SLOT(12), ArrayEmitter, ArrayAnimation)
DESCRIBE(HbNewAniFunction, ArrayTrail, ArrayMeshRenderer)

#undef SLOT

void HbAniFunction::OnCreate()
{
    FillIfEmpty(ArrayEmitter);
    FillIfEmpty(ArrayAnimation);
}

void HbAniFunction::PlayEffect(const engine::SceneObject* effect, const std::string& clip)
{
    if (!effect)
        return;
    // Clear all emitters before playing any, because clearing a parent would also remove its
    // child's first burst.
    for (const auto& emitter : ArrayEmitter)
        if (emitter)
        {
            emitter->Stop();
            emitter->Clear();
        }
    for (const auto& emitter : ArrayEmitter)
        if (emitter)
            emitter->Play();
    // Without a clip name the player starts its default clip.
    for (const auto& animation : ArrayAnimation)
        if (animation)
            clip.empty() ? animation->Play() : animation->CrossFade(clip);
}

void HbAniFunction::EmitEffectStart(const engine::SceneObject* effect, const std::string& clip)
{
    PlayEffect(effect, clip);
    // PlayEffect returns silently on null, so the test is repeated to keep the renderers unchanged
    // too.
    if (effect)
        ShowRenderers(true);
}

void HbAniFunction::EmitEffectStop(const engine::SceneObject* effect)
{
    if (!effect)
        return;
    for (const auto& emitter : ArrayEmitter)
        if (emitter)
        {
            emitter->Clear();
            emitter->Stop();
        }
    for (const auto& animation : ArrayAnimation)
        if (animation)
            animation->Stop();
    ShowRenderers(false);
}

void HbNewAniFunction::OnCreate()
{
    Super::OnCreate();
    FillIfEmpty(ArrayTrail);
    FillIfEmpty(ArrayMeshRenderer);
}

// PlayEffect never calls this, so after EmitEffectStop only EmitEffectStart brings the trails and
// meshes back.
void HbNewAniFunction::ShowRenderers(bool isShown)
{
    for (const auto& trail : ArrayTrail)
        if (trail)
            trail->SetEnabled(isShown);
    for (const auto& mesh : ArrayMeshRenderer)
        if (mesh)
            mesh->SetEnabled(isShown);
}
}    // namespace game
