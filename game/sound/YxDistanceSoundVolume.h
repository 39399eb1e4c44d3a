// Sets the volume of the audio source on the same object: the nearer the race camera, the louder.
// Without a race camera, the volume doesn't change.
#pragma once

#include "engine/audio/AudioSource.h"

namespace game
{
class YxDistanceSoundVolume : public engine::Component
{
    COMPONENT(YxDistanceSoundVolume, engine::Component)

public:
    float _min = 0;    // full volume up to this distance, in metres
    // Silent beyond this distance. Between _min and _max, the volume is 1 - distance / _max.
    float _max = 0;
    bool _testPlay = false;    // plays the clip once, on top of what is playing
    float Distances = 0;       // metres to the race camera in the last frame

protected:
    void OnCreate() override { _audioSource = Get<engine::AudioSource>(); }
    void Frame(float seconds) override;

private:
    engine::Handle<engine::AudioSource> _audioSource;
    engine::Handle<engine::AudioListener> _audioListener;
};
}    // namespace game
