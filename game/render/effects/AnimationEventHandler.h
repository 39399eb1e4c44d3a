// Lets the clips of its object create effects. The clip event "Effect" contains the effect's
// template and, as its text, the name of the bone to which the effect is attached.
#pragma once

#include "engine/animation/Clip.h"
#include "engine/object/SceneObject.h"

namespace game
{
class AnimationEventHandler : public engine::Component
{
    COMPONENT(AnimationEventHandler, engine::Component)

public:
    // --- events of clips ---
    void Effect(const engine::ClipEvent& animEvent);
    void Effect_End() { DestoryAllParticleFadeOut(); }
    void Trail_Start();
    void Trail_End();

    void DestoryAllParticle();           // destroys all effects before it returns
    void DestoryAllParticleFadeOut();    // stops all effects, and destroys them a second later
    // Destroys `instance` after `waitTime` seconds.
    engine::Routine Play(float waitTime, engine::Handle<engine::SceneObject> instance);

protected:
    void OnStart() override;
    void OnDestroy() override { DestoryAllParticle(); }

private:
    engine::SceneObject& FindBone(const std::string& bone) const;
    engine::Routine AutoDestory(engine::Handle<engine::SceneObject> particleObject);
    std::vector<engine::Handle<engine::SceneObject>> TakeEffects();

    engine::Handle<engine::SceneObject> _effect_Dummy;    // switched on and off by the trail events
    std::vector<engine::Handle<engine::SceneObject>> _particleObject;    // the running effects
};
}    // namespace game
