#include "game/presentation/kart/YxCharacterAnimation.h"

#include "game/core/YxEventManager.h"
#include "game/presentation/kart/VehicleClips.h"
#include "game/presentation/kart/WheelGraphics.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxCharacterAnimation)

static constexpr float BlendTime = 0.2f;    // seconds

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
    m_OnceLeft -= seconds;
    if (m_OnceLeft <= 0)
        m_Animation->CrossFade(m_AfterGoal ? m_AfterGoal : ClipOfDriving(*m_ScriptVehicle),
                               BlendTime);
}

void YxCharacterAnimation::PlayOnce(const char* clip)
{
    if (!clip || !m_Animation)
        return;
    m_Animation->StartNow(clip, BlendTime);
    m_OnceLeft = m_Animation->Length(clip) - BlendTime;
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
        PlayOnce("ReadyStart");
        break;
    case YxVehicleEvent::Type::GOAL:
        m_AfterGoal = value < 1 ? "GoalDefeat" : "GoalWin";
        break;
    default:
        break;
    }
}
}    // namespace game
