// Switches a prepared effect on and off: an animated object and a particle system.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/particles/ParticleSystem.h"

namespace game
{
class HbEffect : public engine::Component
{
    COMPONENT(HbEffect, engine::Component)

public:
    void EffectPlay();
    void EffectStop();
    void EffectClear();

protected:
    void OnCreate() override;

private:
    void Show(bool isShown);

    engine::Handle<engine::SceneObject> _AnimObject;
    engine::Handle<engine::ParticleSystem> _EffectObject;
    engine::Handle<engine::ClipPlayer> _Anim;
};
}    // namespace game
