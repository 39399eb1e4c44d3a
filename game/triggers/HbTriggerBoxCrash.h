// A box that bursts when any car drives into it, without slowing the car. With m_Loop, the box
// comes back.
#pragma once

#include "game/triggers/YxTrigger.h"

namespace engine
{
class Sound;
}

namespace game
{
class HbTriggerBoxCrash : public YxTrigger
{
    COMPONENT(HbTriggerBoxCrash, YxTrigger)

protected:
    void OnStart() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    engine::Routine Burst(glm::vec3 velocity);
    void SetIntact(bool isIntact);

    // Effects that appear when the box bursts; each may be null. Their particles take on the car's
    // velocity.
    std::shared_ptr<engine::Template> m_Effect;
    std::shared_ptr<engine::Template> m_EffectObject;
    float m_SpawnDelay = 5;    // seconds until the box comes back
    float m_VolumeCrash = 1;
    std::shared_ptr<engine::Sound> m_ClipCrashSound;
    engine::Handle<engine::AudioSource> m_SourceCrashSound;
};
}    // namespace game
