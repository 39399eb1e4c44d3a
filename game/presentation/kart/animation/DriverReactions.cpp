// What the driver does about the events of his car.
#include "engine/math/Random.h"
#include "game/context/YxGameGlobals.h"
#include "game/presentation/kart/animation/YxCharacterAnimation.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
namespace
{
struct Reaction
{
    YxVehicleEvent::Type event;
    StateAnim state;
    AnimationID id;
    bool force = false;
};

// For the events that always ask for the same.
const Reaction* PlainReactionTo(YxVehicleEvent::Type event)
{
    using Event = YxVehicleEvent::Type;
    using Id = AnimationID;
    using enum StateAnim;
    constexpr bool Forced = true;
    static constexpr Reaction Reactions[] = {
        {Event::BOOST_OFF, DRIVING, Id::DRIVING_NORMAL},
        {Event::JUMP, ONCE, Id::GLIDING1},
        {Event::FLY_OFF, DRIVING, Id::DRIVING_NORMAL},
        {Event::ITEM_ANI_THROW_FORWARD1, ONCE, Id::ITEM_THROW_F1},
        {Event::ITEM_ANI_THROW_BACKWARD1, ONCE, Id::ITEM_THROW_B1},
        {Event::ITEM_ANI_RESULT_SUCCESS1, ONCE, Id::ITEM_SUCCESS1},
        {Event::ITEM_ANI_RESULT_GUARD_SUCCESS, ONCE, Id::ITEM_SUCCESS1},
        {Event::ITEM_ANI_HAMMER_HIT1, HAMMER_HIT, Id::ITEM_HAMMER_HIT1},
        {Event::ITEM_ANI_MISSILE_HIT1, MISSILE_HIT, Id::ITEM_MISSILE_HIT},
        {Event::ITEM_ANI_MISSILE_HIT2, MISSILE_HIT, Id::ITEM_MISSILE_HIT},
        {Event::ITEM_ANI_DRIVE_TURTLE, LOOP, Id::ITEM_TURTLE_DRIVING},
        {Event::ITEM_ANI_DRIVE_TURTLE_END, DRIVING, Id::DRIVING_NORMAL, Forced},
        {Event::ITEM_ANI_ICE_FREEZE, LOOP, Id::ITEM_ICE_FREEZE},
        {Event::ITEM_ANI_BANANA_HIT1, ONCE, Id::COLLIDE_FENCE_4},
        {Event::ITEM_ANI_BANANA_HIT2, ONCE, Id::COLLIDE_FENCE_4},
        {Event::ITEM_ANI_THUNDER_ELECTRIC_SHOCK1, ONCE, Id::ITEM_ELECTRIC_SHOCK},
        {Event::ITEM_ANI_THUNDER_ELECTRIC_SHOCK2, ONCE, Id::ITEM_ELECTRIC_SHOCK},
        {Event::ITEM_ANI_THUNDER_ELECTRIC_SHOCK1_END, DRIVING, Id::DRIVING_NORMAL, Forced},
        {Event::ITEM_ANI_THUNDER_ELECTRIC_SHOCK2_END, DRIVING, Id::DRIVING_NORMAL, Forced},
        {Event::ITEM_MONEYBOMB_HITTED, MISSILE_HIT, Id::ITEM_MONEYBOMB_HITTED},
        {Event::ITEM_HAMMER_UPGRADE_CANCEL, DRIVING, Id::DRIVING_NORMAL},
        {Event::ITEM_CANCEL, DRIVING, Id::DRIVING_NORMAL},
        {Event::VEHICLE_WAITING_EFFECT, DRIVING, Id::DRIVING_NORMAL},
        {Event::ITEM_SON_CLOUD_START, ONCE, Id::ITEM_SON_CLOUD_START},
        {Event::ITEM_SON_CLOUD_IDLE, LOOP, Id::ITEM_SON_CLOUD_IDLE, Forced},
        {Event::ITEM_SON_CLOUD_END, ONCE, Id::ITEM_SON_CLOUD_END},
        {Event::ITEM_PIG_SHIELD, ONCE, Id::ITEM_PIG_SHIELD, Forced},
        {Event::ITEM_SKULL_BOMB, ONCE, Id::ITEM_SKULL_BOMB},
        {Event::ANI_FORCE_DRIVE, DRIVING, Id::DRIVING_NORMAL, Forced},
        {Event::ITEM_SPIKE_MISSILE, ONCE, Id::ITEM_SPIKE_MISSILE},
        {Event::ITEM_LUBU_RUSH_START, ONCE, Id::ITEM_LUBU_RUSH_START},
        {Event::ITEM_LUBU_RUSH_IDLE, LOOP, Id::ITEM_LUBU_RUSH_IDLE, Forced},
        {Event::ITEM_LUBU_RUSH_END, ONCE, Id::ITEM_LUBU_RUSH_END},
        {Event::START_READY_ACTION, ONCE, Id::READY_TO_START, Forced},
    };
    const auto found = std::ranges::find(Reactions, event, &Reaction::event);
    return found == std::end(Reactions) ? nullptr : found;
}
}    // namespace

