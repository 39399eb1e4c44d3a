/*
 * Runs a trigger's effects and keeps a shared record of the triggers that cars are inside. The
 * enter and exit hooks compare m_Timing with their own event; entering restarts the PlayEffects
 * routine, and leaving cancels it. The static map m_dicCollision is independent of the effects:
 * the hooks here don't touch it, so code that needs it must pair AddTrigger with RemoveTrigger.
 */
#include "game/triggers/YxTrigger.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/audio/AudioSource.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Renderer.h"
#include "game/context/YxGameGlobals.h"
#include "game/settings/HbSettingManager.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxTrigger, m_OnlyLocal, m_Loop, m_PlayTime, m_EffectDelay, m_Timing, m_Renderer,
         m_Animation, m_SourceAudio, m_Particle, m_ParticlesAsChildren, m_ArrayActiveTarget,
         PlayEffects)

void YxTrigger::OnStart()
{
    m_Timing = EffectTiming::ON_TRIGGER_ENTER;
    if (!m_SourceAudio)
        m_SourceAudio = Get<engine::AudioSource>();
    if (m_SourceAudio)
        m_SourceAudio->SetMuted(!HbSettingManager::Get().EFFECT.IsOn());
    // These particles stay hidden until ShowParts activates them.
    if (m_ParticlesAsChildren)
        m_ParticlesAsChildren->SetActive(false);
}

// --- entering and leaving ---

bool YxTrigger::TriggerProcess(const engine::Collider& other) const
{
    const YxVehicleBase* const car = CarOf(other);
    // Without m_OnlyLocal, any collider passes, even one that isn't part of a car.
    return !m_OnlyLocal || (car && car->IsVehicleLocal());
}

bool YxTrigger::IsTimedFor(EffectTiming timing) const
{
    return m_Timing == timing || m_Timing == EffectTiming::ALL;
}

void YxTrigger::OnTriggerEnter(engine::Collider& other)
{
    if (IsTimedFor(EffectTiming::ON_TRIGGER_ENTER) && TriggerProcess(other))
        RestartEffects();
}

void YxTrigger::OnTriggerExit(engine::Collider& other)
{
    if (IsTimedFor(EffectTiming::ON_TRIGGER_EXIT) && TriggerProcess(other))
        CancelEffect();
}

void YxTrigger::OnContactBegin(const engine::Contact&)
{
    if (IsTimedFor(EffectTiming::ON_COLLIDE_ENTER))
        RestartEffects();
}

void YxTrigger::OnContactEnd(const engine::Contact&)
{
    if (IsTimedFor(EffectTiming::ON_COLLIDE_EXIT))
        CancelEffect();
}

// --- effects ---

void YxTrigger::RestartEffects()
{
    // Without this, an earlier run could still be waiting and would later switch off the effects
    // of the new run.
    CancelEffect();
    Start(&YxTrigger::PlayEffects);
}

// Without m_Loop, particles and sound end by themselves, and the renderer is only shown while the
// clip plays.
engine::Routine YxTrigger::PlayEffects()
{
    if (m_EffectDelay > 0)
        co_await engine::Seconds(m_EffectDelay);
    if (m_Particle)
        m_Particle->Play();
    PlaySound();
    if (m_Loop)
    {
        ShowParts(true);
        // The delay comes on top of this time: with m_EffectDelay 1 and m_PlayTime 2, the effects
        // end 3 seconds after the start.
        co_await engine::Seconds(m_PlayTime);
        SwitchEffectsOff();
    }
    else if (m_Animation)
    {
        ShowParts(true);
        // The handle is tested again after each step, because the clip's player may be destroyed
        // while the routine waits.
        while (m_Animation && m_Animation->IsPlaying())
            co_await engine::PhysicsStep();
        if (m_Renderer)
            m_Renderer->SetEnabled(false);
        // ShowParts enables the player again on the next run.
        if (m_Animation)
            m_Animation->SetEnabled(false);
    }
}

