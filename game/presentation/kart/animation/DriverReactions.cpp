// How the driver reacts to events of the car.
#include "engine/math/Random.h"
#include "game/context/YxGameGlobals.h"
#include "game/presentation/kart/EventLooks.h"
#include "game/presentation/kart/animation/YxCharacterAnimation.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
// Drops events of other cars, and all events once m_IgnoreEvent is set by ReachGoal or
// AwardAnimation. The vehicle is tested first because the comparison dereferences it.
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
    // The meaning of this number depends on the type: a boost level, a kind of collision, a race
    // result or a game state.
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
        // A failure must not cut off a success gesture that is still playing.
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
        SetNextState(StateAnim::ONCE, GetAnimation(PickVariant(DRIVING_RANDOM1)));
        break;
    default:
        // Events without a condition of their own take their state, clip and force flag from the
        // looks table, so a plain reaction needs an entry there and no new case. An event without
        // a driver entry leaves the driver as he is.
        if (const EventLook* const look = LookOf(notification.m_Type); look && look->driver)
            SetNextState(look->driver->state, GetAnimation(look->driver->id), look->driver->force);
        break;
    }
}

void YxCharacterAnimation::ProcessVehicleEventCollide(CollisionEvent kind)
{
    if (const CollisionLook* const look = LookOf(kind); look && look->driver != AnimationID::NONE)
        SetNextState(StateAnim::ONCE, GetAnimation(look->driver));
}

void YxCharacterAnimation::ReactToBoost(int level, int kind)
{
    // The event carries the level first and the kind second, while LookOf takes them the other way
    // round.
    const BoostLook* const look = LookOf(static_cast<BOOST>(kind), level);
    if (look && look->driver != AnimationID::NONE)
        SetNextState(StateAnim::LOOP, GetAnimation(look->driver));
}

// The driver looks over the shoulder at an approaching item.
engine::Routine YxCharacterAnimation::ApproachItem()
{
    // A repeated event would otherwise start a second routine, whose later end would force the
    // driver back to driving again.
    if (IsPlaying(AnimationID::ITEM_APPROACH))
        co_return;
    SetNextState(StateAnim::LOOP, GetAnimation(AnimationID::ITEM_APPROACH));
    co_await engine::Seconds(1);
    // DRIVING_NORMAL has priority 0 and ITEM_APPROACH has 3, so the return to driving is forced.
    SetNextState(StateAnim::DRIVING, GetAnimation(AnimationID::DRIVING_NORMAL), true);
}

// --- after the race ---

// Keeps listening, but ignores events: unsubscribing here would make the next listener miss the
// GOAL event.
void YxCharacterAnimation::ReachGoal(int result)
{
    m_IgnoreEvent = true;
    // A result of 0 or less counts as a defeat. GOAL_DEFEAT loops by itself, while GOAL_1ST plays
    // once and needs Goal1st to follow it with the GOAL_WIN loop.
    const bool hasWon = result >= 1;
    PlayEnd(hasWon ? AnimationID::GOAL_1ST : AnimationID::GOAL_DEFEAT);
    if (hasWon)
        Start(&YxCharacterAnimation::Goal1st);
}

engine::Routine YxCharacterAnimation::Goal1st()
{
    co_await engine::Seconds(GetAnimationLength(AnimationID::GOAL_1ST));
    // GetAnimation can return null, so this relies on GOAL_WIN keeping its row in DriverClips.
    StartClip(*GetAnimation(AnimationID::GOAL_WIN), true);
}

// Leaves the driving state first, because that state would replace each award clip in its first
// frame.
void YxCharacterAnimation::AwardAnimation(AnimationID id)
{
    using enum AnimationID;
    m_IgnoreEvent = true;
    // A routine left over from the race, such as Goal1st, would otherwise start its clip in the
    // middle of the awards.
    StopAllRoutines();
    // Only the first id of each place starts the award loop. Any other id goes through NONE, which
    // changes to DRIVING at once.
    if (id != AWARD_1ST1 && id != AWARD_2ND1 && id != AWARD_3RD1)
        return ChangeState(StateAnim::NONE, nullptr);
    ChangeState(StateAnim::END, nullptr);
    Run(Award(id));
}

// Alternates award clips with pauses of normal driving and never ends by itself; StopAllRoutines
// ends it.
engine::Routine YxCharacterAnimation::Award(AnimationID first)
{
    static engine::Random s_PauseRandom;
    for (;;)
    {
        // Picks anew in each round, always from `first`, so the choice stays within the same
        // place.
        const AnimationID id = PickVariant(first);
        PlayCheck(id);
        co_await engine::Seconds(GetAnimationLength(id));
        PlayCheck(AnimationID::DRIVING_NORMAL);
        // The pause is measured in real time: at 100 seconds, a draw of 2.5 lets the next clip
        // start once the clock has passed 102.5.
        const float end = YxGameGlobals::GetRealTime() + s_PauseRandom.Range(1.0f, 3.0f);
        co_await engine::Until([end] { return YxGameGlobals::GetRealTime() > end; });
    }
}
}    // namespace game
