// Plays one main sound at a time, and any number of others on top of it. The source's position only
// affects the volume if SetRange has been called. Sounds continue while the game is paused, and
// stop when the component is disabled.
#pragma once

#include "engine/audio/AudioDevice.h"
#include "engine/object/World.h"

namespace engine
{
class AudioSource : public Component
{
    COMPONENT(AudioSource, Component)

public:
    const std::shared_ptr<Sound>& GetSound() const { return m_Sound; }
    void SetSound(std::shared_ptr<Sound> sound);    // null is silent

    void Play();    // restarts a sound that is playing
    void Stop();
    void Pause();
    void Resume();             // does nothing unless paused
    bool IsPlaying() const;    // false once the sound has ended, or was stopped or paused

    // Plays a sound on top of the main one. Stop doesn't end it. `volume` is relative to the
    // source's.
    void PlayOnce(const std::shared_ptr<Sound>& sound, float volume = 1);

    bool IsLoop() const { return m_IsLoop; }
    void SetLoop(bool isLoop);
    bool IsMuted() const { return m_IsMuted; }
    void SetMuted(bool muted);
    float Volume() const { return m_Volume; }
    void SetVolume(float volume);    // clamped to 0..1
    // Sounds that start within `full` metres of the listener have full volume; those that start
    // beyond `silent` metres are silent.
    void SetRange(float full, float silent) { m_Range = {full, silent}; }
    void BypassReverb() { m_BypassesReverb = true; }    // applies to sounds that start from now on
    float Pitch() const { return m_Pitch; }
    void SetPitch(float pitch);    // 1 as recorded, 2 twice as fast, 0 frozen

    // Position in the main sound, in seconds; 0 before its start and after its end.
    float Time() const;
    void SetTime(float seconds);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    struct OneShot
    {
        std::unique_ptr<Voice> voice;
        float volume;
    };
    float AudibleVolume() const { return m_IsMuted ? 0 : m_Volume * m_DistanceFactor; }
    std::unique_ptr<Voice> StartVoice(const std::shared_ptr<Sound>& sound, float volume,
                                      float pitch, bool isLoop) const;
    void MeasureDistance();
    void ApplyVolume();

    std::shared_ptr<Sound> m_Sound;
    float m_Volume = 1;
    float m_Pitch = 1;
    bool m_IsLoop = false;
    bool m_IsMuted = false;
    bool m_PlaysAutomatically = false;    // plays m_Sound each time the source is enabled

    glm::vec2 m_Range{Infinity};
    float m_DistanceFactor = 1;
    bool m_BypassesReverb = false;

    std::unique_ptr<Voice> m_Voice;
    bool m_IsPaused = false;
    std::vector<OneShot> m_OneShots;
};

// The position of the listener. Only matters for sources with a range.
class AudioListener : public Component
{
    COMPONENT(AudioListener, Component)

public:
    static const AudioListener* Current();    // the first enabled listener, or null
};
}    // namespace engine
