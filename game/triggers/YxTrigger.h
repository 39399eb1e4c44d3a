// A volume on the track that acts on cars driving through it and shows effects: particles, a clip,
// a sound. Derived classes define what happens to the cars. Most of them select a car, act on it,
// and then call the base function, which plays the effects. A trigger that stops cars would be:
//
//     void YxTriggerBrake::OnTriggerEnter(engine::Collider& other)
//     {
//         YxVehicleBase* const car = SimulatedCarOf(other);
//         if (!car)
//             return;
//         car->Halt();
//         YxTrigger::OnTriggerEnter(other);
//     }
#pragma once

#include "engine/object/SceneObject.h"
#include "engine/reflect/Enum.h"
#include "game/triggers/CarContacts.h"

#include <map>

namespace engine
{
class AudioSource;
class ClipPlayer;
class ParticleSystem;
class Renderer;
}    // namespace engine

namespace game
{
class YxTrigger : public engine::Component
{
    COMPONENT(YxTrigger, engine::Component)

public:
    DESCRIBED_NESTED_ENUM(EffectTiming, ON_TRIGGER_ENTER, ON_TRIGGER_EXIT, ON_COLLIDE_ENTER,
                          ON_COLLIDE_EXIT, ALL)

    enum class TriggerType
    {
        TRIGGER_AUDIOREVERB,
        TRIGGER_AUDIODRIVE,
        TRIGGER_BOXCRASH,
        TRIGGER_CAMERASHAKE,
        TRIGGER_ITEMBOX,
        TRIGGER_JUMP,
        TRIGGER_JUMPFORCE,
        TRIGGER_JUMPTARGET,
        TRIGGER_POTAL,
        TRIGGER_RANDOMSPEEDUP,
        TRIGGER_ROCK,
        TRIGGER_SLOWDOWN,
        TRIGGER_SLOWDOWNINSTANT,
        TRIGGER_BUMPY_AND_SLOWDOW_AREA,
        TRIGGER_SPEEDUP,
        TRIGGER_LIMITS_MAXSPEED,
        TRIGGER_LIMITS_MINSPEED,
        TRIGGER_FORCE_MAXSPEED,
        NONE
    };

    TriggerType GetTriggerType() const { return m_TriggerType; }
    void CancelEffect();
    void ActivateTargetArray(bool active);

    // --- the triggers that a car is inside, by kind ---
    // These lists contain only triggers whose effect lasts until the car has left all triggers of
    // the same type.
    using Triggers = std::vector<engine::Handle<YxTrigger>>;
    using TriggersByType = std::map<TriggerType, Triggers>;
    // When a car has left the triggers, its lists are empty but still exist. So IsContainVehicle
    // and IsContainTrigger remain true.
    static const TriggersByType* TryGetTrigger(const YxVehicleBase& car);
    static const Triggers* TryGetTriggerList(const YxVehicleBase& car, const YxTrigger& trigger);
    static bool IsContainVehicle(const YxVehicleBase& car);
    static bool IsContainTrigger(const YxVehicleBase& car, const YxTrigger& trigger);
    static void AddTrigger(YxVehicleBase& car, YxTrigger& trigger);
    // Returns true if the car has now left all triggers of this type.
    static bool RemoveTrigger(YxVehicleBase& car, const YxTrigger& trigger);

protected:
    // Sets m_Timing to ON_TRIGGER_ENTER, whatever the scene says. A trigger that needs the authored
    // timing overrides OnStart without calling this function.
    void OnStart() override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;
    void OnContactBegin(const engine::Contact& contact) override;
    void OnContactEnd(const engine::Contact& contact) override;

    // Whether `other` may start or stop the effects.
    bool TriggerProcess(const engine::Collider& other) const;
    engine::Routine PlayEffects();
    void PlaySound();    // silent if the player has turned sound effects off

    TriggerType m_TriggerType = TriggerType::NONE;
    EffectTiming m_Timing = EffectTiming::ON_TRIGGER_ENTER;
    // If true, only the local player's car starts the effects. Has no effect on contacts with a
    // solid trigger.
    bool m_OnlyLocal = false;
    bool m_Loop = false;        // the effects last for m_PlayTime; if false, they play once
    float m_PlayTime = 0;       // seconds
    float m_EffectDelay = 0;    // seconds

    // The parts of the effects, and the objects for ActivateTargetArray. Each may be null.
    engine::Handle<engine::Renderer> m_Renderer;
    engine::Handle<engine::ClipPlayer> m_Animation;
    engine::Handle<engine::AudioSource> m_SourceAudio;
    engine::Handle<engine::ParticleSystem> m_Particle;
    engine::Handle<engine::SceneObject> m_ParticlesAsChildren;
    std::vector<engine::Handle<engine::SceneObject>> m_ArrayActiveTarget;

private:
    bool IsTimedFor(EffectTiming timing) const;
    void RestartEffects();
    void ShowParts(bool shown);
    void SwitchEffectsOff();

    static std::map<engine::Handle<YxVehicleBase>, TriggersByType> m_dicCollision;
};
}    // namespace game
