#pragma once

#include "engine/audio/Sound.h"
#include "engine/reflect/Enum.h"

#include <memory>

namespace engine
{
DESCRIBED_ENUM(Reverb, Off, Room, Tunnel, StoneCorridor, Cave, Arena, Pipe)

// A playing sound. Destroying it stops the sound.
class Voice
{
public:
    virtual ~Voice() = default;

    virtual bool HasEnded() const = 0;
    virtual void SetPaused(bool isPaused) = 0;
    virtual void SetVolume(float volume) = 0;
    virtual void SetPitch(float pitch) = 0;
    virtual void SetLoop(bool isLoop) = 0;
    virtual float Time() const = 0;    // position in the sound, in seconds
    virtual void SetTime(float seconds) = 0;
    virtual void BypassReverb() {}
};

class AudioDevice
{
public:
    virtual ~AudioDevice() = default;

    // The device in use. Without one, a silent device whose sounds last as long as usual.
    static AudioDevice& Get();
    static void Use(AudioDevice* device);

    // Null if too many sounds are playing.
    virtual std::unique_ptr<Voice> Play(const std::shared_ptr<const Sound>& sound, float volume,
                                        float pitch, bool isLoop) = 0;
    virtual void SetReverb(Reverb preset) {}    // applies to sounds that aren't streamed
};
}    // namespace engine
