/*
 * Chooses the driver's clips from two sources: Frame follows the car's driving state, and
 * notifications put single clips over it. SetNextState decides whether a new clip may take over,
 * and sets m_Priority and m_StateLeft. While m_StateLeft runs, Frame leaves the clip alone; then
 * it clears the priority and returns to the clip of driving, or of the goal. Initialize must come
 * first, as it supplies the car and the clip player.
 */
#include "game/presentation/kart/YxCharacterAnimation.h"

#include "game/core/YxEventManager.h"
#include "game/presentation/kart/VehicleClips.h"
#include "game/presentation/kart/WheelGraphics.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxCharacterAnimation, ApproachItem)

static constexpr float BlendTime = 0.2f;    // seconds

// The order of the checks ranks the states: a drift hides a boost, a boost hides flight, and
// corners count last. A steer of exactly 0.3 still gives DrivingNormal.
static const char* ClipOfDriving(const YxVehicleBase& car)
{
    constexpr float Cornering = 0.3f;    // of the full steer
    const float steer = car.m_Drive.m_CurrentSteer;
    const auto& boosts = car.m_Boosts.m_boost_type_list;
    if (car.m_Drift.m_OnDriftState)
        return WheelGraphics::SideOfDrift(car) < 0 ? "DriftL" : "DriftR";
    if (!boosts.empty())
        return ClipOfBoost(boosts.back());
    if (car.m_Ground.m_IsGroundToFly)
        return "Boost1";
    return steer < -Cornering ? "CorneringL" : steer > Cornering ? "CorneringR" : "DrivingNormal";
}

void YxCharacterAnimation::Initialize(YxVehicleBase& car)
{
    m_ScriptVehicle = car;
    m_Animation = Get<engine::ClipPlayer>();
    YxEventManager::Init().AddListenerVehicle(car.Object(), *this,
                                              &YxCharacterAnimation::OnVehicleNoti);
}

void YxCharacterAnimation::Frame(float seconds)
{
    if (!m_ScriptVehicle || !m_Animation)
        return;
    m_StateLeft -= seconds;
    if (m_StateLeft > 0)
        return;
    m_Priority = 0;
    m_Animation->CrossFade(m_AfterGoal ? m_AfterGoal : ClipOfDriving(*m_ScriptVehicle), BlendTime);
}

void YxCharacterAnimation::SetNextState(StateAnim state, const Record& record)
{
    constexpr float LoopTime = 2;    // seconds
    // Equal priority replaces the running clip: a throw at 2 cuts off a collision at 2, but not
    // ReadyStart at 3.
    if (!m_Animation || (record.clip && record.priority < m_Priority && m_Animation->IsPlaying()))
        return;
    m_Priority = record.priority;
    // States other than ONCE and LOOP leave this at 0, so the next Frame returns to driving.
    m_StateLeft = 0;
    if (state == StateAnim::ONCE)
    {
        m_Animation->StartNow(record.clip, record.blendTime);
        // Stops short by Frame's blend time, so that the clip still moves while it fades out: a
        // clip of 1 s holds for 0.8 s.
        m_StateLeft = m_Animation->Length(record.clip) - BlendTime;
    }
    else if (state == StateAnim::LOOP)
    {
        m_Animation->CrossFade(record.clip, record.blendTime);
        m_StateLeft = LoopTime;
    }
}

void YxCharacterAnimation::PlayOnce(const char* clip)
{
    if (clip)
        SetNextState(StateAnim::ONCE, {clip, 2});
}

void YxCharacterAnimation::OnVehicleNoti(const YxVehicleNotify& notification)
{
    const int value = notification.m_Event.GetIntValue(0);
    switch (notification.m_Type)
    {
    case YxVehicleEvent::Type::COLLIDE:
        PlayOnce(ClipOfCollision(static_cast<CollisionEvent>(value)));
        break;
    case YxVehicleEvent::Type::START_READY_ACTION:
        SetNextState(StateAnim::ONCE, {"ReadyStart", 3});
        break;
    case YxVehicleEvent::Type::GOAL:
        // Only noted here; Frame plays it once the current clip's time is up. From now on item
        // events are ignored, while collisions still play.
        m_AfterGoal = value < 1 ? "GoalDefeat" : "GoalWin";
        break;
    default:
        if (m_Animation && !m_AfterGoal)
            ReactToItem(notification.m_Type);
        break;
    }
}

void YxCharacterAnimation::ReactToItem(YxVehicleEvent::Type type)
{
    using enum YxVehicleEvent::Type;
    switch (type)
    {
    case ITEM_ANI_THROW_FORWARD1:
        return PlayOnce("ThrowF1");
    case ITEM_ANI_THROW_BACKWARD1:
        return PlayOnce("ThrowB1");
    case ITEM_ANI_RESULT_SUCCESS1:
    case ITEM_ANI_RESULT_GUARD_SUCCESS:
        return PlayOnce("ItemSuccess1");
    case ITEM_ANI_RESULT_FAIL1:
        // Both clips have priority 2, so without this check a failure would cut off the success.
        if (!m_Animation->IsPlaying("ItemSuccess1"))
            PlayOnce("ItemFail1");
        return;
    case ITEM_ANI_MISSILE_HIT1:
    case ITEM_ANI_MISSILE_HIT2:
        return SetNextState(StateAnim::MISSILE_HIT, {});
    case ITEM_ANI_BANANA_HIT1:
    case ITEM_ANI_BANANA_HIT2:
        return PlayOnce("Collide4");
    case ITEM_ANI_APPROACH:
        Start(&YxCharacterAnimation::ApproachItem);
        return;
    case ITEM_HAMMER_UPGRADE_CANCEL:
    case ITEM_CANCEL:
        return BackToDriving();
    default:
        return;
    }
}

// He looks over his shoulder.
engine::Routine YxCharacterAnimation::ApproachItem()
{
    constexpr Record LookingBack{"ItemApproach1", 3, 0.35f};
    // A repeated event must not start the loop and its time anew.
    if (m_Animation->IsPlaying(LookingBack.clip))
        co_return;
    SetNextState(StateAnim::LOOP, LookingBack);
    co_await engine::Seconds(1);
    BackToDriving();
}
}    // namespace game
