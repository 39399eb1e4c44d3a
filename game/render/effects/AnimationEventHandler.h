// Lets the clips of its object throw out effects: the event "Effect" names a template and, as its
// text, the bone that carries the copy.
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

    void DestoryAllParticle();           // all are gone when it returns
    void DestoryAllParticleFadeOut();    // they stay where they are for a second, and emit no more
    // Destroys it after that many seconds.
    engine::Routine Play(float waitTime, engine::Handle<engine::SceneObject> instance);

protected:
    void OnStart() override;
    void OnDestroy() override { DestoryAllParticle(); }

private:
    engine::SceneObject& CarrierNamed(const std::string& bone) const;
    engine::Routine AutoDestory(engine::Handle<engine::SceneObject> particleObject);
    std::vector<engine::Handle<engine::SceneObject>> TakeEffects();

    engine::Handle<engine::SceneObject> _effect_Dummy;    // what the trail events switch
    std::vector<engine::Handle<engine::SceneObject>> _particleObject;    // effects that still live
};
}    // namespace game