void YxCharacterAnimation::OnVehicleNoti(const YxVehicleNotify& notification)
{
    if (m_ScriptVehicle && !m_IgnoreEvent &&
        notification.m_VehicleObject == &m_ScriptVehicle->Object())
        ProcessVehicleEvent(notification);
}

void YxCharacterAnimation::ProcessVehicleEvent(const YxVehicleNotify& notification)
{
    using Event = YxVehicleEvent::Type;
    using enum AnimationID;
    const int value = notification.m_Event.GetIntValue(0);
    switch (notification.m_Type)
    {
    case Event::BOOST_ON:
        ReactToBoost(value, notification.m_Event.GetIntValue(1));
        break;
    case Event::FLY_ON:
        if (m_ScriptVehicle->m_Drive->m_OnDriving)
            SetNextState(StateAnim::LOOP, GetAnimation(FLYING));
        break;
    case Event::COLLIDE:
        ProcessVehicleEventCollide(static_cast<CollisionEvent>(value));
        break;
    case Event::GOAL:
        ReachGoal(value);
        break;
    case Event::STATE_ACTIVATED:
        if (value == int(GameState::CAMERA_TIME))
            SetNextState(StateAnim::ONCE, GetAnimation(READY_TO_START), true);
        break;
    case Event::ITEM_ANI_RESULT_FAIL1:
        if (!IsPlaying(ITEM_SUCCESS1))
            SetNextState(StateAnim::ONCE, GetAnimation(ITEM_FAIL1));
        break;
    case Event::ITEM_ANI_ICE_SHIVER:
        Run(SetNextStateDelayed(StateAnim::ONCE, GetAnimation(ITEM_ICE_SHIVER), 1));
        break;
    case Event::ITEM_ANI_APPROACH:
        Start(&YxCharacterAnimation::ApproachItem);
        break;
    case Event::CHARACTER_RANDOM_IDLE_ANI:
        SetNextState(StateAnim::ONCE, GetAnimation(ThisOrNext(DRIVING_RANDOM1)));
        break;
    default:
        if (const Reaction* const reaction = PlainReactionTo(notification.m_Type))
            SetNextState(reaction->state, GetAnimation(reaction->id), reaction->force);
        break;
    }
}

void YxCharacterAnimation::ProcessVehicleEventCollide(CollisionEvent kind)
{
    using enum CollisionEvent;
    using Id = AnimationID;
    constexpr std::pair<CollisionEvent, Id> Blows[] = {
        {C1R_FENCE, Id::COLLIDE_FENCE_1R},     {C1L_FENCE, Id::COLLIDE_FENCE_1L},
        {C3R1_FENCE, Id::COLLIDE_FENCE_3R1},   {C3L1_FENCE, Id::COLLIDE_FENCE_3L1},
        {C4_FENCE, Id::COLLIDE_FENCE_4},       {C_DROP1, Id::COLLIDE_DROP1},
        {C1R_OBJECT, Id::COLLIDE_OBJECT_1R},   {C1L_OBJECT, Id::COLLIDE_OBJECT_1L},
        {C1B_OBJECT, Id::COLLIDE_OBJECT_1B},   {C1R_VEHICLE, Id::COLLIDE_VEHICLE_1R},
        {C1L_VEHICLE, Id::COLLIDE_VEHICLE_1L}, {C1B_VEHICLE, Id::COLLIDE_VEHICLE_1B}};
    for (const auto& [known, id] : Blows)
        if (known == kind)
            SetNextState(StateAnim::ONCE, GetAnimation(id));
}

