// Replaces the sound and camera of a running race, records the cars' events, and detects anything
// that items leave behind.
#pragma once

#include "game/context/RaceCamera.h"
#include "game/context/RaceSound.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleEvent.h"

#include <map>
#include <set>

class CarEventRecorder;

class RaceWatch : game::RaceSound, game::RaceCamera
{
public:
    explicit RaceWatch(game::YxGameMaster& master);
    ~RaceWatch() override;

    int EventCount(const game::YxVehicleBase& car, game::YxVehicleEvent::Type event) const;
    bool IsPlaying(game::SOUND_FX sound) const { return m_Sounds.contains(sound); }
    bool HasCameraState(game::eVehicleState state) const { return m_CameraStates.contains(state); }
    bool IsEngineSilent() const { return m_IsEngineSilent; }

    // Describes the first leftover found; empty if the race is as if no item had been used.
    std::string Leftovers() const;

private:
    std::string LeftoversOn(const game::YxVehicleBase& car) const;
    std::string LeftoversInScene() const;

    void PlaySoundFx(game::SOUND_FX sound) override { m_Sounds.insert(sound); }
    void PlaySoundFxCheck(game::SOUND_FX sound) override { m_Sounds.insert(sound); }
    void PlaySoundFxLoop(game::SOUND_FX sound) override { m_Loops.insert(sound); }
    void StopSoundFx(game::SOUND_FX sound) override
    {
        m_Sounds.erase(sound);
        m_Loops.erase(sound);
    }
    engine::Hold HoldSoundFx(game::SOUND_FX sound) override
    {
        const auto stop = [=, this](bool isHeld)
        {
            if (!isHeld)
                StopSoundFx(sound);
        };
        return m_HeldSounds.try_emplace(sound, stop).first->second.Take();
    }
    engine::Hold PauseEngineSound() override { return m_IsEngineSilent.Take(); }
    void PauseSound(bool paused) override
    {
        m_Pause = paused ? PauseEngineSound() : engine::Hold();
    }
    void SetVehicleState(game::eVehicleState state) override { m_CameraStates.insert(state); }
    void ReleaseVehicleState(game::eVehicleState state) override;

    engine::Handle<game::YxGameMaster> m_Master;
    engine::Handle<CarEventRecorder> m_EventRecorder;
    // Ids of the scene's roots and the cars' children when the watch began.
    std::set<int32_t> m_FirstObjects;
    std::set<game::SOUND_FX> m_Sounds;    // not stopped yet; excludes sounds with a set duration
    std::set<game::SOUND_FX> m_Loops;
    std::set<game::eVehicleState> m_CameraStates;
    engine::HeldFlag m_IsEngineSilent;
    engine::Hold m_Pause;
    std::map<game::SOUND_FX, engine::HeldFlag> m_HeldSounds;
};
