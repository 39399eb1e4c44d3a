/*
 * Creates particle effects under the bones of an animated object when its clips ask for them, and
 * removes them again. Each effect gets its own AutoDestory routine, which lists it in
 * _particleObject and destroys it once its particles have died. The two bulk removals instead take
 * the whole list through TakeEffects, which also stops those routines. The trail events are
 * separate and just switch one child object.
 */
#include "game/render/effects/AnimationEventHandler.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/particles/ParticleSystem.h"

using namespace engine;

namespace game
{
DESCRIBE(AnimationEventHandler, _effect_Dummy, Effect, Effect_End, Trail_Start, Trail_End,
         DestoryAllParticle, DestoryAllParticleFadeOut, Play, AutoDestory)

void AnimationEventHandler::OnStart()
{
    // A dummy that is already set wins over the search by name. If neither gives one, the trail
    // events do nothing.
    if (!_effect_Dummy)
        _effect_Dummy = Object().FindBelow("Effect_Dummy");
}

void AnimationEventHandler::Trail_Start()
{
    if (_effect_Dummy)
        _effect_Dummy->SetActive(true);
}

void AnimationEventHandler::Trail_End()
{
    if (_effect_Dummy)
        _effect_Dummy->SetActive(false);
}

// --- adding effects ---

void AnimationEventHandler::Effect(const ClipEvent& animEvent)
{
    // This comes before the test for a template, so an event at time 0 without one still clears
    // the previous run's effects.
    if (animEvent.time == 0)    // the clip has restarted
        DestoryAllParticleFadeOut();
    if (!animEvent.object)
        return;
    SceneObject& effect = *Instantiate(animEvent.object, &FindBone(animEvent.text));
    effect.SetLayerOfAll(Object().Layer());    // visible to the same cameras as the object
    // Resetting the local transform drops the template's own offset, so the effect sits exactly on
    // the bone.
    effect.SetLocalPosition(glm::vec3(0));
    effect.SetLocalRotation(NoRotation);
    effect.SetLocalScale(glm::vec3(1));
    Start(&AnimationEventHandler::AutoDestory, Handle(&effect));
}

SceneObject& AnimationEventHandler::FindBone(const std::string& bone) const
{
    if (bone.empty())
        return Object();
    SceneObject* const found = Object().FindBelow(bone);
    if (!found)
        Warn(Format("*** AnimationEventHanderl Find Error!({0})", bone));
    return found ? *found : Object();
}

Routine AnimationEventHandler::AutoDestory(Handle<SceneObject> particleObject)
{
    _particleObject.push_back(particleObject);
    const std::vector<ParticleSystem*> found = particleObject->GetAllInSubtree<ParticleSystem>();
    // Handles, not raw pointers, because the wait below spans frames in which a system may be
    // destroyed.
    const std::vector<Handle<ParticleSystem>> systems(found.begin(), found.end());
    const auto isAlive = [](const Handle<ParticleSystem>& each) { return each && each->IsAlive(); };
    // An effect without particle systems passes straight through, as any_of is false for an empty
    // list.
    while (std::ranges::any_of(systems, isAlive))
        co_await NextFrame();
    std::erase(_particleObject, particleObject);
    if (particleObject)
        particleObject->DestroyNow();
}

// --- removing effects ---

// Removes all effects from the list and returns them, newest first.
std::vector<Handle<SceneObject>> AnimationEventHandler::TakeEffects()
{
    // Otherwise the routines would go on waiting for effects that now belong to the caller.
    Stop(&AnimationEventHandler::AutoDestory);
    std::ranges::reverse(_particleObject);
    return std::exchange(_particleObject, {});
}

void AnimationEventHandler::DestoryAllParticle()
{
    for (const Handle<SceneObject>& effect : TakeEffects())
        if (effect)
            effect->DestroyNow();
}

void AnimationEventHandler::DestoryAllParticleFadeOut()
{
    constexpr float FadeSeconds = 1;
    for (const Handle<SceneObject>& effect : TakeEffects())
    {
        if (!effect)
            continue;
        // Particles already in the air live on until the delayed destruction.
        for (ParticleSystem* system : effect->GetAllInSubtree<ParticleSystem>())
            system->SetEmitting(false);
        // Detached from the bone, the remains no longer follow it or vanish with the object.
        effect->SetParent(nullptr);
        effect->Destroy(FadeSeconds);
    }
}

Routine AnimationEventHandler::Play(float waitTime, Handle<SceneObject> instance)
{
    co_await Seconds(waitTime);
    if (instance)
        instance->DestroyNow();
}
}    // namespace game
