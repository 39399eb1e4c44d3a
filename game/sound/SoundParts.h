// Helpers for components that play sounds.
#pragma once

#include "engine/audio/AudioSource.h"

namespace game
{
engine::AudioSource& AddAudioSource(engine::SceneObject& object,
                                    std::shared_ptr<engine::Sound> clip, float volume);

// The race camera's object, where the audio listener is. Null without a race camera.
engine::SceneObject* RaceCameraObject();
void AttachToRaceCamera(engine::SceneObject& object);
}    // namespace game
