/*
 * Holds the one table that gives a driver's animation its clip, play mode, priority and blend
 * time. DriverClips hands out the whole table, and GetAnimation searches it for a single id. Both
 * refer to the same static rows, so nothing is copied and the results stay valid until the program
 * ends.
 */
#include "game/presentation/kart/animation/DriverClips.h"

#include <algorithm>

namespace game
{
std::span<const YxAni> DriverClips()
{
    using enum AnimationID;
    // A row without a fifth value gets the 0.2 seconds of YxAni::m_BlendTime; 0 means no blend.
    // Several ids can name one clip with different settings: "BoostInstant" plays once with
    // priority 3 for START_BOOSTER, but loops with priority 2 for BOOST_INSTANT_1L. Priorities run
    // from 0 for plain driving to 5 for goals and awards, and no row uses 4. Keep each id to one
    // row, because GetAnimation stops at the first match.
    static constexpr YxAni Table[] = {
        {READY_TO_START, "ReadyStart", YxAni::Once, 3},
        {START_BOOSTER, "BoostInstant", YxAni::Once, 3},
        {BREAK, "HitBreak", YxAni::Once, 1},
        {DRIVING_NORMAL, "DrivingNormal", YxAni::Loop, 0},
        {DRIVING_RANDOM1, "DrivingIdle1", YxAni::Once, 0},
        {DRIVING_RANDOM2, "DrivingIdle2", YxAni::Once, 0},
        {DRIVING_BACKWARD, "DriveBackward", YxAni::Loop, 0},
        {DRIVING_BACKWARD_R, "DriveBackwardR", YxAni::Loop, 0},
        {DRIVING_BACKWARD_L, "DriveBackwardL", YxAni::Loop, 0},
        {CORNERING_R, "CorneringR", YxAni::Loop, 1},
        {CORNERING_L, "CorneringL", YxAni::Loop, 1},
        {DRIFT_R, "DriftR", YxAni::Loop, 1},
        {DRIFT_L, "DriftL", YxAni::Loop, 1},
        {GOAL_1ST, "Goal1st", YxAni::Once, 5},
        {GOAL_WIN, "GoalWin", YxAni::Loop, 5},
        {GOAL_DEFEAT, "GoalDefeat", YxAni::Loop, 5},
        {BOOST_INSTANT_1L, "BoostInstant", YxAni::Loop, 2},
        {BOOST_INSTANT_2L, "DriftBoost2", YxAni::Loop, 2},
        {BOOST_INSTANT_3L, "DriftBoost3", YxAni::Loop, 2},
        {BOOST_1L, "Boost1", YxAni::Loop, 2},
        {BOOST_2L, "Boost2", YxAni::Loop, 2},
        {BOOST_3L, "Boost3", YxAni::Loop, 3},
        {BOOST_ZONE, "Boost1", YxAni::Loop, 2},
        {FLYING, "Boost1", YxAni::Loop, 2},
        {GLIDING1, "ItemSuccess1", YxAni::Once, 2},
        {GLIDING2, "Gliding2", YxAni::Once, 2},
        {GLIDING3, "Gliding3", YxAni::Once, 2},
        {COLLIDE_FENCE_1B, "Collide1B", YxAni::Once, 2},
        {COLLIDE_FENCE_1L, "Collide1L", YxAni::Once, 2},
        {COLLIDE_FENCE_1R, "Collide1R", YxAni::Once, 2},
        {COLLIDE_FENCE_3L1, "Collide3", YxAni::Once, 2},
        {COLLIDE_FENCE_3R1, "Collide3", YxAni::Once, 2},
        {COLLIDE_FENCE_4, "Collide4", YxAni::Once, 2},
        {COLLIDE_DROP1, "CollideDrop1", YxAni::Once, 2},
        {COLLIDE_OBJECT_1B, "Collide1B", YxAni::Once, 2},
        {COLLIDE_OBJECT_1L, "Collide1L", YxAni::Once, 2},
        {COLLIDE_OBJECT_1R, "Collide1R", YxAni::Once, 2},
        {COLLIDE_RESET_L, "CollideReset", YxAni::Once, 2},
        {COLLIDE_RESET_R, "CollideReset", YxAni::Once, 2},
        {COLLIDE_RESET_ESCAPE, "CollideDrop1", YxAni::Once, 2},
        {COLLIDE_VEHICLE_1B, "Collide1B", YxAni::Once, 2},
        {COLLIDE_VEHICLE_1L, "Collide1L", YxAni::Once, 2},
        {COLLIDE_VEHICLE_1R, "Collide1R", YxAni::Once, 2},
        {ITEM_THROW_F1, "ThrowF1", YxAni::Once, 2},
        {ITEM_THROW_B1, "ThrowB1", YxAni::Once, 2},
        {ITEM_SUCCESS1, "ItemSuccess1", YxAni::Once, 2},
        {ITEM_FAIL1, "ItemFail1", YxAni::Once, 2},
        {ITEM_ICE_FREEZE, "Freeze1", YxAni::Loop, 3},
        {ITEM_ICE_SHIVER, "Shiver1", YxAni::Once, 3},
        {ITEM_MONEYBOMB_HITTED, "HammerHit1", YxAni::Once, 3, 0},
        {ITEM_HAMMER_HIT1, "HammerHit1", YxAni::Once, 3, 0},
        {ITEM_HAMMER_HIT2, "HammerHit2", YxAni::Once, 3, 0},
        {ITEM_HAMMER_HIT3, "HammerHit3", YxAni::Once, 3, 0},
        {ITEM_ELECTRIC_SHOCK, "ElectricShock1", YxAni::Once, 3},
        {ITEM_TURTLE_DRIVING, "DrivingTurtle1", YxAni::Loop, 3},
        {ITEM_APPROACH, "ItemApproach1", YxAni::Loop, 3, 0.35f},
        {ITEM_TIMEBOMB_APPROACH, "BoomHit1", YxAni::Once, 3},
        {ITEM_TIMEBOMB_ATTACHED, "BoomHit2", YxAni::Loop, 3, 0.35f},
        {AWARD_1ST1, "Award1st1", YxAni::Once, 5, 0},
        {AWARD_1ST2, "Award1st2", YxAni::Once, 5, 0},
        {AWARD_1ST3, "Award1st3", YxAni::Once, 5, 0},
        {AWARD_2ND1, "Award2st1", YxAni::Once, 5, 0},
        {AWARD_2ND2, "Award2st2", YxAni::Once, 5, 0},
        {AWARD_2ND3, "Award2st3", YxAni::Once, 5, 0},
        {AWARD_3RD1, "Award3st1", YxAni::Once, 5, 0},
        {AWARD_3RD2, "Award3st2", YxAni::Once, 5, 0},
        {AWARD_3RD3, "Award3st3", YxAni::Once, 5, 0},
        {ITEM_GLUEHIT, "GlueHit", YxAni::Once, 3, 0},
        {ITEM_SON_CLOUD_START, "CloudStart", YxAni::Once, 5},
        {ITEM_SON_CLOUD_IDLE, "CloudIdle", YxAni::Loop, 5},
        {ITEM_SON_CLOUD_END, "CloudEnd", YxAni::Once, 5},
        {ITEM_PIG_SHIELD, "PigShield", YxAni::Once, 5},
        {ITEM_SKULL_BOMB, "SkullBomb", YxAni::Once, 5},
        {ITEM_SPIKE_MISSILE, "SpikeMissle", YxAni::Once, 5},
        {ITEM_LUBU_RUSH_START, "LubuRush_Start", YxAni::Once, 5},
        {ITEM_LUBU_RUSH_IDLE, "LubuRush_Loop", YxAni::Loop, 5},
        {ITEM_LUBU_RUSH_END, "LubuRush_End", YxAni::Once, 5},
    };
    // The span only points at the rows. It outlives this call because the table is static; an
    // ordinary local array would leave it dangling.
    return Table;
}

// Searches by id instead of using the id as an index, because the rows don't line up with the
// enum: BOOST_INSTANT_1L has the value 18 but is row 16, counted from 0, since NONE and BOOST_OFF
// have no rows. COLLIDE_FENCE_3L2, COLLIDE_FENCE_3R2 and ITEM_MISSILE_HIT have none either, so
// these five ids give null.
const YxAni* GetAnimation(AnimationID id)
{
    const std::span<const YxAni> table = DriverClips();
    const auto found = std::ranges::find(table, id, &YxAni::m_ID);
    // Points to the row itself and not to a copy, so a caller may keep the pointer.
    return found == table.end() ? nullptr : &*found;
}
}    // namespace game
