/*
 * Chooses the clips of a kart's body in one of two modes. On the device that drives the car,
 * OnVehicleNoti turns car events into clips, and Frame keeps an idle clip going underneath. On
 * other devices those paths are closed, and PlayCheck_NET plays the clip whose number arrives.
 * That number is a position in m_ListAnimationName, which OnStart builds, so sender and receiver
 * need the same list. Both modes start their clips through CrossFade, and Frame switches between
 * them when control of the car changes.
 */
#include "game/presentation/kart/animation/YxVehicleAnimation.h"

#include "game/core/YxEventManager.h"
#include "game/presentation/kart/EventLooks.h"
#include "game/presentation/kart/animation/PartEvents.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxVehicleAnimation, ChangeTyres)

using namespace body_clips;

// --- life ---

void YxVehicleAnimation::OnCreate()
{
    m_ScriptVehicle = Get<YxVehicleBase>();
    m_Animation = Get<engine::ClipPlayer>();
}

// Needs to know which device drives the car, which isn't decided yet in OnCreate.
void YxVehicleAnimation::OnStart()
{
    // Without a clip player the list stays empty and no events are subscribed. SetLayers,
    // GetCurrentAnimationID and PlayCheck_NET rely on the empty list, since they use m_Animation
    // without testing it.
    if (!m_Animation)
        return;
    m_ListAnimationName.assign(std::begin(ClipsByNumber), std::end(ClipsByNumber));
    // Gliding clips are appended after the fixed ones, so the fixed clips keep their numbers on
    // every kart. The number of a gliding clip depends on which of these clips the kart has.
    std::ranges::copy_if(Gliding, std::back_inserter(m_ListAnimationName),
                         [this](const BodyClip& clip) { return IsThereClip(clip); });
    SetLayers(m_ScriptVehicle && !m_ScriptVehicle->IsLocalSimulate());
    m_Animation->SetSpeed(m_AnimDriftNormal.name, 5);
    m_Animation->SetSpeed(m_AnimCollideDrop1.name, 2);
    if (m_ScriptVehicle)
        YxEventManager::Init().AddListenerVehicle(Object(), *this,
                                                  &YxVehicleAnimation::OnVehicleNoti);
}

// Received clips share one layer, so that each replaces the one before it.
void YxVehicleAnimation::SetLayers(bool isRemotelyDriven)
{
    m_IsRemotelyDriven = isRemotelyDriven;
    for (const BodyClip& clip : m_ListAnimationName)
        m_Animation->SetLayer(clip.name, isRemotelyDriven ? 0 : clip.layer);
}

// m_IsRemotelyDriven and IsLocalSimulate are opposites while the flag is up to date. If they are
// equal, control has changed hands, and flipping the flag also gives the clips their other layers.
void YxVehicleAnimation::Frame(float seconds)
{
    if (!m_ScriptVehicle)
        return;
    // If a remote car's player leaves during the race, this device takes over the car.
    if (m_IsRemotelyDriven == m_ScriptVehicle->IsLocalSimulate())
        SetLayers(!m_IsRemotelyDriven);
    if (!m_IsRemotelyDriven)
        UpdateIdleAnimation();
    // Fold the wings here, because a finished car ignores BOOST_OFF.
    if (m_ScriptVehicle->m_Progress->m_IsGoal)
        FoldWings();
}

void YxVehicleAnimation::FoldWings()
{
    // Resetting the flag in the same step sends the message once per opening, although Frame calls
    // this on every frame after the finish.
    if (std::exchange(IsBoosterWing, false))
        MovePartsForBoost.Send(false, Object());
}

void YxVehicleAnimation::UpdateIdleAnimation()
{
    constexpr float MinRattleSpeed = 25;    // km/h
    // The tyre change must not be faded out by the idle clip, which is requested again on every
    // frame.
    if (is_start_Ready_action)
        return;
    const YxVehicleBase& car = *m_ScriptVehicle;
    // On rough ground with a wheel down, 30 km/h gives the rough clip and 20 km/h the normal one.
    // A drift gives the rough clip at any speed and on any ground.
    const bool rattles = m_IsRoughIdle && car.m_Ground->m_IsWheelGroundedAny &&
                         car.m_Drive->m_CurrentSpeedPerHour > MinRattleSpeed;
    CrossFade(rattles || car.m_Drift->m_OnDriftState ? m_AnimDrivingRough : m_AnimDrivingNormal);
}