void YxCharacterAnimation::ReactToBoost(int level, int kind)
{
    const auto loop = [this](AnimationID ofFirstLevel, int step)
    { SetNextState(StateAnim::LOOP, GetAnimation(AnimationID(int(ofFirstLevel) + step))); };
    switch (static_cast<BOOST>(kind))
    {
    case BOOST::ZONE:
    case BOOST::DRIFT:
        SetDriftAnimation(level);
        break;
    case BOOST::INSTANT:
    case BOOST::START:
        if (level >= 0 && level <= 3)
            loop(AnimationID::BOOST_INSTANT_1L, std::max(level, 1) - 1);
        break;
    case BOOST::GAUGE:
        if (level >= 1 && level <= 3)
            loop(AnimationID::BOOST_1L, level - 1);
        break;
    default:
        break;
    }
}

void YxCharacterAnimation::SetDriftAnimation(int level)
{
    using enum AnimationID;
    const AnimationID id = level == 3 ? BOOST_INSTANT_3L : level == 2 ? BOOST_INSTANT_2L : BOOST_1L;
    SetNextState(StateAnim::LOOP, GetAnimation(id));
}

// He looks over his shoulder.
engine::Routine YxCharacterAnimation::ApproachItem()
{
    if (IsPlaying(AnimationID::ITEM_APPROACH))
        co_return;
    SetNextState(StateAnim::LOOP, GetAnimation(AnimationID::ITEM_APPROACH));
    co_await engine::Seconds(1);
    SetNextState(StateAnim::DRIVING, GetAnimation(AnimationID::DRIVING_NORMAL), true);
}

// --- after the race ---

// He stays on the bus: if he left it now, the listener after him would miss the goal.
void YxCharacterAnimation::ReachGoal(int result)
{
    m_IgnoreEvent = true;
    const bool hasWon = result >= 1;
    PlayEnd(hasWon ? AnimationID::GOAL_1ST : AnimationID::GOAL_DEFEAT);
    if (hasWon)
        Start(&YxCharacterAnimation::Goal1st);
}

engine::Routine YxCharacterAnimation::Goal1st()
{
    co_await engine::Seconds(GetAnimationLength(AnimationID::GOAL_1ST));
    StartClip(*GetAnimation(AnimationID::GOAL_WIN), true);
}

// Not while he drives: that would cover each award clip in its first frame.
void YxCharacterAnimation::AwardAnimation(AnimationID id)
{
    using enum AnimationID;
    m_IgnoreEvent = true;
    StopAllRoutines();
    if (id != AWARD_1ST1 && id != AWARD_2ND1 && id != AWARD_3RD1)
        return ChangeState(StateAnim::NONE, nullptr);
    ChangeState(StateAnim::END, nullptr);
    Run(Award(id));
}

engine::Routine YxCharacterAnimation::Award(AnimationID first)
{
    static engine::Random s_Pauses;
    for (;;)
    {
        const AnimationID id = ThisOrNext(first);
        PlayCheck(id);
        co_await engine::Seconds(GetAnimationLength(id));
        PlayCheck(AnimationID::DRIVING_NORMAL);
        const float end = YxGameGlobals::GetRealTime() + s_Pauses.Range(1.0f, 3.0f);
        co_await engine::Until([end] { return YxGameGlobals::GetRealTime() > end; });
    }
}
}    // namespace game
