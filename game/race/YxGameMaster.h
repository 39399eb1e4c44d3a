// Runs one race, from the start film to the ranking. The race scene creates it from the template
// "@GM", and it is destroyed with the scene.
//
// Each state has a routine, which ends by setting the next state and calling NextState. Other code
// that ends a state (the lap count, the retire countdown) only sets the next state; the routine
// notices in the next frame. Online, the server ends the wait for the other players and starts the
// race after the countdown.
//
// The routines in this folder serve the races that the menus offer. Other modes have their own, in
// modes/.
#pragma once

#include "engine/object/Template.h"
#include "game/race/RaceEnd.h"
#include "game/race/RaceGoal.h"
#include "game/race/RaceItems.h"
#include "game/race/RacePause.h"
#include "game/race/RaceProgress.h"
#include "game/race/Ranking.h"
#include "game/race/StartGrid.h"
#include "game/race/StartSequence.h"
#include "game/race/modes/ItemRace.h"
#include "game/race/modes/StandAloneRace.h"
#include "game/race/online/OnlineRace.h"
#include "game/race/online/OnlineResult.h"
#include "game/race/online/TimeAttack.h"
#include "game/vehicle/RaceField.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
class YxVehicleRemoteController;

class YxGameMaster : public RaceField
{
    COMPONENT(YxGameMaster, RaceField)

public:
    // Called once, at the end of the scene's first frame. StartGame puts the cars on the grid and
    // starts the film.
    void LoadIngameUI();
    void StartGame();

    void NextState();    // enters the state set with SetNextState
    void SetNextState(GameState next) { m_eState = next; }
    // Call this at the end of a state's routine. Enters `next`, unless another state was set in the
    // meantime.
    void Leave(GameState state, GameState next);

    // --- mode. League, daily and grand prix modes use the routines of their basic mode ---
    // The mode's part in the name of a state's routine, such as "ITEM" in ON_GAME_ITEM_STATE. Empty
    // if there is no mode.
    std::string_view ModePostfix() const;
    bool IsTimeAttack() const { return IsGameMode(eGameMode::TIMEATTACK); }
    bool IsFreeForAll() const { return !IsTeamMode() && !IsTimeAttack(); }

    // --- cars ---
    std::vector<YxVehicleRemoteController*> Cars() const;    // the cars that still exist
    // True if at least two cars belong to people. Then a computer driver can't win for a team,
    // because it finishes at a different time on each device.
    bool HasHumanRivals() const;
    void AllEnablePhysics(bool enable);
    // StartState and WaitState hold all cars in place during the start film and the wait for other
    // players. OnGameState and AllPlayerStart release them.
    void StartState();
    void WaitState();
    void OnGameState() { AllEnablePhysics(true); }
    void AllPlayerStart();
    // Apply the team colour in team races: to all cars, or to the car in `slot`.
    void ApplyTeamColor() const;
    void ApplyTeamColor(int slot) const;
    void PressAccelerator(bool isDown);

    bool hasGhostPlayer() const { return bool(m_GhostPlayer); }
    YxVehicleBase* GetGhostVehicle() const;

    double GetPausedTime() const override { return m_Pause.PausedTime(); }

    void GoalCeremony(YxVehicleBase& car) override { m_Goal.GoalCeremony(car); }

    void DetermineItem() override;
    void DetermineItemAI(YxVehicleBase& car) override;

    // Notifies the observers of the local car, if there is one.
    void NotifyLocal(YxVehicleEvent::Type type, std::initializer_list<engine::Value> values = {});

    // Pauses the race if the app is in the background, unless players race each other online.
    void PauseIfInBackground();

    static void RecordStartLog();      // stores the current time in YxRealTime
    static bool PuzzlePrefsCheck();    // true if no puzzle piece has been collected yet

    StartGrid m_Grid{*this};
    StartSequence m_StartSequence{*this};
    RaceProgress m_Progress{*this};
    Ranking m_Ranking{*this};
    RaceGoal m_Goal{*this};
    RaceEnd m_End{*this};
    RacePause m_Pause{*this};
    RaceItems m_Items{*this};
    OnlineRace m_Online{*this};
    OnlineResult m_Result{*this};
    TimeAttack m_TimeAttack{*this};
    ItemRace m_ItemRace{*this};
    StandAloneRace m_StandAloneRace{*this};

    engine::Handle<engine::SceneObject> m_PlayerRoot;      // parent of all cars
    engine::Handle<engine::SceneObject> m_InstanceRoot;    // parent of camera, sound and items
    engine::Handle<engine::SceneObject> m_GhostPlayer;     // a car that replays a recorded run
    bool m_IsShown = true;    // false: simulated without graphics and sound

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override;
    void Frame(float seconds) override;
    void PhysicsStep(float seconds) override { m_Online.FixedUpdate_State(); }
    void OnDestroy() override;
    void OnApplicationPause(bool paused) override;

private:
    friend class RacePause;
    friend class Ranking;

    engine::RoutineHandle StartStateRoutine();
    void InstantiateActor();
    void Start_TUTORIAL();
    void InstantiatePlayers();
    void PlayIngameBgm();

    engine::RoutineHandle m_RoutineCurrentState;
    int m_EnteredStateCount = 0;
    std::shared_ptr<engine::Template> m_PrefabRaceCamera;
    // May be null, because tracks have their own lights.
    std::shared_ptr<engine::Template> m_PrefabActorLight;
};
}    // namespace game