// --- clips ---

bool YxVehicleAnimation::IsThereClip(const BodyClip& clip) const
{
    return m_Animation && m_Animation->Has(clip.name);
}

void YxVehicleAnimation::CrossFade(const BodyClip& clip)
{
    constexpr float Seconds = 0.1f;
    if (!m_Animation)
        return;
    m_Animation->IsLoop(clip.name) ? m_Animation->CrossFade(clip.name, Seconds)
                                   : m_Animation->CrossFadeFromStart(clip.name, Seconds);
    // A missing clip leaves the previous name in place. The name is stored as a view, so the text
    // behind a BodyClip has to outlive this component.
    if (IsThereClip(clip))
        m_CurrentAnimation = clip.name;
}

void YxVehicleAnimation::CrossFadeWithForcedAniSpeed(const BodyClip& clip, float speed)
{
    if (m_Animation)
        m_Animation->SetSpeed(clip.name, speed);
    CrossFade(clip);
}

// The idle clip overwrites m_CurrentAnimation on every frame, so the name alone would hide a hit
// that plays above it. The playing clip on the highest layer is therefore looked up: with the idle
// clip on layer 0 and a hit on layer 2, the hit's number is returned. On equal layers the earlier
// clip in the list wins. If no listed clip is playing, the last stored name is used.
int YxVehicleAnimation::GetCurrentAnimationID()
{
    int topLayer = -1;
    for (const BodyClip& clip : m_ListAnimationName)
        if (m_Animation->IsPlaying(clip.name) && m_Animation->Layer(clip.name) > topLayer)
        {
            m_CurrentAnimation = clip.name;
            topLayer = m_Animation->Layer(clip.name);
        }
    for (size_t index = 0; index < m_ListAnimationName.size(); ++index)
        if (m_ListAnimationName[index].name == m_CurrentAnimation)
            return int(index);
    return -1;
}

void YxVehicleAnimation::PlayCheck_NET(int index)
{
    // The index is stored before the range check, so -1 also counts as a change. The reports 7, 7,
    // -1, 7 pass clip 7 to ReportHit twice, not three times. This happens before the check for the
    // clip itself, so a hit counts even on a kart that lacks the clip.
    const bool isNew = std::exchange(m_LastReceivedClip, index) != index;
    if (index < 0 || index >= std::ssize(m_ListAnimationName))
        return;
    const BodyClip& clip = m_ListAnimationName[size_t(index)];
    if (isNew)
        ReportHit(clip);
    if (!IsThereClip(clip) || m_Animation->IsPlaying(clip.name))
        return;
    m_Animation->SetLayer(clip.name, 0);
    CrossFade(clip);
}

// Only the device that drives a car checks whether traps and rushes hit it. Other devices recognise
// such a hit by the clip that they receive.
void YxVehicleAnimation::ReportHit(const BodyClip& received)
{
    using enum YxVehicleEvent::Type;
    // Each event listed here needs a look with a body clip, because the result of LookOf is used
    // without a test. The names are compared as text, not as pointers.
    for (const YxVehicleEvent::Type hitEvent :
         {ITEM_ANI_MISSILE_HIT1, ITEM_ANI_MISSILE_HIT2, ITEM_ANI_BANANA_HIT1})
        if (std::string_view(received.name) == LookOf(hitEvent)->body->name)
            m_ScriptVehicle->m_Hits.AttributeRemoteHit(hitEvent);
}

// --- events ---

void YxVehicleAnimation::OnVehicleNoti(const YxVehicleNotify& notification)
{
    if (notification.m_VehicleObject == &Object() && m_ScriptVehicle &&
        m_ScriptVehicle->IsLocalSimulate() && !m_ScriptVehicle->m_Progress->m_IsGoal)
        ProcessVehicleEvent(notification);
}

