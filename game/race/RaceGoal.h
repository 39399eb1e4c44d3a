// Coming home: the local car's ceremony, and the count after which the others are out.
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

    void TakePlace(YxVehicleBase& car, float seconds);    // the next one, and the time
    void ComeHome(YxVehicleBase& car);
    void ComeHomeLocal(YxVehicleBase& car);    // and ends the player's race
    // Of a car that is driven here. Offline the count begins; online the server hears of it.
    void ReportGoal(const YxVehicleBase& car);
    // Anew: in a close race cars may have come home elsewhere in another order than here.
    void RankByRecord();

    void EndLocalRace();    // the car stops, and the displays with it

    // The car's pose for its place; a voice for the local player.
    void GoalCeremony(YxVehicleBase& car);
    void PlayGoalAnimationLocal();    // the pose again, without a voice

    // The seconds of the count, which are also the patience with a silent server.
    static constexpr int m_ConstRetireCount = 10;
    void StartRetireCount();    // once a race, with the first who comes home
    engine::Routine CoroutineRetireCount();
    void EndRace();    // without waiting for anybody

    // The local car isn't home.
    bool GetRetired() const { return m_IsRetired; }
    void SetRetired(bool isRetired) { m_IsRetired = isRetired; }

    void SetEndVehicle();    // all other cars roll out

private:
    void TellGoal(YxVehicleBase& car);

    bool m_IsRetired = true;
    bool m_IsGoalDone = false;    // the retire count has begun
    int m_OfflineRank = 1;        // of the next who comes home
};
}    // namespace game
