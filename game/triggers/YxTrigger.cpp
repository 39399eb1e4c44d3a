#include "game/triggers/YxTrigger.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/audio/AudioSource.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxTrigger, m_OnlyLocal, m_Loop, m_PlayTime, m_EffectDelay, m_Renderer, m_Animation,
         m_SourceAudio, m_Particle, m_ParticlesAsChildren, m_ArrayActiveTarget, PlayEffects)

void YxTrigger::OnStart()
{
    if (!m_SourceAudio)
        m_SourceAudio = Get<engine::AudioSource>();
    if (m_ParticlesAsChildren)
        m_ParticlesAsChildren->SetActive(false);
}

// --- who comes ---

YxVehicleBase* YxTrigger::SimulatedCar(const engine::SceneObject* object)
{
    YxVehicleBase* const car = YxGameGlobals::GetVehicleScript(object);
    return car && car->IsLocalSimulate() && !car->IsPhysicsDisabled() ? car : nullptr;
}

void YxTrigger::OnTriggerEnter(engine::Collider& other)
{
    const engine::RigidBody* const body = other.AttachedBody();
    YxVehicleBase* const car = body ? SimulatedCar(&body->Object()) : nullptr;
    if (!car)
        return;
    OnCarEnter(*car);
    if (m_Timing == EffectTiming::ON_TRIGGER_ENTER || m_Timing == EffectTiming::ALL)
        ShowEffects(*car);
}

void YxTrigger::OnTriggerExit(engine::Collider& other)
{
    const engine::RigidBody* const body = other.AttachedBody();
    YxVehicleBase* const car = body ? SimulatedCar(&body->Object()) : nullptr;
    if (!car)
        return;
    OnCarExit(*car);
    if (m_Timing == EffectTiming::ON_TRIGGER_EXIT || m_Timing == EffectTiming::ALL)
        CancelEffect();
}

void YxTrigger::OnContactBegin(const engine::Contact& contact)
{
    YxVehicleBase* const car = SimulatedCar(contact.object.Get());
    if (!car)
        return;
    OnCarHit(*car);
    if (m_Timing == EffectTiming::ON_COLLIDE_ENTER || m_Timing == EffectTiming::ALL)
        ShowEffects(*car);
}

void YxTrigger::OnContactEnd(const engine::Contact& contact)
{
    YxVehicleBase* const car = SimulatedCar(contact.object.Get());
    if (!car)
        return;
    OnCarExit(*car);
    if (m_Timing == EffectTiming::ON_COLLIDE_EXIT || m_Timing == EffectTiming::ALL)
        CancelEffect();
}

// --- what is seen and heard ---

void YxTrigger::ShowEffects(const YxVehicleBase& car)
{
    if (m_OnlyLocal && !car.IsVehicleLocal())
        return;
    CancelEffect();
    Start(&YxTrigger::PlayEffects);
}

engine::Routine YxTrigger::PlayEffects()
{
    if (m_EffectDelay > 0)
        co_await engine::Seconds(m_EffectDelay);
    SetShown(true);
    if (m_Loop)
        co_await engine::Seconds(m_PlayTime);
    else
    {
        if (!m_Animation)
            co_return;
        const auto isOver = [this] { return !m_Animation || !m_Animation->IsPlaying(); };
        co_await engine::Until(isOver);
    }
    SetShown(false);
}

void YxTrigger::CancelEffect()
{
    Stop(&YxTrigger::PlayEffects);
    SetShown(false);
}

void YxTrigger::SetShown(bool shown)
{
    if (m_Renderer)
        m_Renderer->SetEnabled(shown);
    if (m_Particle)
        shown ? m_Particle->Play() : m_Particle->Stop();
    if (m_Animation)
        shown ? m_Animation->Play() : m_Animation->Stop();
    if (m_SourceAudio)
    {
        m_SourceAudio->SetVolume(YxGameGlobals::m_SoundVolmn_EFF);
        shown ? m_SourceAudio->Play() : m_SourceAudio->Stop();
    }
    if (m_ParticlesAsChildren)
        m_ParticlesAsChildren->SetActive(shown);
}

void YxTrigger::ActivateTargetArray(bool active)
{
    for (const engine::Handle<engine::SceneObject>& target : m_ArrayActiveTarget)
        if (target)
            target->SetActive(active);
}

// --- who is inside ---

// Cars of past races are dropped when the next one registers.
std::map<engine::Handle<YxVehicleBase>, YxTrigger::Inside>& YxTrigger::Registry()
{
    static std::map<engine::Handle<YxVehicleBase>, Inside> registry;
    return registry;
}

bool YxTrigger::IsContainVehicle(const YxVehicleBase& car)
{
    return Registry().contains(const_cast<YxVehicleBase&>(car));
}

bool YxTrigger::IsContainTrigger(const YxVehicleBase& car, const YxTrigger& trigger)
{
    const auto entry = Registry().find(const_cast<YxVehicleBase&>(car));
    return entry != Registry().end() && entry->second.contains(trigger.m_TriggerType);
}

void YxTrigger::AddTrigger(YxVehicleBase& car, YxTrigger& trigger)
{
    std::erase_if(Registry(), [](const auto& entry) { return !entry.first; });
    Registry()[car][trigger.m_TriggerType].push_back(trigger);
}

bool YxTrigger::RemoveTrigger(const YxVehicleBase& car, const YxTrigger& trigger)
{
    const auto entry = Registry().find(const_cast<YxVehicleBase&>(car));
    if (entry == Registry().end())
        return false;
    auto& triggers = entry->second[trigger.m_TriggerType];
    const auto found =
        std::ranges::find_if(triggers, [&](const auto& each) { return each.Get() == &trigger; });
    if (found == triggers.end())
        return false;
    triggers.erase(found);
    return triggers.empty();
}
}    // namespace game
