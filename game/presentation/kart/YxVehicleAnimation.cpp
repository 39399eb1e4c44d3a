#include "game/presentation/kart/YxVehicleAnimation.h"

#include "game/core/YxEventManager.h"
#include "game/presentation/kart/VehicleClips.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxVehicleAnimation)

static constexpr float BlendTime = 0.1f;    // seconds

void YxVehicleAnimation::OnCreate()
{
    m_ScriptVehicle = Get<YxVehicleBase>();
    m_Animation = Get<engine::ClipPlayer>();
    YxEventManager::Init().AddListenerVehicle(Object(), *this, &YxVehicleAnimation::OnVehicleNoti);
}

void YxVehicleAnimation::Frame(float seconds)
{
    if (m_Animation && m_ScriptVehicle)
        m_Animation->CrossFade(
            m_ScriptVehicle->m_Drift.m_OnDriftState ? "DriftNormal" : "DrivingNormal", BlendTime);
}

void YxVehicleAnimation::OnVehicleNoti(const YxVehicleNotify& notification)
{
    if (!m_Animation || !m_ScriptVehicle)
        return;
    const char* clip = nullptr;
    const auto& boosts = m_ScriptVehicle->m_Boosts.m_boost_type_list;
    if (notification.m_Type == YxVehicleEvent::Type::BOOST_ON && !boosts.empty())
        clip = ClipOfBoost(boosts.back());
    else if (notification.m_Type == YxVehicleEvent::Type::COLLIDE)
        clip = ClipOfCollision(static_cast<CollisionEvent>(notification.m_Event.GetIntValue(0)));
    if (clip)
        m_Animation->StartNow(clip, BlendTime);
}
}    // namespace game
