// Small steps of patterns and items that need no pattern. A car may be none: then nothing happens.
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

// Until more than that has passed on the race clock; it looks after each physics step.
engine::Routine RaceSeconds(float seconds);
// The physics step inside one, else the time of the frame: 0 in a pause.
float StepTime();

YxVehicleBase* InRace(const engine::Handle<YxVehicleBase>& car);    // none once it has left
bool IsLocal(const YxVehicleBase* car);                             // the player's own
void PlayFor(const YxVehicleBase* car, SOUND_FX sound);             // only if it is
void NotifyIfSimulated(YxVehicleBase* car, YxVehicleEvent::Type type);

void Attach(engine::SceneObject& object, const YxVehicleBase* car);    // at its origin
void Detach(engine::SceneObject& object);                              // it stays where it is

// For an item's ExecuteByNetwork: false, after a line in the log, if it has been given too few.
bool HasBuildupValues(const engine::Component& item, std::span<const float> values, size_t needed);

void SwitchEffect(const engine::Handle<engine::SceneObject>& effect, bool isOn);    // may be none

// Takes effects out of their pattern, so that they outlive it: onto a car, at the place that they
// had on the pattern, or where they are. They are destroyed when they have had time to fade.
using Effects = std::vector<engine::Handle<engine::ParticleSystem>>;
void SetOff(const Effects& effects, const YxVehicleBase* on = nullptr);    // and plays them
void LetFade(const Effects& effects);                                      // and stops them

// A template whose particle systems each burst once, where the car is and as fast as it goes. Its
// root destroys it when they are over. The player hears its sound if it is his car.
void BurstAt(const std::shared_ptr<engine::Template>& effect, const YxVehicleBase& car);
engine::SceneObject* BurstAt(const std::shared_ptr<engine::Template>& effect,    // anywhere, silent
                             const glm::vec3& position, const glm::quat& rotation,
                             const glm::vec3& velocity = glm::vec3(0));
// That of an AudioSource on it, if there is one. It tells items apart that share a sound's id.
void PlayOwnSound(engine::SceneObject& object);

// The meshes on and below it turn clear, on the race clock. They stay so.
engine::Routine FadeAway(engine::SceneObject& object, float seconds);
}    // namespace game
