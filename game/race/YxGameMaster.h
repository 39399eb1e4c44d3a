// Runs one race, from the start film to the ranking. The race scene makes it from the template
// "@GM"; it ends with the scene.
//
// Each state has a routine. It ends by writing the next state and calling NextState; others who end
// a state (the lap count, the retire count) only write the new one, and the routine sees it in the
// next frame. Online it is the server that ends the wait for the others, and the countdown.
//
// The routines are those of the races that the menus offer. Each other mode has its own, in modes/.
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
    // Once, at the end of the scene's first frame: the HUD, then the cars on the grid and the film.
    void LoadIngameUI();
    void StartGame();

    void NextState();    // enters the state that was written
    void SetNextState(GameState next) { m_eState = next; }
    // How a state's routine ends: on to the next state, unless somebody has written another.
    void Leave(GameState state, GameState next);

    // --- mode. Those of leagues, days and prizes race like the plain mode that they vary ---
    // As in the names of its routines: "ITEM". Empty without a mode.
    std::string_view ModePostfix() const;
    bool IsTimeAttack() const { return IsGameMode(eGameMode::TIMEATTACK); }
    bool IsFreeForAll() const { return !IsTeamMode() && !IsTimeAttack(); }

    // --- cars ---
    std::vector<YxVehicleRemoteController*> Cars() const;    // that are still there
    // Others have started, too. Then a computer driver, who comes home at another time on each
    // device, wins for no team.
    bool IsAmongPeople() const;
    void AllEnablePhysics(bool enable);
    // All cars as the grid, the wait for the others and the race want them.
    void StartState();
    void WaitState();
    void OnGameState() { AllEnablePhysics(true); }
    void AllPlayerStart();
    // Only in a team race: all cars, or the one of a slot.
    void ApplyTeamColor() const;
    void ApplyTeamColor(int slot) const;
    void PressAccelerator(bool isDown);    // of the local car

    bool hasGhostPlayer() const { return bool(m_GhostPlayer); }
    YxVehicleBase* GetGhostVehicle() const;

    double GetPausedTime() const override { return m_Pause.PausedTime(); }

    void GoalCeremony(YxVehicleBase& car) override { m_Goal.GoalCeremony(car); }

    void DetermineItem() override;
    void DetermineItemAI(YxVehicleBase& car) override;

    // Tells whoever watches the local car, if there is one.
    void TellLocal(YxVehicleEvent::Type type, std::initializer_list<engine::Value> values = {});

    void PauseIfPlayerIsAway();    // in the background, and drives alone

    static void RecordStartLog();      // notes the time of day, for the log of the start
    static bool PuzzlePrefsCheck();    // the player has picked up no piece of a puzzle yet

    StartGrid m_Grid{*this};
    StartSequence m_Begin{*this};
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

    engine::Handle<engine::SceneObject> m_PlayerRoot;      // of all cars
    engine::Handle<engine::SceneObject> m_InstanceRoot;    // of camera, sound and items
    engine::Handle<engine::SceneObject> m_GhostPlayer;     // a car that plays a recorded run
    bool m_IsShown = true;    // and heard; otherwise the race is only worked out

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
    int m_StatesEntered = 0;
    std::shared_ptr<engine::Template> m_PrefabRaceCamera;
    std::shared_ptr<engine::Template> m_PrefabActorLight;    // may be none: the track has its own
};
}    // namespace game
