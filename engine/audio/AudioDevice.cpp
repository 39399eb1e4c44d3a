#include "engine/audio/AudioDevice.h"

#include "engine/object/World.h"

#include <algorithm>
#include <cmath>

namespace engine
{
namespace
{
// Plays nothing, but ends when the sound would end, according to the world's real time.
class SilentVoice : public Voice
{
public:
    SilentVoice(float length, float pitch, bool isLoop)
        : m_Length(length), m_Pitch(pitch), m_IsLooping(isLoop)
    {
    }

    bool HasEnded() const override { return !m_IsLooping && Time() >= m_Length; }
    void SetPaused(bool isPaused) override { Change(m_IsPaused, isPaused); }
    void SetVolume(float) override {}
    void SetPitch(float pitch) override { Change(m_Pitch, pitch); }
    void SetLoop(bool isLoop) override { Change(m_IsLooping, isLoop); }

    float Time() const override
    {
        const double passed = m_IsPaused ? 0 : (Now() - m_LastChangeTime) * m_Pitch;
        const double time = m_Time + passed;
        return static_cast<float>(m_IsLooping && m_Length > 0 ? std::fmod(time, m_Length)
                                                              : std::min<double>(time, m_Length));
    }
    void SetTime(float seconds) override
    {
        m_Time = seconds;
        m_LastChangeTime = Now();
    }

private:
    static double Now() { return World::Find() ? World::Get().Time().RealTime() : 0; }

    template <class T> void Change(T& setting, T value)
    {
        SetTime(Time());
        setting = value;
    }

    double m_Length;
    double m_Time = 0;    // playback position at m_LastChangeTime, in seconds
    double m_LastChangeTime = Now();
    float m_Pitch;
    bool m_IsLooping;
    bool m_IsPaused = false;
};

class SilentDevice : public AudioDevice
{
public:
    std::unique_ptr<Voice> Play(const std::shared_ptr<const Sound>& sound, float, float pitch,
                                bool isLoop) override
    {
        return std::make_unique<SilentVoice>(sound->Length(), pitch, isLoop);
    }
};

AudioDevice* s_CurrentDevice = nullptr;
}    // namespace

void AudioDevice::Use(AudioDevice* device)
{
    s_CurrentDevice = device;
}

AudioDevice& AudioDevice::Get()
{
    static SilentDevice silent;
    return s_CurrentDevice ? *s_CurrentDevice : silent;
}
}    // namespace engine
