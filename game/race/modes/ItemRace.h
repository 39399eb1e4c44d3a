// The item race without teams, which no menu offers. CAREER and some other modes also use it.
#pragma once

#include "engine/routine/Routine.h"
#include "game/race/RaceTopic.h"

namespace game
{
class ItemRace : public RaceTopic
{
    GROUP(ItemRace)

public:
    using RaceTopic::RaceTopic;

    engine::Routine CAMERA_TIME_ITEM_STATE();
    engine::Routine WAITING_ITEM_STATE();
    engine::Routine START_COUNT_ITEM_STATE();
    engine::Routine ON_GAME_ITEM_STATE();
    engine::Routine GOAL_IN_ITEM_STATE();
    engine::Routine ENDING_ITEM_STATE();

    // --- another way to count laps. Unused ---
    void UpdateLocalLapCount_ITEM();
    void UpdateAICheckGoal_ITEM();    // records rivals who have finished
};
}    // namespace game
