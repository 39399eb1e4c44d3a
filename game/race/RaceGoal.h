// The finish: the local car's ceremony, and the countdown after which the remaining drivers retire.
#pragma once

#include "engine/routine/Routine.h"
#include "game/race/RaceTopic.h"

namespace game
{
class YxVehicleBase;

class RaceGoal : public RaceTopic
{
    GROUP(RaceGoal)

public:
    using RaceTopic::RaceTopic;

    engine::Routine GOAL_IN_STATE();

    // Records the car's finishing place and time.
    void RecordFinish(YxVehicleBase& car, float seconds);
    void Finish(YxVehicleBase& car);
    void FinishLocal(YxVehicleBase& car);    // like Finish, but also ends the player's race
    // Called when a car driven on this device finishes. Offline, starts the retire countdown;
    // online, reports the finish to the server.
    void ReportFinish(const YxVehicleBase& car);
    // Ranks the finished cars by time. In a close race they may have finished in a different order
    // on this device.
    void RankByTime();

    void EndLocalRace();    // stops the local car and resets the HUD

    // Shows how the car's driver takes the result, with a voice line for the local player.
    void GoalCeremony(YxVehicleBase& car);
    void PlayGoalAnimationLocal();    // shows the local driver's reaction without a voice line

    // Length of the retire countdown in seconds. ItemRace also waits this long for the server to
    // end the race.
    static constexpr int m_ConstRetireCount = 10;
    void StartRetireCount();    // does nothing in the tutorial, or if called again
    engine::Routine CoroutineRetireCount();
    void EndRace();    // ends the race without waiting for other players

    // True until the local car finishes.
    bool GetRetired() const { return m_IsRetired; }
    void SetRetired(bool isRetired) { m_IsRetired = isRetired; }

    void SetEndVehicle();    // lets the computer drivers' cars coast to a stop

private:
    void NotifyGoal(YxVehicleBase& car);

    bool m_IsRetired = true;
    bool m_IsGoalDone = false;    // the retire countdown has started
    int m_OfflineRank = 1;        // place of the next car to finish
};
}    // namespace game
