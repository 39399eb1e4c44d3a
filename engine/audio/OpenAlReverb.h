// OpenAL's reverb effect. Does nothing on devices without effects.
#pragma once

#include "engine/audio/AudioDevice.h"

#include <AL/al.h>
#include <AL/alc.h>

namespace engine
{
class OpenAlReverb
{
public:
    explicit OpenAlReverb(ALCdevice* device);    // its context must be current
    ~OpenAlReverb();                             // destroy all sources first
    OpenAlReverb(const OpenAlReverb&) = delete;
    OpenAlReverb& operator=(const OpenAlReverb&) = delete;

    // Changes the reverb and mutes it for a few frames, as an echo that begins or ends at full
    // volume would click.
    void SetPreset(Reverb preset);
    void Update();    // call it once a frame
    void Route(ALuint source, bool echoes) const;

private:
    ALuint m_Slot = 0;
    ALuint m_Effect = 0;
    bool m_IsOn = false;
    int m_MutedFramesLeft = 0;    // frames left until the reverb is unmuted or removed
};
}    // namespace engine