void YxTrigger::PlaySound()
{
    if (!m_SourceAudio)
        return;
    // The setting is read at each play, because the player may have changed it since OnStart.
    m_SourceAudio->SetMuted(!HbSettingManager::Get().EFFECT.IsOn());
    m_SourceAudio->SetVolume(YxGameGlobals::m_SoundVolmn_EFF);
    m_SourceAudio->Play();
}

void YxTrigger::ShowParts(bool shown)
{
    if (m_Renderer)
        m_Renderer->SetEnabled(shown);
    if (m_ParticlesAsChildren)
        m_ParticlesAsChildren->SetActive(shown);
    if (!m_Animation)
        return;
    if (shown)
    {
        // PlayEffects may have left the player disabled after an earlier run.
        m_Animation->SetEnabled(true);
        m_Animation->Play();
    }
    else
        m_Animation->Stop();
}

void YxTrigger::CancelEffect()
{
    // The routine has to stop first; if it were still waiting out its delay, it would start the
    // effects after they had been switched off.
    Stop(&YxTrigger::PlayEffects);
    SwitchEffectsOff();
}

void YxTrigger::SwitchEffectsOff()
{
    ShowParts(false);
    if (m_Particle)
        m_Particle->Stop();
    if (m_SourceAudio)
        m_SourceAudio->Stop();
}

void YxTrigger::ActivateTargetArray(bool active)
{
    for (const engine::Handle<engine::SceneObject>& target : m_ArrayActiveTarget)
        if (target)
            target->SetActive(active);
}

// --- cars inside ---

std::map<engine::Handle<YxVehicleBase>, YxTrigger::TriggersByType> YxTrigger::m_dicCollision;

const YxTrigger::TriggersByType* YxTrigger::TryGetTrigger(const YxVehicleBase& car)
{
    // The map's keys are handles to non-const cars, so the lookup needs the cast. The car isn't
    // changed.
    const auto entry = m_dicCollision.find(const_cast<YxVehicleBase&>(car));
    return entry == m_dicCollision.end() ? nullptr : &entry->second;
}

const YxTrigger::Triggers* YxTrigger::TryGetTriggerList(const YxVehicleBase& car,
                                                        const YxTrigger& trigger)
{
    const TriggersByType* const inside = TryGetTrigger(car);
    // The check keeps at() from throwing for a type that the car has never entered.
    if (!inside || !inside->contains(trigger.m_TriggerType))
        return nullptr;
    return &inside->at(trigger.m_TriggerType);
}

bool YxTrigger::IsContainVehicle(const YxVehicleBase& car)
{
    return TryGetTrigger(car);
}

bool YxTrigger::IsContainTrigger(const YxVehicleBase& car, const YxTrigger& trigger)
{
    return TryGetTriggerList(car, trigger);
}

// Also removes the entries of destroyed cars.
void YxTrigger::AddTrigger(YxVehicleBase& car, YxTrigger& trigger)
{
    std::erase_if(m_dicCollision, [](const auto& entry) { return !entry.first; });
    m_dicCollision[car][trigger.m_TriggerType].push_back(trigger);
}

bool YxTrigger::RemoveTrigger(YxVehicleBase& car, const YxTrigger& trigger)
{
    // This check comes before operator[], which would otherwise insert empty entries for a car or
    // type that was never added.
    if (!IsContainTrigger(car, trigger))
        return false;
    Triggers& triggers = m_dicCollision[car][trigger.m_TriggerType];
    const auto found =
        std::ranges::find_if(triggers, [&](const auto& each) { return each.Get() == &trigger; });
    // A trigger that isn't listed gives false even if the list is already empty, so a repeated
    // removal doesn't report the end of the effect again.
    if (found == triggers.end())
        return false;
    // Removes one entry only, so a trigger that was added twice must be removed twice. For a car
    // inside two triggers of one type, the first removal returns false and the second returns
    // true.
    triggers.erase(found);
    return triggers.empty();
}
}    // namespace game
