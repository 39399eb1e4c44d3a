// Small things that all who play sounds need.
#pragma once

#include "engine/audio/AudioSource.h"

namespace game
{
engine::AudioSource& AddAudioSource(engine::SceneObject& object,
                                    std::shared_ptr<engine::Sound> clip, float volume);

// Where the race is heard; none in a race without a picture.
engine::SceneObject* RaceCameraObject();
void AttachToRaceCamera(engine::SceneObject& object);
}    // namespace game
