// Plays a sound when a clip of its object calls "PlaySound".
#pragma once

#include "engine/audio/AudioSource.h"

namespace game
{
class YxAnimationSound : public engine::Component
{
    COMPONENT(YxAnimationSound, engine::Component)

public:
    void PlaySound();

private:
    engine::Handle<engine::AudioSource> PlayAudioSource;
};
}    // namespace game
