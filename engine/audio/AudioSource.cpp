#include "engine/audio/AudioSource.h"

namespace engine
{
DESCRIBE(AudioSource, m_Sound, m_Volume, m_Pitch, m_IsLoop, m_IsMuted, m_PlaysAutomatically)
DESCRIBE(AudioListener)

void AudioSource::OnEnable()
{
    if (m_PlaysAutomatically)
        Play();
}

void AudioSource::OnDisable()
{
    Stop();
    m_OneShots.clear();
}

void AudioSource::SetSound(std::shared_ptr<Sound> sound)
{
    if (sound == m_Sound)
        return;
    Stop();
    m_Sound = std::move(sound);
}

void AudioSource::Play()
{
    Stop();
    MeasureDistance();
    if (m_Sound && IsRunning())
        m_Voice = StartVoice(m_Sound, 1, m_Pitch, m_IsLoop);
}

std::unique_ptr<Voice> AudioSource::StartVoice(const std::shared_ptr<Sound>& sound, float volume,
                                               float pitch, bool isLoop) const
{
    std::unique_ptr<Voice> voice =
        AudioDevice::Get().Play(sound, AudibleVolume() * volume, pitch, isLoop);
    if (voice && m_BypassesReverb)
        voice->BypassReverb();
    return voice;
}

void AudioSource::Stop()
{
    m_Voice.reset();
    m_IsPaused = false;
}

void AudioSource::Pause()
{
    if (!IsPlaying())
        return;
    m_Voice->SetPaused(true);
    m_IsPaused = true;
}

void AudioSource::Resume()
{
    if (m_IsPaused)
        m_Voice->SetPaused(false);
    m_IsPaused = false;
}

bool AudioSource::IsPlaying() const
{
    return m_Voice && !m_IsPaused && !m_Voice->HasEnded();
}

void AudioSource::PlayOnce(const std::shared_ptr<Sound>& sound, float volume)
{
    std::erase_if(m_OneShots, [](const OneShot& oneShot) { return oneShot.voice->HasEnded(); });
    if (!sound || !IsRunning())
        return;
    MeasureDistance();
    volume = Clamp(volume, 0.0f, 1.0f);
    if (auto voice = StartVoice(sound, volume, 1, false))
        m_OneShots.push_back({std::move(voice), volume});
}

void AudioSource::SetLoop(bool isLoop)
{
    m_IsLoop = isLoop;
    if (m_Voice)
        m_Voice->SetLoop(isLoop);
}

void AudioSource::SetMuted(bool muted)
{
    m_IsMuted = muted;
    ApplyVolume();
}

void AudioSource::SetVolume(float volume)
{
    volume = Clamp(volume, 0.0f, 1.0f);
    if (volume == m_Volume)
        return;
    m_Volume = volume;
    ApplyVolume();
}

const AudioListener* AudioListener::Current()
{
    const std::vector<AudioListener*> all = World::Get().FindComponents<AudioListener>();
    const auto found = std::ranges::find_if(all, &AudioListener::IsRunning);
    return found == all.end() ? nullptr : *found;
}

void AudioSource::MeasureDistance()
{
    if (m_Range.y == Infinity)
        return;
    const AudioListener* const listener = AudioListener::Current();
    const float metres =
        listener ? Distance(listener->Object().Position(), Object().Position()) : 0;
    m_DistanceFactor = 1 - InverseLerp(m_Range.x, m_Range.y, metres);
}

void AudioSource::ApplyVolume()
{
    const float volume = AudibleVolume();
    if (m_Voice)
        m_Voice->SetVolume(volume);
    for (const OneShot& oneShot : m_OneShots)
        oneShot.voice->SetVolume(volume * oneShot.volume);
}

void AudioSource::SetPitch(float pitch)
{
    pitch = std::max(0.0f, pitch);
    if (pitch == m_Pitch)
        return;
    m_Pitch = pitch;
    if (m_Voice)
        m_Voice->SetPitch(pitch);
}

float AudioSource::Time() const
{
    return m_Voice && !m_Voice->HasEnded() ? m_Voice->Time() : 0;
}

void AudioSource::SetTime(float seconds)
{
    if (m_Voice)
        m_Voice->SetTime(seconds);
}
}    // namespace engine
