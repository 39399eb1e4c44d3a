// Sounds that cars and the race ask for. Silent by default; the sound controller derives from this
// and puts itself into YxGameGlobals::Sound.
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
    virtual void PlaySoundFx(SOUND_FX sound, float seconds) {}    // stopped after that time
    virtual void PlaySoundFxCheck(SOUND_FX sound) {}              // unless it is playing
    virtual void PlaySoundFxLoop(SOUND_FX sound) {}    // it loops for the rest of the race
    virtual void StopSoundFx(SOUND_FX sound) {}
    // It is stopped when the last who keeps it lets go.
    [[nodiscard]] virtual engine::Hold KeepSoundFx(SOUND_FX sound) { return {}; }
    [[nodiscard]] virtual engine::Hold PauseEngineSound() { return {}; }    // silent while held
    virtual void SetSkidVolume(float volume) {}
    virtual void PlayAccel() {}
    virtual void PlaySoundCrash(float impact) {}    // 0 to 1
    virtual void PlaySoundCrashObject(float impact) {}
    virtual void PauseSound(bool paused) {}
    virtual void PlayCountdown(int count) {}    // 3, 2, 1, and 0 at the start; each sounds once
    virtual void PlayAttackWarning() {}         // a team mate is aimed at
    virtual void PlayLapCount() {}
    virtual void PlayFinalLapCount() {}

    // --- music ---
    virtual void PlayMAINBGM(const std::string& name) {}
    virtual void PlayGoal() {}
    virtual void RaceOver(bool isRetired) {}
    virtual void StopBGM() {}
};
}    // namespace game
