// Plays any sound by name, as music or as an effect, at a master volume. Each name has one audio
// source. Music and effects that the player has switched off don't play.
#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/render/Camera.h"
#include "game/core/HbSingleton.h"

#include <map>

namespace game
{
// For the functions that play a sound. With NONE, they only play sounds that are already loaded.
// With any other value, they load the sound first if necessary.
DESCRIBED_ENUM(SOUND_PATH, NONE, SOUND_PATH_OUTGAME, SOUND_PATH_INGAME, SOUND_PATH_BGM,
               SOUND_PATH_ITEM, SOUND_PATH_VOICE, MAX)

class HbSoundControlManager : public HbSingleton<HbSoundControlManager>
{
    COMPONENT(HbSoundControlManager, HbSingleton)

public:
    engine::Handle<engine::Camera> m_ListenerCam;    // gets a listener if the scenes have none

    // The master volume, stored in the preferences.
    float soundVolume();
    void SetSoundVolume(float volume);

    static std::string_view GetSoundPath(SOUND_PATH path);
    // Null if the clip is missing.
    engine::AudioSource* AddSoundClip(const std::string& clipName);
    bool IsContainsSound(const std::string& clipName) const { return Find(clipName); }

    // PlaySound loops music, but not effects. The sound starts `playTime` seconds into the clip.
    void PlaySound(bool isBGM, const std::string& clipName, SOUND_PATH pathType,
                   float playTime = 0);
    void PlayEffectSound(const std::string& clipName, bool loop, SOUND_PATH pathType,
                         float playTime = 0);
    void PlayBGMSound(const std::string& clipName, bool loop, SOUND_PATH pathType);
    // If the clip is already playing, these functions start it a second time. `plusTime` moves the
    // first playback to a position in seconds; the second starts at the beginning.
    void PlaySoundOnShot(const std::string& clipName, SOUND_PATH pathType, float plusTime = 0);
    void PlayPlusTimeSoundOnShot(const std::string& clipName, float plusTime, SOUND_PATH pathType);
    void PlayDelaySoundOnShot(const std::string& clipName, float delayTime, SOUND_PATH pathType);

    void Pause(const std::string& clipName);
    void Stop(const std::string& clipName);
    // Resumes a paused sound or starts a stopped one, even if the player has switched sounds off.
    void PlayOnPauseState(const std::string& clipName);

    // Marks the source that was played last. StopCurrentSound stops that source, unless it loops or
    // another sound has been played since.
    void SetCurrentPlaySound() { mStopCurrentSound = mCurrentPlay; }
    void StopCurrentSound();

protected:
    void Init() override;

private:
    engine::AudioSource* Find(const std::string& clipName) const;
    engine::AudioSource& Register(const std::shared_ptr<engine::Sound>& clip);
    engine::AudioSource* SourceToPlay(bool isBGM, const std::string& clipName, SOUND_PATH pathType);
    bool EnsureListener();
    void Play(engine::AudioSource* source, bool loop, float playTime);
    void Remember(engine::AudioSource& played);
    engine::Routine PlayLater(std::string clipName, float seconds, SOUND_PATH pathType);

    std::vector<std::shared_ptr<engine::Sound>> m_ArrayAudiClip;    // registered by Init

    std::map<std::string, engine::Handle<engine::AudioSource>> m_DicSounds;
    engine::Handle<engine::AudioListener> mListener;
    std::optional<float> mGlobalVolume;    // empty until the preference is read
    engine::Handle<engine::AudioSource> mCurrentPlay;
    engine::Handle<engine::AudioSource> mStopCurrentSound;
};
}    // namespace game
