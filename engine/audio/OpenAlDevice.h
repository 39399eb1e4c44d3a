// Plays sounds through OpenAL. Voices that are let go fade out within a few frames instead of
// breaking off with a click.
#pragma once

#include "engine/audio/AudioDevice.h"
#include "engine/object/World.h"

namespace engine
{
class OpenAlOutput;

class OpenAlDevice : public AudioDevice
{
public:
    // Takes its place in the world's frame and is in use from then on. None, after one line in the
    // log, on a machine without sound.
    static std::unique_ptr<OpenAlDevice> Open(World& world);
    ~OpenAlDevice() override;

    std::unique_ptr<Voice> Play(const std::shared_ptr<const Sound>& sound, float volume,
                                float pitch, bool isLoop) override;
    void SetReverb(Reverb preset) override;

    // A device that sounds only where Mix puts it, for tests: two channels, samples in turns. The
    // limiter, which every real device has, bends a pure tone a little.
    static std::unique_ptr<OpenAlDevice> OpenInMemory(World& world, int rate,
                                                      bool hasLimiter = false);
    void Mix(std::vector<float>& samples);

private:
    OpenAlDevice(std::shared_ptr<OpenAlOutput> output, World& world);

    std::shared_ptr<OpenAlOutput> m_Output;    // voices may outlive the device
};
}    // namespace engine
