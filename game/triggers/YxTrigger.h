// A volume on the track that does something to cars that drive through it, and shows it: with
// particles, a clip, a sound, other objects. What it does to the car stands in the derived classes.
#pragma once

#include "engine/object/SceneObject.h"
#include "engine/reflect/Enum.h"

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
class YxVehicleBase;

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

    // --- which triggers of a kind a car is inside, for effects that last until it has left them
    // all ---
    static bool IsContainVehicle(const YxVehicleBase& car);
    static bool IsContainTrigger(const YxVehicleBase& car, const YxTrigger& trigger);
    static void AddTrigger(YxVehicleBase& car, YxTrigger& trigger);
    // True: it was the last.
    static bool RemoveTrigger(const YxVehicleBase& car, const YxTrigger& trigger);

protected:
    // A car that this device simulates has driven into the volume, or against a solid trigger.
    virtual void OnCarEnter(YxVehicleBase& car) {}
    virtual void OnCarHit(YxVehicleBase& car) {}
    virtual void OnCarExit(YxVehicleBase& car) {}

    void OnStart() override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;
    void OnContactBegin(const engine::Contact& contact) override;
    void OnContactEnd(const engine::Contact& contact) override;

    engine::Routine PlayEffects();

    TriggerType m_TriggerType = TriggerType::NONE;
    EffectTiming m_Timing = EffectTiming::ON_TRIGGER_ENTER;
    bool m_OnlyLocal = false;    // only the local player's car sets the effects off
    engine::Handle<engine::ClipPlayer> m_Animation;

private:
    static YxVehicleBase* SimulatedCar(const engine::SceneObject* object);
    void ShowEffects(const YxVehicleBase& car);
    void SetShown(bool shown);

    bool m_Loop = false;        // the effects last for m_PlayTime, else once
    float m_PlayTime = 0;       // seconds
    float m_EffectDelay = 0;    // seconds
    engine::Handle<engine::Renderer> m_Renderer;
    engine::Handle<engine::AudioSource> m_SourceAudio;
    engine::Handle<engine::ParticleSystem> m_Particle;
    engine::Handle<engine::SceneObject> m_ParticlesAsChildren;
    std::vector<engine::Handle<engine::SceneObject>> m_ArrayActiveTarget;

    using Inside = std::map<TriggerType, std::vector<engine::Handle<YxTrigger>>>;
    static std::map<engine::Handle<YxVehicleBase>, Inside>& Registry();
};
}    // namespace game
