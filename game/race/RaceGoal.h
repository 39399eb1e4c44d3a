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

    void ComeHome(YxVehicleBase& car);    // gives the car its rank and its time

    // The car's pose for its rank; a voice for the local player.
    void GoalCeremony(bool isWinner, int rank, YxVehicleBase* car);
    void PlayGoalAnimationLocal();    // the pose again, without a voice

    void StartRetireCount();    // once a race, with the first who comes home
    engine::Routine CoroutineRetireCount();

    bool m_IsRetired = true;    // the local car isn't home
    bool m_IsGoalDone = false;
    int m_OfflineRank = 1;    // of the next who comes home

private:
    void TellGoal(bool isWinner, int rank, YxVehicleBase& car);
};
}    // namespace game
