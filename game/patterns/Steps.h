// Small helpers for patterns and items. They do nothing if `car` is null.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/context/SoundFx.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace engine
{
class ParticleSystem;
class Template;
}    // namespace engine

namespace game
{
class YxVehicleBase;

// Waits until more than this time has passed on the race clock, checking after each physics step.
engine::Routine RaceSeconds(float seconds);
// Returns the length in seconds of the current physics step or, outside physics, of the current
// frame. 0 while paused.
float StepTime();

YxVehicleBase* InRace(const engine::Handle<YxVehicleBase>& car);    // null once the car has left
bool IsLocal(const YxVehicleBase* car);
void PlayIfLocal(const YxVehicleBase* car, SOUND_FX sound);
void NotifyIfSimulated(YxVehicleBase* car, YxVehicleEvent::Type type);

void Attach(engine::SceneObject& object, const YxVehicleBase* car);    // at the car's origin
// Like Attach, but to the visible body, which a hit may throw into the air.
void AttachToBody(engine::SceneObject& object, const YxVehicleBase* car);
// Removes the object from its parent without moving it.
void Detach(engine::SceneObject& object);

// For an item's ExecuteByNetwork: logs and returns false if there are too few values.
bool HasEnoughValues(const engine::Component& item, std::span<const float> values, size_t needed);

// `effect` may be null.
void SwitchEffect(const engine::Handle<engine::SceneObject>& effect, bool isOn);

// These functions detach effects from their pattern, so that the effects outlive it, and destroy
// them once they have had time to fade. With `on`, the effects are attached to that car at the same
// offset. Otherwise, they stay where they are.
using Effects = std::vector<engine::Handle<engine::ParticleSystem>>;
void DetachAndPlay(const Effects& effects, const YxVehicleBase* on = nullptr);
void DetachAndStop(const Effects& effects);

// Plays an effect once, at the car and with its velocity. The effect's sound is only played for the
// local player's car. If the template sets m_DestroysWhenFinished, the effect destroys itself.
void PlayEffectOnce(const std::shared_ptr<engine::Template>& effect, const YxVehicleBase& car);
// Plays the effect once at `position`, without sound.
engine::SceneObject* PlayEffectOnce(const std::shared_ptr<engine::Template>& effect,
                                    const glm::vec3& position, const glm::quat& rotation,
                                    const glm::vec3& velocity = glm::vec3(0));
// Plays the AudioSource on the object, if there is one, so that items with the same sound id can
// sound different. When an item hits several cars at once, only one copy of its sound is heard.
void PlayOwnSound(engine::SceneObject& object);

// Fades out the meshes in the object's subtree, timed by the race clock. They stay invisible.
engine::Routine FadeAway(engine::SceneObject& object, float seconds);
}    // namespace game
