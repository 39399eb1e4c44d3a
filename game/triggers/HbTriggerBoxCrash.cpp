/*
 * Makes a box burst when a collider on the vehicle layer enters it. OnTriggerEnter passes the
 * velocity of the collider's body to the Burst routine, which plays the sound, spawns the effects
 * and hides the box, then brings it back after a delay if m_Loop is set. Neither OnStart nor
 * OnTriggerEnter calls the YxTrigger version, so the base class's timing and m_OnlyLocal don't
 * apply here.
 */
#include "game/triggers/HbTriggerBoxCrash.h"

#include "engine/audio/AudioSource.h"
#include "engine/object/Template.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/scene/Effects.h"
#include "game/settings/HbSettingManager.h"

namespace game
{
DESCRIBE(HbTriggerBoxCrash, m_Effect, m_EffectObject, m_SpawnDelay, m_VolumeCrash, m_ClipCrashSound,
         Burst)

void HbTriggerBoxCrash::OnStart()
{
    if (!m_ClipCrashSound)
        return;
    m_SourceCrashSound = Object().Add<engine::AudioSource>();
    m_SourceCrashSound->SetSound(m_ClipCrashSound);
    m_SourceCrashSound->SetVolume(m_VolumeCrash);
    m_SourceCrashSound->SetRange(10, 25);
    m_SourceCrashSound->BypassReverb();
}

void HbTriggerBoxCrash::OnTriggerEnter(engine::Collider& other)
{
    if (other.Object().Layer() != m_LayerVehicle)
        return;
    const engine::RigidBody* const body = other.AttachedBody();
    // Without a body there is no velocity to pass on, so the particles get zero.
    Start(&HbTriggerBoxCrash::Burst, body ? body->Velocity() : glm::vec3(0));
}

engine::Routine HbTriggerBoxCrash::Burst(glm::vec3 velocity)
{
    if (m_SourceCrashSound && HbSettingManager::Get().EFFECT.IsOn())
    {
        m_SourceCrashSound->SetVolume(YxGameGlobals::m_SoundVolmn_EFF);
        m_SourceCrashSound->Play();
    }
    for (const auto* const effect : {&m_Effect, &m_EffectObject})
        if (const auto* effectObject =
                engine::Instantiate(*effect, Object().Position(), Object().Rotation()))
            for (engine::ParticleSystem* each :
                 effectObject->GetAllInSubtree<engine::ParticleSystem>())
                each->SetWorldVelocity(velocity);
    // The collider goes off before the wait, so the box can't be hit again while it is gone.
    SetIntact(false);
    co_await engine::Seconds(m_SpawnDelay);
    if (m_Loop)
        SetIntact(true);
}

void HbTriggerBoxCrash::SetIntact(bool isIntact)
{
    if (engine::Collider* const collider = Get<engine::Collider>())
        collider->SetEnabled(isIntact);
    EnableRendererRecursive(Object(), isIntact);
}
}    // namespace game
