// What the player hears of a race: the engine of the own car, its tyres and bumps, the countdown,
// voices and music.
#pragma once

#include "engine/audio/AudioSource.h"
#include "game/context/RaceSound.h"
#include "game/vehicle/YxVehicleEvent.h"

#include <map>

namespace game
{
class YxVehicleBase;

// Serves as the game's RaceSound from OnCreate to OnDestroy. Functions that play an effect go
// through SourceOf, so a sound has a single source and can't overlap itself; collisions are the
// exception and use m_Effects.
class RaceSoundPlayer : public engine::Component, public RaceSound
{
    COMPONENT(RaceSoundPlayer, engine::Component)

public:
    void PlaySoundFx(SOUND_FX sound) override;
    // Loops the sound for the given time. Another call for the same sound starts the time afresh.
    void PlaySoundFx(SOUND_FX sound, float seconds) override;
    void PlaySoundFxCheck(SOUND_FX sound) override;
    void PlaySoundFxLoop(SOUND_FX sound) override;
    void StopSoundFx(SOUND_FX sound) override;
    // Only sets a flag. The next Frame stops the engine and skid sounds, or starts them again once
    // the flag is cleared.
    void PauseEngineSound(bool paused) override { m_IsEnginePaused = paused; }
    void PlayDriftUp() override { PlaySoundFx(SOUND_FX::DRIFTUP); }
    void PauseSound(bool paused) override;
    void PlayAttackWarning() override { PlaySoundFx(SOUND_FX::ITEM_ATTACKED); }
    void PlayLapCount() override { PlaySoundFx(SOUND_FX::SYSV_INGAME_2LAP); }
    void PlayFinalLapCount() override { PlaySoundFx(SOUND_FX::SYSV_INGAME_FINALLAP); }

    void PlayMAINBGM(const std::string& name) override;
    void PlayGoal() override;
    void RaceOver(bool isRetired) override;
    void StopBGM() override { m_Music->Stop(); }

    void ShowCount(float left);
    void OnVehicleNoti(const YxVehicleNotify& notification);

protected:
    void OnCreate() override;
    void Frame(float seconds) override;
    void OnDestroy() override;

private:
    engine::Routine Preload();
    engine::Routine Load(std::span<const SOUND_FX> sounds);
    engine::Routine StopLater(SOUND_FX sound, float seconds);
    engine::AudioSource& AddSource(const std::string& sound, bool isLoop, float volume);
    engine::AudioSource& SourceOf(SOUND_FX sound, bool isLoop);
    void PlayMusic(const std::string& name, bool isLoop);
    void SoundLikeCar(const YxVehicleBase& car, float seconds);

    // The four fixed sources are set in OnCreate and used without a check afterwards.
    engine::Handle<engine::AudioSource> m_Engine;
    engine::Handle<engine::AudioSource> m_Skid;
    engine::Handle<engine::AudioSource> m_Music;
    engine::Handle<engine::AudioSource> m_Effects;
    std::map<SOUND_FX, engine::Handle<engine::AudioSource>> m_Sources;    // one each, to be stopped
    // The pending stop of each sound that was started for a limited time.
    std::map<SOUND_FX, engine::RoutineHandle> m_Timers;
    engine::Handle<YxVehicleBase> m_Heard;    // the car that it listens to
    bool m_IsEnginePaused = false;
    // One above the highest count that ShowCount announces, so that a first count of 3 isn't taken
    // for a repeat.
    int m_LastCount = 4;
};
}    // namespace game
