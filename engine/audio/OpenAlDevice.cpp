/*
 * Plays sounds through OpenAL sources. Play takes a source from the shared OpenAlOutput, sets its
 * reverb routing and wraps it in a voice: decoded sounds play from a buffer that voices share,
 * streamed ones through a MusicStream. A voice's destructor hands the source back, along with
 * whatever must survive the fade. Device and voices share ownership of the output, so OpenAL stays
 * open until the last of them is gone. A callback in the Draw phase advances the fades.
 */
#include "engine/audio/OpenAlDevice.h"

#include "engine/audio/MusicStream.h"
#include "engine/audio/OpenAlOutput.h"
#include "engine/base/Log.h"

#include <AL/alext.h>

namespace engine
{
namespace
{
// Far more than the number of sounds that play at once, as a sound that has ended keeps its source
// until its voice is destroyed.
constexpr ALCint MaxSources = 1024;

// Leaves releasing the source to the derived destructors, because they know what has to stay alive
// while it fades out.
class SourceVoice : public Voice
{
public:
    SourceVoice(std::shared_ptr<OpenAlOutput> output, ALuint source, float volume, float pitch)
        : m_Output(std::move(output)), m_Source(source), m_Volume(volume), m_Pitch(pitch)
    {
        // Runs before the derived constructor starts playback. A reused source still has the gain
        // of 0 that ReleaseSource gave it.
        ApplyGainAndPitch();
    }
    void SetVolume(float volume) override
    {
        m_Volume = volume;
        ApplyGainAndPitch();
    }
    void SetPitch(float pitch) override
    {
        m_Pitch = pitch;
        ApplyGainAndPitch();
    }
    // Lasts until the source is used again, as Play sets the routing anew for each voice.
    void BypassReverb() override { m_Output->ReverbEffect().Route(m_Source, false); }

protected:
    // Keeps the context open, so that a voice can still return its source after the device has
    // been destroyed.
    const std::shared_ptr<OpenAlOutput> m_Output;
    const ALuint m_Source;

private:
    // A frozen sound is muted, as its constant sample would shift the whole mix.
    void ApplyGainAndPitch()
    {
        // `m_Volume` keeps the wanted volume meanwhile: at volume 0.8, pitch 0 gives a gain of 0,
        // and a later pitch of 1 brings back 0.8.
        alSourcef(m_Source, AL_GAIN, m_Pitch > 0 ? m_Volume : 0);
        alSourcef(m_Source, AL_PITCH, m_Pitch);
    }

    float m_Volume;
    float m_Pitch;
};

class EffectVoice : public SourceVoice
{
public:
    EffectVoice(std::shared_ptr<OpenAlOutput> output, ALuint source, float volume, float pitch,
                std::shared_ptr<const Sound> sound, bool isLoop)
        : SourceVoice(std::move(output), source, volume, pitch), m_Sound(std::move(sound))
    {
        // Reads `m_Output`, as `output` has been moved from. OpenAL only accepts a new buffer on a
        // source that is neither playing nor paused, which RecycleSource ensures for reused ones.
        alSourcei(source, AL_BUFFER, static_cast<ALint>(m_Output->FindOrCreateBuffer(m_Sound)));
        alSourcei(source, AL_LOOPING, isLoop);
        alSourcePlay(source);
    }
    // The output keeps the sound during the fade. Otherwise its buffer could come up for deletion
    // while the source still uses it.
    ~EffectVoice() override { m_Output->ReleaseSource(m_Source, m_Sound); }

    bool HasEnded() const override
    {
        ALint state = 0;
        alGetSourcei(m_Source, AL_SOURCE_STATE, &state);
        // A paused source has a state of its own, so it doesn't count as ended.
        return state == AL_STOPPED;
    }
    void SetPaused(bool isPaused) override
    {
        isPaused ? alSourcePause(m_Source) : alSourcePlay(m_Source);
    }
    void SetLoop(bool isLoop) override { alSourcei(m_Source, AL_LOOPING, isLoop); }
    float Time() const override
    {
        float seconds = 0;
        alGetSourcef(m_Source, AL_SEC_OFFSET, &seconds);
        return seconds;
    }
    void SetTime(float seconds) override
    {
        // OpenAL rejects offsets beyond the end, so seeking stops just before it: in a sound of 4
        // s, a time of 5 becomes 3.996.
        alSourcef(m_Source, AL_SEC_OFFSET, std::clamp(seconds, 0.0f, m_Sound->Length() * 0.999f));
    }

private:
    std::shared_ptr<const Sound> m_Sound;
};

class MusicVoice : public SourceVoice
{
public:
    MusicVoice(std::shared_ptr<OpenAlOutput> output, ALuint source, float volume, float pitch,
               std::shared_ptr<const Sound> sound, bool isLoop)
        : SourceVoice(std::move(output), source, volume, pitch),
          m_Stream(std::make_shared<MusicStream>(source, std::move(sound), isLoop))
    {
    }
    // The stream feeds this source, so it moves to the output and lives until RecycleSource drops
    // it.
    ~MusicVoice() override { m_Output->ReleaseSource(m_Source, std::move(m_Stream)); }

