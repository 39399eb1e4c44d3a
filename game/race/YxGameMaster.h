// Runs one race, from the start film to the ranking. The race scene makes it from the template
// "@GM"; it ends with the scene.
//
// Each state has a routine. It ends by writing the next state and calling NextState; others who end
// a state (the lap count, the retire count) only write the new one, and the routine sees it in the
// next frame.
#pragma once

#include "engine/object/Template.h"
#include "game/race/RaceEnd.h"
#include "game/race/RaceGoal.h"
#include "game/race/RaceMode.h"
#include "game/race/RacePause.h"
#include "game/race/RaceProgress.h"
#include "game/race/Ranking.h"
#include "game/race/StartGrid.h"
#include "game/race/StartSequence.h"
#include "game/vehicle/RaceField.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
class YxVehicleRemoteController;

class YxGameMaster : public RaceField
{
    COMPONENT(YxGameMaster, RaceField)

public:
    // Once, at the end of the scene's first frame: puts the cars on the grid and begins the film.
    void StartGame();

    void NextState();    // enters the state that was written
    void SetNextState(GameState next) { m_eState = next; }
    const RaceMode& Mode() const { return RaceModeOf(m_GameMode); }

    // --- cars ---
    std::vector<YxVehicleRemoteController*> Cars() const;    // that are still there
    void AllEnablePhysics(bool enable);

    double GetPausedTime() const override { return m_Pause.PausedTime(); }

    void GoalCeremony(bool isWinner, int rank, YxVehicleBase* car) override
    {
        m_Goal.GoalCeremony(isWinner, rank, car);
    }

    // Tells whoever watches the local car, if there is one.
    void TellLocal(YxVehicleEvent::Type type, std::initializer_list<engine::Value> values = {});

    // Tells the displays of this mode.
    void TellUI(std::string_view name, bool value);
    void TellUI(std::string_view name, int32_t value);
    void TellUI(std::string_view name, float value);

    StartGrid m_Grid{*this};
    StartSequence m_Begin{*this};
    RaceProgress m_Progress{*this};
    Ranking m_Ranking{*this};
    RaceGoal m_Goal{*this};
    RaceEnd m_End{*this};
    RacePause m_Pause{*this};

    bool m_IsShown = true;    // and heard; otherwise the race is only worked out

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override;
    void Frame(float seconds) override;
    void OnDestroy() override;
    void OnApplicationPause(bool paused) override;

private:
    friend class RacePause;
    friend class Ranking;

    engine::RoutineHandle StartStateRoutine();
    void PlayIngameBgm();

    engine::RoutineHandle m_RoutineCurrentState;
    std::shared_ptr<engine::Template> m_PrefabRaceCamera;
    std::shared_ptr<engine::Template> m_PrefabActorLight;    // may be none: the track has its own
};
}    // namespace game
