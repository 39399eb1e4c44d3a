// What a driver can do, and the clip that shows it.
#pragma once

#include <cstdint>
#include <span>

namespace game
{
enum class StateAnim
{
    NONE,    // changes to DRIVING at once
    ONCE,
    LOOP,    // plays a loop, for a time that depends on the clip
    DRIVING,
    RANDOM,    // one of the two idle gestures
    HAMMER_HIT,
    // Returns to DRIVING without a driver clip, because the kart's clip shows the hit.
    MISSILE_HIT,
    // These two don't start a clip.
    TIME_BASED,
    END
};

// These numbers are sent to other devices.
enum class AnimationID : int32_t
{
    NONE,
    READY_TO_START,
    START_BOOSTER,
    BREAK,
    DRIVING_NORMAL,
    DRIVING_RANDOM1,
    DRIVING_RANDOM2,
    DRIVING_BACKWARD,
    DRIVING_BACKWARD_R,
    DRIVING_BACKWARD_L,
    CORNERING_R,
    CORNERING_L,
    DRIFT_R,
    DRIFT_L,
    GOAL_1ST,
    GOAL_WIN,
    GOAL_DEFEAT,
    BOOST_OFF,
    BOOST_INSTANT_1L,
    BOOST_INSTANT_2L,
    BOOST_INSTANT_3L,
    BOOST_1L,
    BOOST_2L,
    BOOST_3L,
    BOOST_ZONE,
    FLYING,
    GLIDING1,
    GLIDING2,
    GLIDING3,
    COLLIDE_FENCE_1B,
    COLLIDE_FENCE_1L,
    COLLIDE_FENCE_1R,
    COLLIDE_FENCE_3L1,
    COLLIDE_FENCE_3R1,
    COLLIDE_FENCE_3L2,
    COLLIDE_FENCE_3R2,
    COLLIDE_FENCE_4,
    COLLIDE_DROP1,
    COLLIDE_OBJECT_1B,
    COLLIDE_OBJECT_1L,
    COLLIDE_OBJECT_1R,
    COLLIDE_RESET_L,
    COLLIDE_RESET_R,
    COLLIDE_RESET_ESCAPE,
    COLLIDE_VEHICLE_1B,
    COLLIDE_VEHICLE_1L,
    COLLIDE_VEHICLE_1R,
    ITEM_THROW_F1,
    ITEM_THROW_B1,
    ITEM_SUCCESS1,
    ITEM_FAIL1,
    ITEM_ICE_FREEZE,
    ITEM_ICE_SHIVER,
    ITEM_MONEYBOMB_HITTED,
    ITEM_MISSILE_HIT,
    ITEM_HAMMER_HIT1,
    ITEM_HAMMER_HIT2,
    ITEM_HAMMER_HIT3,
    ITEM_ELECTRIC_SHOCK,
    ITEM_TURTLE_DRIVING,
    ITEM_APPROACH,
    ITEM_TIMEBOMB_APPROACH,
    ITEM_TIMEBOMB_ATTACHED,
    AWARD_1ST1,
    AWARD_1ST2,
    AWARD_1ST3,
    AWARD_2ND1,
    AWARD_2ND2,
    AWARD_2ND3,
    AWARD_3RD1,
    AWARD_3RD2,
    AWARD_3RD3,
    ITEM_GLUEHIT,
    ITEM_SON_CLOUD_START,
    ITEM_SON_CLOUD_IDLE,
    ITEM_SON_CLOUD_END,
    ITEM_PIG_SHIELD,
    ITEM_SKULL_BOMB,
    ITEM_SPIKE_MISSILE,
    ITEM_LUBU_RUSH_START,
    ITEM_LUBU_RUSH_IDLE,
    ITEM_LUBU_RUSH_END
};

struct YxAni
{
    enum Mode
    {
        Once,
        Loop
    };

    AnimationID m_ID;
    const char* m_Target;    // name of the clip
    Mode m_Mode;
    int m_Priority;              // 0 to 5; see YxCharacterAnimation::SetNextState
    float m_BlendTime = 0.2f;    // seconds
};

std::span<const YxAni> DriverClips();
const YxAni* GetAnimation(AnimationID id);    // null for ids without a clip
}    // namespace game
