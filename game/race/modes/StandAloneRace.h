// An old solo race against computer drivers, which no menu offers. It has no retire countdown, and
// the player gets the start boost without pressing a button.
#pragma once

#include "engine/routine/Routine.h"
#include "game/race/RaceTopic.h"

namespace game
{
class YxVehicleBase;
class YxVehicleRemoteController;

class StandAloneRace : public RaceTopic
{
    GROUP(StandAloneRace)

public:
    using RaceTopic::RaceTopic;

    engine::Routine CAMERA_TIME_STANDALONE_STATE();
    engine::Routine WAITING_STANDALONE_STATE();
    engine::Routine START_COUNT_STANDALONE_STATE();
    engine::Routine ON_GAME_STANDALONE_STATE();
    engine::Routine GOAL_IN_STANDALONE_STATE();
    engine::Routine ENDING_STANDALONE_STATE();
    engine::Routine RECORD_TIME_STANDALONE_STATE();

private:
    void UpdateRace(float seconds);
    void UpdateLocalLapCount(YxVehicleBase& car);
    void UpdateAICheckGoal(YxVehicleRemoteController& car);
};
}    // namespace game