    bool HasEnded() const override { return m_Stream->HasEnded(); }
    void SetPaused(bool isPaused) override { m_Stream->SetPaused(isPaused); }
    void SetLoop(bool isLoop) override { m_Stream->SetLoop(isLoop); }
    float Time() const override { return m_Stream->Time(); }
    void SetTime(float seconds) override { m_Stream->SetTime(seconds); }

private:
    std::shared_ptr<MusicStream> m_Stream;
};
}    // namespace

OpenAlDevice::OpenAlDevice(std::shared_ptr<OpenAlOutput> output, World& world)
    : m_Output(std::move(output))
{
    Use(this);
    // The callback may outlive the device. A weak reference doesn't hold the output open, yet
    // fades continue while voices still own it.
    world.AddPhaseCallback(Phase::Draw,
                           [output = std::weak_ptr(m_Output)]
                           {
                               if (const auto open = output.lock())
                                   open->Update();
                           });
}

OpenAlDevice::~OpenAlDevice()
{
    Use(nullptr);
}

std::unique_ptr<OpenAlDevice> OpenAlDevice::Open(World& world)
{
    // The limiter prevents clipping when many sounds play at once.
    const ALCint contextAttributes[] = {ALC_MONO_SOURCES, MaxSources, ALC_OUTPUT_LIMITER_SOFT,
                                        ALC_TRUE, 0};
    // Null selects the default device. If that fails, OpenAlOutput::Open receives null and returns
    // null itself.
    std::shared_ptr<OpenAlOutput> output =
        OpenAlOutput::Open(alcOpenDevice(nullptr), contextAttributes);
    if (!output)
    {
        Warn("There is no sound device: the game continues without sound");
        return nullptr;
    }
    return std::unique_ptr<OpenAlDevice>(new OpenAlDevice(std::move(output), world));
}

std::unique_ptr<Voice> OpenAlDevice::Play(const std::shared_ptr<const Sound>& sound, float volume,
                                          float pitch, bool isLoop)
{
    const ALuint source = m_Output->TakeSource();
    if (!source)
    {
        WarnOnce("Too many sounds at once: some aren't played");
        return nullptr;
    }
    // Needed for each voice, as a reused source keeps its last routing: music doesn't echo, and a
    // source that played music must be connected again for an effect.
    m_Output->ReverbEffect().Route(source, !sound->IsStreamed());
    if (sound->IsStreamed())
        return std::make_unique<MusicVoice>(m_Output, source, volume, pitch, sound, isLoop);
    return std::make_unique<EffectVoice>(m_Output, source, volume, pitch, sound, isLoop);
}

void OpenAlDevice::SetReverb(Reverb preset)
{
    m_Output->ReverbEffect().SetPreset(preset);
}

// --- in memory ---

template <class Function> static Function FindExtensionFunction(const char* name)
{
    // Looks the function up without a device, as OpenInMemory needs it to create one. Null if the
    // library lacks it.
    return reinterpret_cast<Function>(alcGetProcAddress(nullptr, name));
}

std::unique_ptr<OpenAlDevice> OpenAlDevice::OpenInMemory(World& world, int rate, bool hasLimiter)
{
    const auto open =
        FindExtensionFunction<LPALCLOOPBACKOPENDEVICESOFT>("alcLoopbackOpenDeviceSOFT");
    // A loopback device has no hardware to take a format from, so layout, sample type and rate
    // must be given. They must match what Mix expects.
    const ALCint contextAttributes[] = {ALC_FORMAT_CHANNELS_SOFT,
                                        ALC_STEREO_SOFT,
                                        ALC_FORMAT_TYPE_SOFT,
                                        ALC_FLOAT_SOFT,
                                        ALC_FREQUENCY,
                                        rate,
                                        ALC_MONO_SOURCES,
                                        MaxSources,
                                        ALC_OUTPUT_LIMITER_SOFT,
                                        hasLimiter,
                                        0};
    std::shared_ptr<OpenAlOutput> output =
        open ? OpenAlOutput::Open(open(nullptr), contextAttributes) : nullptr;
    if (!output)
        return nullptr;
    return std::unique_ptr<OpenAlDevice>(new OpenAlDevice(std::move(output), world));
}

void OpenAlDevice::Mix(std::vector<float>& samples)
{
    static const auto mix = FindExtensionFunction<LPALCRENDERSAMPLESSOFT>("alcRenderSamplesSOFT");
    // OpenAL counts stereo pairs here, so a vector of 960 floats asks for 480. Its size decides
    // how much time is rendered.
    mix(m_Output->Device(), samples.data(), static_cast<ALCsizei>(samples.size() / 2));
}
}    // namespace engine
