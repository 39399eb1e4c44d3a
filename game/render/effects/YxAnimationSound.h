// Plays a sound when its object's clips call "PlaySound".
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
