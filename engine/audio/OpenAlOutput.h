// Manages the OpenAL sources and buffers that voices use. Main thread only.
#pragma once

#include "engine/audio/OpenAlReverb.h"

#include <AL/al.h>
#include <AL/alc.h>

#include <memory>
#include <unordered_map>

namespace engine
{
class OpenAlOutput
{
public:
    // Takes ownership of the device.
    static std::shared_ptr<OpenAlOutput> Open(ALCdevice* device, const ALCint* contextAttributes);
    ~OpenAlOutput();

    ALCdevice* Device() const { return m_Device; }
    OpenAlReverb& ReverbEffect() { return *m_ReverbEffect; }

    ALuint TakeSource();    // 0 if all are in use
    // Fades the source out before it is reused. `kept` stays alive until then.
    void ReleaseSource(ALuint source, std::shared_ptr<const void> kept);
    ALuint FindOrCreateBuffer(const std::shared_ptr<const Sound>& sound);

    void Update();    // call it once a frame

    static ALenum Format(int channels)
    {
        return channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16;
    }

private:
    struct Fading
    {
        ALuint source;
        std::shared_ptr<const void> kept;
        int frames;
    };
    struct Buffer
    {
        std::weak_ptr<const Sound> sound;
        ALuint name;
    };
    OpenAlOutput() = default;
    void RecycleSource(Fading& fading);

    ALCdevice* m_Device = nullptr;
    ALCcontext* m_Context = nullptr;
    std::unique_ptr<OpenAlReverb> m_ReverbEffect;
    std::vector<ALuint> m_FreeSources;
    std::vector<Fading> m_FadingSources;
    std::unordered_map<const Sound*, Buffer> m_Buffers;
};
}    // namespace engine
