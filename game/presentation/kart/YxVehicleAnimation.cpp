/*
 * Drives the clips of the car's body: Frame asks for the drift or the driving clip, and
 * notifications start boosts, collisions and item hits. Boosts and collisions play no matter who
 * simulates the car, while item reactions need local simulation and a car that hasn't reached the
 * goal. OnCreate fetches the handles, which may be empty, so Frame and OnVehicleNoti check them.
 */
#include "game/presentation/kart/YxVehicleAnimation.h"

#include "game/core/YxEventManager.h"
#include "game/presentation/kart/VehicleClips.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxVehicleAnimation)

static constexpr float BodyBlendTime = 0.1f;    // seconds

void YxVehicleAnimation::OnCreate()
{
    m_ScriptVehicle = Get<YxVehicleBase>();
    m_Animation = Get<engine::ClipPlayer>();
    YxEventManager::Init().AddListenerVehicle(Object(), *this, &YxVehicleAnimation::OnVehicleNoti);
}

void YxVehicleAnimation::Frame(float seconds)
{
    if (m_Animation && m_ScriptVehicle)
        m_Animation->CrossFade(m_ScriptVehicle->m_Drift.m_OnDriftState ? "DriftNormal"
                                                                       : "DrivingNormal",
                               BodyBlendTime);
}

void YxVehicleAnimation::OnVehicleNoti(const YxVehicleNotify& notification)
{
    if (!m_Animation || !m_ScriptVehicle)
        return;
    // Stays null if neither case finds a clip; the event may then go on to ReactToItem.
    const char* clip = nullptr;
    const auto& boosts = m_ScriptVehicle->m_Boosts.m_boost_type_list;
    if (notification.m_Type == YxVehicleEvent::Type::BOOST_ON && !boosts.empty())
        clip = ClipOfBoost(boosts.back());
    else if (notification.m_Type == YxVehicleEvent::Type::COLLIDE)
        clip = ClipOfCollision(static_cast<CollisionEvent>(notification.m_Event.GetIntValue(0)));
    if (clip)
        m_Animation->StartNow(clip, BodyBlendTime);
    else if (m_ScriptVehicle->IsLocalSimulate() && !m_ScriptVehicle->IsGoal())
        ReactToItem(notification.m_Type, notification.m_Event);
}

// Relies on OnVehicleNoti to have checked m_Animation. For missile hits, float value 1 of the
// event is the duration in seconds.
void YxVehicleAnimation::ReactToItem(YxVehicleEvent::Type type, const YxVehicleEvent& event)
{
    using enum YxVehicleEvent::Type;
    switch (type)
    {
    case ITEM_ANI_MISSILE_HIT1:
        return PlayTimedHit("MissileHit1", event.GetFloatValue(1));
    case ITEM_ANI_MISSILE_HIT2:
        return PlayTimedHit("MissileHit2", event.GetFloatValue(1));
    case ITEM_ANI_BANANA_HIT1:
    case ITEM_ANI_BANANA_HIT2:
        return m_Animation->StartNow("BananaCollide1", BodyBlendTime);
    case ITEM_NITRO_START:
        return m_Animation->StartNow("Boost1", BodyBlendTime);
    case ITEM_NITRO_START_UPGRADE:
        return m_Animation->StartNow("Boost2", BodyBlendTime);
    case ITEM_HAMMER_UPGRADE_CANCEL:
    case ITEM_CANCEL:
        return m_Animation->Play("DrivingNormal");
    default:
        return;
    }
}

// A short hit makes the clip as short, and it keeps that speed.
void YxVehicleAnimation::PlayTimedHit(const char* clip, float seconds)
{
    // A clip of 1.5 s and a hit of 0.5 s give speed 3. The lower limit prevents a division by
    // zero, and a hit longer than 1 s leaves the clip's speed as it is.
    if (seconds > 0 && seconds <= 1)
        m_Animation->SetSpeed(clip, m_Animation->Length(clip) / seconds);
    m_Animation->StartNow(clip, BodyBlendTime);
}
}    // namespace game
