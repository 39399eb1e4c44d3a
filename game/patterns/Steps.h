// Small helpers for patterns and items. A null car is allowed, and then nothing happens.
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

// Waits until more than this time has passed on the race clock. Checked after each physics step.
engine::Routine RaceSeconds(float seconds);
// Seconds of the current physics step, or of the frame outside physics: 0 while paused.
float StepTime();

YxVehicleBase* InRace(const engine::Handle<YxVehicleBase>& car);    // null once it has left
bool IsLocal(const YxVehicleBase* car);                             // the local player's car
// Only for the local player's car.
void PlayFor(const YxVehicleBase* car, SOUND_FX sound);
void NotifyIfSimulated(YxVehicleBase* car, YxVehicleEvent::Type type);

void Attach(engine::SceneObject& object, const YxVehicleBase* car);    // at the car's origin
// Keeps its place in the world.
void Detach(engine::SceneObject& object);

// For an item's ExecuteByNetwork: returns false, and logs it, if there are too few values.
bool HasBuildupValues(const engine::Component& item, std::span<const float> values, size_t needed);

void SwitchEffect(const engine::Handle<engine::SceneObject>& effect, bool isOn);    // may be null

// Detaches effects from their pattern so that they outlive it: onto a car, at the same offset, or
// staying where they are. Destroyed once they have had time to fade.
using Effects = std::vector<engine::Handle<engine::ParticleSystem>>;
void SetOff(const Effects& effects, const YxVehicleBase* on = nullptr);    // and plays them
void LetFade(const Effects& effects);                                      // and stops them

// Instantiates an effect whose particle systems burst once, at the car's place and with its
// velocity. The effect's root destroys it when they have finished. Its sound is only played for the
// local player's car.
void BurstAt(const std::shared_ptr<engine::Template>& effect, const YxVehicleBase& car);
// Anywhere, without sound.
engine::SceneObject* BurstAt(const std::shared_ptr<engine::Template>& effect,
                             const glm::vec3& position, const glm::quat& rotation,
                             const glm::vec3& velocity = glm::vec3(0));
// Plays the object's AudioSource, if there is one. Distinguishes items that share a sound id.
void PlayOwnSound(engine::SceneObject& object);

// Fades out the meshes on and below the object, timed by the race clock. They stay invisible.
engine::Routine FadeAway(engine::SceneObject& object, float seconds);
}    // namespace game
