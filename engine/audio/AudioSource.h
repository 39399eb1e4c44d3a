// Plays one sound at a time, with others on top. All sources are heard alike, wherever they stand:
// a placed sound sets its own volume, or has a range. Sounds go on while the game is paused, and
// end when the component is switched off.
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
    void SetSound(std::shared_ptr<Sound> sound);    // none is silent

    void Play();    // from the beginning, also when it plays
    void Stop();
    void Pause();
    void Resume();             // after a pause; otherwise nothing
    bool IsPlaying() const;    // false once the sound has ended, was stopped or paused

    // One more sound on top, which only its end stops. Its volume is a share of the source's.
    void PlayOnce(const std::shared_ptr<Sound>& sound, float volume = 1);

    bool IsLoop() const { return m_IsLoop; }
    void SetLoop(bool isLoop);
    bool IsMuted() const { return m_IsMuted; }
    void SetMuted(bool muted);
    float Volume() const { return m_Volume; }
    void SetVolume(float volume);    // held between 0 and 1
    // A sound that begins within so many metres of the listener is heard fully, beyond the second
    // distance not at all.
    void SetRange(float full, float silent) { m_Range = {full, silent}; }
    void BypassReverb() { m_BypassesReverb = true; }    // for sounds that begin from now on
    float Pitch() const { return m_Pitch; }
    void SetPitch(float pitch);    // 1 as recorded, 2 twice as fast; 0 stands still

    float Time() const;    // seconds of the sound; 0 when nothing plays
    void SetTime(float seconds);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Extra
    {
        std::unique_ptr<Voice> voice;
        float volume;
    };
    float HeardVolume() const { return m_IsMuted ? 0 : m_Volume * m_DistanceFactor; }
    std::unique_ptr<Voice> Begin(const std::shared_ptr<Sound>& sound, float volume, float pitch,
                                 bool isLoop) const;
    void MeasureDistance();
    void TellVolume();

    std::shared_ptr<Sound> m_Sound;
    float m_Volume = 1;
    float m_Pitch = 1;
    bool m_IsLoop = false;
    bool m_IsMuted = false;
    bool m_PlaysAutomatically = false;    // whenever it is switched on

    glm::vec2 m_Range{Infinity};
    float m_DistanceFactor = 1;
    bool m_BypassesReverb = false;

    std::unique_ptr<Voice> m_Voice;
    bool m_IsPaused = false;
    std::vector<Extra> m_Extras;
};

// Where the game is heard. Only sources with a range depend on it.
class AudioListener : public Component
{
    COMPONENT(AudioListener, Component)

public:
    static const AudioListener* Current();    // one that is switched on
};
}    // namespace engine
