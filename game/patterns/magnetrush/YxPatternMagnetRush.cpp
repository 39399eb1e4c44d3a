/*
 * Pulls the user's car towards a target ahead of it, with one magnet on each car. The states run
 * from the throw through the connection to the active pull and the fade, and any of them can skip
 * to the end when a car is missing. Connect takes everything that the pull holds on the user's
 * car, and EndPull gives it back. While ACTIVATE_STATE watches time and lead, PhysicsStep moves
 * the car, but only on the device that drives it.
 */
#include "game/patterns/magnetrush/YxPatternMagnetRush.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/motion/Speed.h"
#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"
#include "game/render/surfaces/HbUVAnim.h"
#include "game/track/YxTrackSystem.h"
#include "game/triggers/CarContacts.h"
#include "game/triggers/HbTargetVolume.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternMagnetRush, m_MagnetRushPrefab, m_DisapearEffect, m_AnimThrow, m_AnimConnection,
         m_AnimMagnetRush, m_DisapearDuration, m_fConnectionDelay, m_fPecentOfSpeedUp,
         m_fAcceleration, m_fOvertakeDistance, m_fOtherVehiclePushForce, m_Pull)

static float MetresToGoal(const YxVehicleBase& car)
{
    // Without a race or a track both cars get 0, so the lead is 0 and Connect refuses.
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    return master && track ? master->m_TotalDistance - track->GetDistanceFromStart(car.Object())
                           : 0;
}

float YxPatternMagnetRush::LeadOfUser() const
{
    // Positive if the user is in front: with 500 m left for the target and 480 m for the user, the
    // lead is 20 m. Both cars must exist, so callers check that first.
    return MetresToGoal(*TargetVehicle()) - MetresToGoal(*FromVehicle());
}

// --- states ---

void YxPatternMagnetRush::Begin()
{
    if (!FromVehicle() || !Needs(m_MagnetRushPrefab, "m_MagnetRushPrefab") ||
        !NeedsClip(m_AnimThrow) || !NeedsClip(m_AnimConnection))
        return Leave();
    m_fPecentOfSpeedUp = engine::Clamp(m_fPecentOfSpeedUp, 0.1f, 9.9f);
    // Remembered before the pull starts, because EndPull restores this maximum speed.
    m_MaxSpeedPerHourDefault = FromVehicle()->m_Drive->m_MaxSpeedPerHourDefault;
    // Covers the ways of ending that never reach DISAPEAR_STATE. After a normal end, EndPull has
    // already run and does nothing here.
    OnEnd(
        [this]
        {
            EndPull();
            if (m_objMagnetRush)
                m_objMagnetRush->Destroy();
        });
    Enter(State::THROW);
}

engine::Routine YxPatternMagnetRush::THROW_STATE()
{
    SwitchEffect(m_DisapearEffect, false);
    AttachFromVehicle(Object());
    if (IsLocal(TargetVehicle()))
        TargetVehicle()->Notify(YxVehicleEvent::Type::ITEM_ANI_APPROACH);
    co_await RaceSeconds(PlayClip(m_AnimThrow, engine::ClipPlayer::StandardFade));
    Enter(TargetVehicle() ? State::CONNECTION : State::DISAPEAR);
}

engine::Routine YxPatternMagnetRush::CONNECTION_STATE()
{
    co_await engine::Seconds(m_fConnectionDelay);
    if (!Connect())
        co_return Enter(State::DISAPEAR);

    // If the magnet has no clip player, the end is now and the cars go on to ACTIVATE almost at
    // once.
    float end = YxGameGlobals::GetRealTime();
    if (engine::ClipPlayer* const clips = m_objMagnetRush->Get<engine::ClipPlayer>())
    {
        clips->CrossFade(m_AnimMagnetRush);
        end += clips->Length(m_AnimMagnetRush);
    }
    while (HasBothCars() && YxGameGlobals::GetRealTime() <= end)
    {
        AimMagnets(StepTime());
        co_await engine::NextFrame();
    }
    Enter(HasBothCars() ? State::ACTIVATE : State::DISAPEAR);
}

