// Sound requests from cars and the race. Silent by default; the sound controller implements them
// and registers itself in YxGameGlobals::Sound.
#pragma once

#include "engine/base/Hold.h"
#include "game/context/SoundFx.h"

#include <string>

namespace game
{
class RaceSound
{
public:
    virtual ~RaceSound() = default;

    virtual void PlaySoundFx(SOUND_FX sound) {}
    virtual void PlaySoundFx(SOUND_FX sound, float seconds) {}    // stops after `seconds`
    // Does nothing if the sound is already playing.
    virtual void PlaySoundFxCheck(SOUND_FX sound) {}
    virtual void PlaySoundFxLoop(SOUND_FX sound) {}
    virtual void StopSoundFx(SOUND_FX sound) {}
    // Stops the sound once all of its Holds are released. Doesn't start it.
    [[nodiscard]] virtual engine::Hold HoldSoundFx(SOUND_FX sound) { return {}; }
    // Silences the engine as long as the returned Hold exists.
    [[nodiscard]] virtual engine::Hold PauseEngineSound() { return {}; }
    virtual void SetSkidVolume(float volume) {}
    virtual void PlayAccel() {}
    virtual void PlaySoundCrash(float impact) {}    // `impact` is from 0 to 1
    virtual void PlaySoundCrashObject(float impact) {}
    virtual void PauseSound(bool paused) {}
    virtual void PlayCountdown(int count) {}    // 3, 2, 1, and 0 at the start; each plays only once
    virtual void PlayAttackWarning() {}         // called when a teammate is attacked
    virtual void PlayLapCount() {}
    virtual void PlayFinalLapCount() {}

    // --- music ---
    virtual void PlayMAINBGM(const std::string& name) {}
    virtual void PlayGoal() {}
    virtual void RaceOver(bool isRetired) {}
    virtual void StopBGM() {}
};
}    // namespace game
