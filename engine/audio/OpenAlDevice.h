// Plays sounds through OpenAL. Voices that are destroyed fade out within a few frames, as cutting
// them off would click.
#pragma once

#include "engine/audio/AudioDevice.h"
#include "engine/object/World.h"

namespace engine
{
class OpenAlOutput;

class OpenAlDevice : public AudioDevice
{
public:
    // Opens the system's sound device and uses it for all sounds from now on. Logs and returns null
    // if there is none.
    static std::unique_ptr<OpenAlDevice> Open(World& world);
    ~OpenAlDevice() override;

    std::unique_ptr<Voice> Play(const std::shared_ptr<const Sound>& sound, float volume,
                                float pitch, bool isLoop) override;
    void SetReverb(Reverb preset) override;

    // A device for tests, which only renders when Mix is called. Samples are stereo, interleaved.
    // The limiter is off by default, because it slightly distorts pure tones.
    static std::unique_ptr<OpenAlDevice> OpenInMemory(World& world, int rate,
                                                      bool hasLimiter = false);
    void Mix(std::vector<float>& samples);

private:
    OpenAlDevice(std::shared_ptr<OpenAlOutput> output, World& world);

    std::shared_ptr<OpenAlOutput> m_Output;    // shared with voices, which may outlive the device
};
}    // namespace engine
