// What sounds are played on.
#pragma once

#include "engine/audio/Sound.h"
#include "engine/reflect/Enum.h"

#include <memory>

namespace engine
{
// The kinds of room that sounds may echo in.
DESCRIBED_ENUM(Reverb, Off, Room, Tunnel, StoneCorridor, Cave, Arena, Pipe)

// One playing of a sound. It falls silent when it is destroyed.
class Voice
{
public:
    virtual ~Voice() = default;

    virtual bool HasEnded() const = 0;
    virtual void SetPaused(bool isPaused) = 0;
    virtual void SetVolume(float volume) = 0;
    virtual void SetPitch(float pitch) = 0;
    virtual void SetLoop(bool isLoop) = 0;
    virtual float Time() const = 0;    // seconds of the sound
    virtual void SetTime(float seconds) = 0;
    virtual void BypassReverb() {}
};

class AudioDevice
{
public:
    virtual ~AudioDevice() = default;

    // Without a device in use, sounds take their time and nobody hears them.
    static AudioDevice& Get();
    static void Use(AudioDevice* device);

    // None when too many sound already.
    virtual std::unique_ptr<Voice> Play(const std::shared_ptr<const Sound>& sound, float volume,
                                        float pitch, bool isLoop) = 0;
    virtual void SetReverb(Reverb preset) {}    // of all but streamed sounds
};
}    // namespace engine