bool YxPatternMagnetRush::Connect()
{
    // The user must be behind the target and more than m_fOvertakeDistance away from it. Nothing
    // has been taken yet, so a refusal leaves nothing to undo.
    if (!HasBothCars() || LeadOfUser() >= 0 ||
        engine::Distance(FromVehicle()->BodyPosition(), TargetVehicle()->BodyPosition()) <=
            m_fOvertakeDistance)
        return false;

    // Set before anything is taken from the car, because EndPull gives things back only while this
    // handle is set.
    m_PulledCar = FromVehicle();
    m_PulledCar->m_Patterns.AddPattern(*this);
    m_RushHold = m_PulledCar->m_Effects.m_OnItemEffectMagnetRush.Take();
    // This object moves from the user to the target. The magnet created below goes onto the user.
    AttachTargetVehicle(Object());
    PlayClip(m_AnimConnection);

    engine::SceneObject& magnet =
        *Instantiate(m_MagnetRushPrefab, m_PulledCar->BodyPosition(), Object().Rotation());
    m_objMagnetRush = magnet;
    m_objTargetDisapearEffect = magnet.FindBelowContaining("Disapear");
    if (const HbUVAnim* const beam = magnet.GetInSubtree<HbUVAnim>())
        m_objBoostEffect = beam->Object();
    SwitchEffect(m_objTargetDisapearEffect, false);
    SwitchEffect(m_objBoostEffect, false);
    // The callback keeps a handle instead of a bare pointer, so a contact after this pattern has
    // been destroyed is ignored.
    if (HbTargetVolume* const contactVolume = magnet.GetInSubtree<HbTargetVolume>())
        contactVolume->m_TriggerEnter = [self = engine::Handle(this)](engine::Collider& other)
        {
            if (YxVehicleBase* const car = CarOf(other); car && self)
                self->OnVehicleCollision(*car);
        };
    AttachFromVehicle(magnet);
    return true;
}

engine::Routine YxPatternMagnetRush::ACTIVATE_STATE()
{
    // Set only here, so a throw that never connected ends without the closing effects.
    m_bSuccess = true;
    if (IsLocal(FromVehicle()))
    {
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::BOOSTER);
        YxGameGlobals::Camera().SetVehicleState(eVehicleState::BOOST);
    }
    ShowPull(true);

    const float start = YxGameGlobals::GetRealTime();
    while (HasBothCars() && !m_bDisapearImmediate)
    {
        const float fraction = (YxGameGlobals::GetRealTime() - start) / Info().m_ActiveDuration;
        // With a duration of 4 s the pull ends after 4 s at the latest. From 2 s on it also ends
        // once the user leads by more than m_fOvertakeDistance.
        if (fraction > 1 || (fraction > 0.5f && LeadOfUser() > m_fOvertakeDistance))
            break;
        co_await engine::NextFrame();
    }
    Enter(State::DISAPEAR);
}

engine::Routine YxPatternMagnetRush::DISAPEAR_STATE()
{
    ShowPull(false);
    SwitchEffect(m_DisapearEffect, m_bSuccess);
    SwitchEffect(m_objTargetDisapearEffect, m_bSuccess);
    // The car is released before the fade, so it doesn't stay under the pull while the effect dies
    // away.
    EndPull();
    co_await FadeAway(Object(), m_DisapearDuration);
    Leave();
}

void YxPatternMagnetRush::ShowPull(bool shown)
{
    // The boost effect is found inside the magnet, so if it exists, the magnet used below was
    // created too.
    if (!m_objBoostEffect)
        return;
    m_objBoostEffect->SetActive(shown);
    PlayStopPSChildren(*m_objMagnetRush, shown);
}