void YxVehicleAnimation::ProcessVehicleEvent(const YxVehicleNotify& notification)
{
    using enum YxVehicleEvent::Type;
    const YxVehicleEvent& event = notification.m_Event;
    switch (notification.m_Type)
    {
    case ACCEL_ON:
        if (!m_ScriptVehicle->m_Drive->m_OnDriving)
            CrossFade(m_AnimStartAccel);
        break;
    case BOOST_ON:
        ReactToBoost(event.GetIntValue(0), event.GetIntValue(1));
        break;
    case BOOST_OFF:
        FoldWings();
        break;
    case DRIFT_ON:
    case DRIFT_OFF:
        MovePartsForDrift.Send(notification.m_Type == DRIFT_ON, Object());
        CrossFade(notification.m_Type == DRIFT_ON ? m_AnimDriftNormal : m_AnimDrivingNormal);
        break;
    case COLLIDE:
        ProcessVehicleEventCollide(static_cast<CollisionEvent>(event.GetIntValue(0)));
        break;
    case GROUND_STONE_ON:
    case GROUND_SAND_ON:
    case GROUND_GRASS_ON:
    case GROUND_WATER_ON:
    case GROUND_INHALATION_ON:
    case GROUND_OFF:
        // Only the flag changes here. UpdateIdleAnimation reads it on the next frame and decides
        // by speed and ground contact whether the body rattles.
        m_IsRoughIdle = notification.m_Type != GROUND_OFF;
        break;
    case ITEM_HAMMER_UPGRADE_CANCEL:
    case ITEM_CANCEL:
        m_Animation->Stop();
        CrossFade(m_AnimDrivingNormal);
        break;
    case START_READY_ACTION_VEHICLE:
        Start(&YxVehicleAnimation::ChangeTyres);
        break;
    default:
        if (const EventLook* const look = LookOf(notification.m_Type); look && look->body)
            PlayEventClip(*look->body, event.GetFloatValue(1));
        break;
    }
}

void YxVehicleAnimation::ProcessVehicleEventCollide(CollisionEvent kind)
{
    if (const CollisionLook* const look = LookOf(kind); look && look->body)
        CrossFade(*look->body);
}

// Plays the boost's clip. If a pad boost and a gauge boost are active at the same time, also opens
// the wings, which BOOST_OFF folds again.
void YxVehicleAnimation::ReactToBoost(int level, int kind)
{
    if (m_ScriptVehicle->m_Boosts.CheckBooster(BOOST::GAUGE) &&
        m_ScriptVehicle->m_Boosts.CheckBooster(BOOST::ZONE))
    {
        MovePartsForBoost.Send(true, Object());
        IsBoosterWing = true;
    }
    const BoostLook* const look = LookOf(static_cast<BOOST>(kind), level);
    // The fallback replaces the boost's own clip only on karts that lack it. A kind and level
    // without a look play nothing.
    if (look && look->body)
        CrossFade(look->fallbackBody && !IsThereClip(*look->body) ? *look->fallbackBody
                                                                  : *look->body);
}

// Plays the clip of an event. If the event reports a duration of up to a second, adjusts the clip's
// speed to match.
void YxVehicleAnimation::PlayEventClip(const BodyClip& clip, float seconds)
{
    // A clip of 1.5 seconds for an event of 0.5 seconds runs at speed 3. A duration of zero or
    // less, or above one second, leaves the clip at the speed it was last given, which may come
    // from an earlier event.
    if (seconds > 0 && seconds <= 1)
        CrossFadeWithForcedAniSpeed(clip, m_Animation->Length(clip.name) / seconds);
    else
        CrossFade(clip);
}

engine::Routine YxVehicleAnimation::ChangeTyres()
{
    // Set before the fade, so that the next Frame already leaves the clip alone, and held for the
    // clip's length.
    is_start_Ready_action = true;
    CrossFade(m_AnimChangeTire);
    co_await engine::Seconds(m_Animation->Length(m_AnimChangeTire.name));
    is_start_Ready_action = false;
}
}    // namespace game
