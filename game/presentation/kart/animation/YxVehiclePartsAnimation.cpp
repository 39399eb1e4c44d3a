/*
 * Moves a part between a resting and an active clip, with a transition clip in each direction.
 * OnStart begins with the resting clip and subscribes to the car above this object; OnVehicleNoti
 * then looks up each event in the two condition lists and runs Change. A new matching event stops
 * a change that is still under way.
 */
#include "game/presentation/kart/animation/YxVehiclePartsAnimation.h"

#include "game/core/YxEventManager.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxVehiclePartsAnimation, m_AnimNameIdle, m_AnimNameStart, m_AnimNameActive, m_AnimNameEnd,
         m_ListConditionStart, m_ListConditionEnd)

void YxVehiclePartsAnimation::OnStart()
{
    m_Animation = Get<engine::ClipPlayer>();
    m_VehicleBase = Object().GetAtOrAbove<YxVehicleBase>();
    if (!m_Animation)
        return;
    m_Animation->Play(m_AnimNameIdle);
    if (m_VehicleBase)
        YxEventManager::Init().AddListenerVehicle(m_VehicleBase->Object(), *this,
                                                  &YxVehiclePartsAnimation::OnVehicleNoti);
}

void YxVehiclePartsAnimation::CrossFade(std::string_view clip, float seconds)
{
    if (m_Animation && m_Animation->Has(clip) && !m_Animation->IsPlaying(clip))
        m_Animation->CrossFade(clip, seconds);
}

void YxVehiclePartsAnimation::OnVehicleNoti(const YxVehicleNotify& notification)
{
    const bool starts = std::ranges::count(m_ListConditionStart, notification.m_Type) > 0;
    const bool ends = std::ranges::count(m_ListConditionEnd, notification.m_Type) > 0;
    if (!(starts || ends) || !m_Animation || !Object().IsActiveInTree())
        return;
    m_ChangeRoutine.Stop();
    // An event type in both lists counts as an end.
    m_ChangeRoutine = Run(ends ? Change(m_AnimNameEnd, m_AnimNameIdle)
                               : Change(m_AnimNameStart, m_AnimNameActive));
}

// The names are taken by value so that they survive the wait. A transition of 0.8 seconds is
// followed by the final clip after 0.7, so the blend covers its last 0.1 seconds.
engine::Routine YxVehiclePartsAnimation::Change(std::string transition, std::string finalClip)
{
    constexpr float m_ConstDefaultFadeTime = 0.1f;
    CrossFade(transition, m_ConstDefaultFadeTime);
    const float seconds = m_Animation->Length(transition) - m_ConstDefaultFadeTime;
    co_await engine::Seconds(seconds);
    CrossFade(finalClip, m_ConstDefaultFadeTime);
}
}    // namespace game
