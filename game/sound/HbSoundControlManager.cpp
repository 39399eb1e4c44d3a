/*
 * Plays sounds by clip name, with one reusable audio source for each clip. Requests to play go
 * through SourceToPlay, which checks the settings and the volume, loads the clip if allowed and
 * makes sure that something can hear it. Play and PlaySoundOnShot then set up the source again,
 * since an earlier call may have changed it, and remember it as the current sound. Pausing,
 * resuming and stopping work only on clips that already have a source.
 */
#include "game/sound/HbSoundControlManager.h"

#include "game/assets/ResourceLoader.h"
#include "game/core/YxPrefs.h"
#include "game/settings/HbSettingManager.h"
#include "game/sound/SoundParts.h"

using namespace engine;

namespace game
{
DESCRIBE(HbSoundControlManager, m_ArrayAudiClip, m_ListenerCam, PlayLater)

float HbSoundControlManager::soundVolume()
{
    // The saved volume is read once, on first use, and kept in memory from then on.
    if (!mGlobalVolume)
        mGlobalVolume = YxPrefs::GetFloat("GameSound", 1);
    return *mGlobalVolume;
}

void HbSoundControlManager::SetSoundVolume(float volume)
{
    // Setting the same volume again doesn't write to the preferences.
    if (volume == soundVolume())
        return;
    mGlobalVolume = volume;
    YxPrefs::SetFloat("GameSound", volume);
}

std::string_view HbSoundControlManager::GetSoundPath(SOUND_PATH path)
{
    switch (path)
    {
    case SOUND_PATH::SOUND_PATH_INGAME:
        return "Sound/_Ingame/";
    case SOUND_PATH::SOUND_PATH_BGM:
        return "Sound/_BGM/";
    case SOUND_PATH::SOUND_PATH_ITEM:
        return "Sound/_Item/";
    case SOUND_PATH::SOUND_PATH_VOICE:
        return "Sound/_Voice/";
    // NONE also ends up here.
    default:
        return "Sound/_Outgame/";
    }
}

// --- sources ---

void HbSoundControlManager::Init()
{
    for (const std::shared_ptr<Sound>& clip : m_ArrayAudiClip)
        if (clip)
            Register(clip);
}

AudioSource* HbSoundControlManager::Find(const std::string& clipName) const
{
    const auto found = m_DicSounds.find(clipName);
    return found == m_DicSounds.end() ? nullptr : found->second.Get();
}

AudioSource& HbSoundControlManager::Register(const std::shared_ptr<Sound>& clip)
{
    // The key is the clip's own name, so Find succeeds only if callers pass exactly that name. An
    // entry whose source has been destroyed gets a new one.
    Handle<AudioSource>& source = m_DicSounds[clip->Name()];
    if (!source)
        source = AddAudioSource(Object(), clip, 1);
    return *source;
}

AudioSource* HbSoundControlManager::AddSoundClip(const std::string& clipName)
{
    // Looking here first avoids loading a clip that already has a source.
    if (AudioSource* const known = Find(clipName))
        return known;
    const std::shared_ptr<Sound> clip = ResourceLoader::Load<Sound>(clipName);
    return clip ? &Register(clip) : nullptr;
}

// --- playing ---

// Returns null if the sound wouldn't be heard.
AudioSource* HbSoundControlManager::SourceToPlay(bool isBGM, const std::string& clipName,
                                                 SOUND_PATH pathType)
{
    constexpr float MinAudibleVolume = 0.01f;
    const HbSettingManager& settings = HbSettingManager::Get();
    // Music and effects have separate switches, and isBGM selects which one applies.
    if (!(isBGM ? settings.BGM : settings.EFFECT).IsOn())
        return nullptr;
    // With NONE nothing is loaded, so only a clip that is already registered can play.
    if (pathType != SOUND_PATH::NONE)
        AddSoundClip(clipName);
    AudioSource* const source = Find(clipName);
    // A volume of exactly 0.01 still counts as silent. EnsureListener comes last, so a listener is
    // added only when there is something to hear.
    return source && soundVolume() > MinAudibleVolume && EnsureListener() ? source : nullptr;
}

bool HbSoundControlManager::EnsureListener()
{
    if (!mListener)
        mListener = World::Get().FindComponent<AudioListener>();
    if (!mListener)
    {
        // Prefers the assigned camera, then the main camera, then any camera in the world.
        Camera* camera = m_ListenerCam ? m_ListenerCam.Get() : Camera::Main();
        if (!camera)
            camera = World::Get().FindComponent<Camera>();
        if (camera)
            mListener = camera->Object().Add<AudioListener>();
    }
    // A listener that exists but isn't running also keeps the sound from playing.
    return mListener && mListener->IsRunning();
}

void HbSoundControlManager::Play(AudioSource* source, bool loop, float playTime)
{
    if (!source)
        return;
    source->SetPitch(1);
    source->SetVolume(soundVolume());
    source->SetLoop(loop);
    source->Play();
    // A playTime of 0 or less starts the clip from its beginning.
    if (playTime > 0)
        source->SetTime(playTime);
    Remember(*source);
}

void HbSoundControlManager::Remember(AudioSource& played)
{
    mCurrentPlay = played;
    mStopCurrentSound = nullptr;
}

void HbSoundControlManager::PlaySound(bool isBGM, const std::string& clipName, SOUND_PATH pathType,
                                      float playTime)
{
    // isBGM is also the loop flag here: music repeats, and an effect plays once.
    Play(SourceToPlay(isBGM, clipName, pathType), isBGM, playTime);
}

void HbSoundControlManager::PlayEffectSound(const std::string& clipName, bool loop,
                                            SOUND_PATH pathType, float playTime)
{
    Play(SourceToPlay(false, clipName, pathType), loop, playTime);
}

void HbSoundControlManager::PlayBGMSound(const std::string& clipName, bool loop,
                                         SOUND_PATH pathType)
{
    Play(SourceToPlay(true, clipName, pathType), loop, 0);
}

void HbSoundControlManager::PlaySoundOnShot(const std::string& clipName, SOUND_PATH pathType,
                                            float plusTime)
{
    AudioSource* const source = SourceToPlay(false, clipName, pathType);
    if (!source)
        return;
    source->SetPitch(1);
    source->SetTime(plusTime);
    source->SetVolume(soundVolume());
    source->PlayOnce(source->GetSound());
    Remember(*source);
}

void HbSoundControlManager::PlayPlusTimeSoundOnShot(const std::string& clipName, float plusTime,
                                                    SOUND_PATH pathType)
{
    PlaySoundOnShot(clipName, pathType, plusTime);
}

void HbSoundControlManager::PlayDelaySoundOnShot(const std::string& clipName, float delayTime,
                                                 SOUND_PATH pathType)
{
    Start(&HbSoundControlManager::PlayLater, clipName, delayTime, pathType);
}

// Takes the name by value, because the routine outlives the call that started it and a reference
// could dangle during the wait.
Routine HbSoundControlManager::PlayLater(std::string clipName, float seconds, SOUND_PATH pathType)
{
    co_await Seconds(seconds);
    // The settings and the volume are checked now, not at the time of the request, so turning
    // effects off during the delay silences the sound.
    PlaySoundOnShot(clipName, pathType);
}

// --- pausing and stopping ---

void HbSoundControlManager::Pause(const std::string& clipName)
{
    if (AudioSource* const source = Find(clipName))
        source->Pause();
}

void HbSoundControlManager::Stop(const std::string& clipName)
{
    // Doesn't cancel a delayed sound that is still waiting in PlayLater.
    if (AudioSource* const source = Find(clipName))
        source->Stop();
}

void HbSoundControlManager::PlayOnPauseState(const std::string& clipName)
{
    AudioSource* const source = Find(clipName);
    if (!source)
        return;
    source->Resume();
    // Resume has no effect on a source that wasn't paused, so that one starts from the beginning.
    // Unlike the other ways to play, this checks neither the settings nor the volume.
    if (!source->IsPlaying())
        source->Play();
    Remember(*source);
}

void HbSoundControlManager::StopCurrentSound()
{
    // A looping sound is left playing.
    if (mStopCurrentSound && !mStopCurrentSound->IsLoop())
        mStopCurrentSound->Stop();
}
}    // namespace game
