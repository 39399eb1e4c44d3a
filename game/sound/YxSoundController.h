// The sounds that the player hears in a race. Each SOUND_FX has one audio source for the whole
// race, so a sound never overlaps itself: playing it again restarts it. This component needs a
// separate object, which is attached to the race camera.
#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/math/Random.h"
#include "game/context/RaceSound.h"

#include <map>

namespace game
{
class YxVehicleBase;

class YxSoundController : public engine::Component, public RaceSound
{
    COMPONENT(YxSoundController, engine::Component)

public:
    // Returns the sound's source, which is created if necessary and stays silent if its clip is
    // missing. Null for END.
    engine::AudioSource* GetSoundFx(SOUND_FX sound);
    bool HasSoundFx(SOUND_FX sound) const { return m_DicSoundFx.contains(sound); }

    // --- silent while the player has switched effects off ---
    void PlaySoundFx(SOUND_FX sound) override;
    void PlaySoundFx(SOUND_FX sound, float seconds) override;
    void PlaySoundFxLoop(SOUND_FX sound) override;
    void PlaySoundFxCheck(SOUND_FX sound) override;
    // Starts the sound unless it is playing, and stops it after `seconds`.
    void PlaySoundFxCheckDuration(SOUND_FX sound, float seconds);
    // Starts the sound after `seconds`, unless it is playing by then.
    void PlaySoundFxDelayed(SOUND_FX sound, float seconds);
    void PlaySoundFxOnTutorial(SOUND_FX sound);    // also heard while the tutorial mutes the race

    void PlayCountdown(int count) override;
    void PlayLapCount() override { PlaySoundFx(SOUND_FX::SYSV_INGAME_2LAP); }
    void PlayFinalLapCount() override;
    void PlaySuddenDeathModeLapCount() { PlaySoundFx(SOUND_FX::FINALLAP); }
    void PlayAttackWarning() override { PlaySoundFxCheck(SOUND_FX::ITEM_ATTACKED); }
    void PlayAccel() override { PlaySoundFx(SOUND_FX::ACCEL); }
    void PlaySoundCrash(float impact) override;
    void PlaySoundCrashObject(float impact) override;

    // --- these work even if the player has switched effects off ---
    void StopSoundFx(SOUND_FX sound) override;
    engine::Hold HoldSoundFx(SOUND_FX sound) override;
    void SetSkidVolume(float volume) override;
    void SetVolumeSkid(SOUND_FX sound, float volume);
    float GetVolume(SOUND_FX sound);    // sets the sound's volume to the default and returns it
    engine::Hold PauseEngineSound() override { return m_PauseEngine.Take(); }
    void PauseSound(bool paused) override;
    void PauseSoundOnTutorial(bool paused);

    // --- music: see YxInGame_BGM_Controll ---
    void PlayMAINBGM(const std::string& name) override;
    void PlayGoal() override;
    void RaceOver(bool isRetired) override;
    void StopBGM() override;

protected:
    void OnCreate() override;
    void OnStart() override { Start(&YxSoundController::JoinCamera); }
    void Frame(float seconds) override;
    void OnDestroy() override;

private:
    void CreateFxSound();
    engine::AudioSource* LoadFxSound(SOUND_FX sound);
    engine::AudioSource& AddSoundFx(SOUND_FX sound, std::shared_ptr<engine::Sound> clip);
    engine::AudioSource* SourceToPlay(SOUND_FX sound);
    void PlayUnlessPlaying(SOUND_FX sound, float volume);
    engine::Routine JoinCamera();
    void StopAfter(SOUND_FX sound, float seconds);
    engine::Routine StopLater(SOUND_FX sound, float seconds);
    engine::Routine PlayLater(SOUND_FX sound, float seconds);
    void StopEngineSounds();
    void UpdateEngineSound(const YxVehicleBase& car, float seconds);
    void SetRoadNoise(const YxVehicleBase& car);

    float m_PitchEngineMin = 0.5f;
    float m_PitchEngineMax = 1.2f;    // at 125 % of the kart's top speed
    float m_VolumeCrashMin = 0.05f;
    float m_VolumeCrashMax = 0.75f;
    float m_VolumeCrashObjectMin = 0.5f;
    float m_VolumeCrashObjectMax = 1;

    engine::HeldFlag m_PauseEngine{[this](bool isPaused)
                                   {
                                       if (isPaused)
                                           StopEngineSounds();
                                   }};
    engine::Hold m_RacePauseHold;
    int m_CurrentCount = -1;
    std::map<SOUND_FX, engine::Handle<engine::AudioSource>> m_DicSoundFx;
    std::map<SOUND_FX, engine::RoutineHandle> m_ScheduledStops;
    std::map<SOUND_FX, engine::HeldFlag> m_HeldSounds;
    float m_CurrentEnginePitch = 0;
    // A separate generator, because sounds must not affect the race's random numbers.
    engine::Random m_Random;
};
}    // namespace game
