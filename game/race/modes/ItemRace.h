// The race with items and without teams, which no menu offers. Whatever mode has no race of its own
// runs as this one, too.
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

    // --- another way to count, with a look at each call. No race calls them ---
    void UpdateLocalLapCount_ITEM();
    void UpdateAICheckGoal_ITEM();    // of all rivals
};
}    // namespace game