void YxPatternMagnetRush::EndPull()
{
    // Clearing the handle first makes a second call harmless. It is also empty if Connect never
    // succeeded or the car is gone.
    const engine::Handle<YxVehicleBase> user = std::exchange(m_PulledCar, nullptr);
    if (!user)
        return;
    user->m_Patterns.RemovePattern(*this);
    m_RushHold = {};
    user->m_Drive.ApplyMaxSpeed(m_MaxSpeedPerHourDefault);
    // A boost that is still running uses the same sound and camera state, so they are left on for
    // it.
    if (user->IsVehicleLocal() && !user->m_Boosts->m_OnBoostState)
    {
        YxGameGlobals::Sound().StopSoundFx(SOUND_FX::BOOSTER);
        YxGameGlobals::Camera().ReleaseVehicleState(eVehicleState::BOOST);
    }
}

// --- the pull ---

void YxPatternMagnetRush::AimMagnets(float seconds)
{
    const glm::quat aimed = engine::LookRotation(MagnetPull::Aim(*FromVehicle(), *TargetVehicle()),
                                                 TargetVehicle()->Object().UpDirection());
    // Turns by a share of the remaining angle in each step, so the magnets swing towards the
    // target instead of snapping to it.
    Object().SetRotation(
        engine::Slerp(Object().Rotation(), aimed, m_ConstTransformLerpRatio * seconds));
    if (m_objMagnetRush)
        m_objMagnetRush->SetRotation(Object().Rotation());
}

void YxPatternMagnetRush::PhysicsStep(float seconds)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (CurrentState() != State::ACTIVATE || !HasBothCars() || !IsLocal(FromVehicle()) || !master ||
        master->IsPause())
        return;
    const YxVehicleBase& user = *FromVehicle();
    // If either car has been stopped, the whole pull ends instead of pausing.
    if (user.m_Stops->m_OnStopState || TargetVehicle()->m_Stops->m_OnStopState)
        return DisapearImmedeate();

    // Grows with time up to its cap. At 0.5 the acceleration is 1.5 times m_ConstDefaultSpeed,
    // converted from km/h to m/s.
    m_fCurSpeedUp = std::min(m_fCurSpeedUp + seconds * m_fAcceleration, m_fPecentOfSpeedUp);
    // Once the user is level or ahead there is no more push, and ACTIVATE_STATE decides when to
    // end.
    if (LeadOfUser() < 0)
        FixedUpdateRush(KMHToMPS((1 + m_fCurSpeedUp) * m_ConstDefaultSpeed),
                        MetresToGoal(*TargetVehicle()), MetresToGoal(user),
                        !user.m_Ground->m_IsWheelGroundedAny);
}

void YxPatternMagnetRush::FixedUpdateRush(float acceleration, float targetToGoal, float userToGoal,
                                          bool isInAir)
{
    if (!HasBothCars())
        return;
    AimMagnets(FromVehicle()->m_Motion->m_FixedDelta);
    if (userToGoal < targetToGoal - m_fOvertakeDistance ||
        !m_Pull.Step(*FromVehicle(), *TargetVehicle(), acceleration, userToGoal < targetToGoal,
                     isInAir))
        DisapearImmedeate();
}

void YxPatternMagnetRush::OnVehicleCollision(YxVehicleBase& car)
{
    // Contacts with cars other than the target have no effect.
    if (CurrentState() != State::ACTIVATE || !HasBothCars() || &car != TargetVehicle())
        return;
    // Touching the target ends the pull in any case. A teammate or a car in a rush is only spared
    // the shake and the push.
    DisapearImmedeate();
    if (car.IsInRush() || IsMateOfUser(car))
        return;

    car.m_Hits.ShakeCamera(false);
    const glm::vec3 right = FromVehicle()->Object().RightDirection();
    // A target 1.5 m to the user's right gives a positive product and is pushed further right,
    // away from the user.
    const bool isRight = glm::dot(right, car.BodyPosition() - FromVehicle()->BodyPosition()) > 0;
    car.Notify(isRight ? YxVehicleEvent::Type::ITEM_DRAGON_RUSH_PUSH_ANIMATION_R
                       : YxVehicleEvent::Type::ITEM_DRAGON_RUSH_PUSH_ANIMATION_L);
    car.m_Collisions.AddForceWithStiffness((isRight ? right : -right) * m_fOtherVehiclePushForce);
}
}    // namespace game
