/*
 * Takes over a car for the length of a rush and gives it back afterwards. ACTIVATE_STATE acquires
 * the car, updates the rush in each physics step and calls TakeControls once, while PhysicsStep
 * moves only the local player's car. The rush can end through IsOver, or early through
 * RestoreImmedeate. Most restoring steps clear a flag or handle before they act, so an early
 * ending, a subclass's ending and the clean-up from AcquireCar can all call them without repeating
 * the work.
 */
#include "game/patterns/families/Rush.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/motion/Speed.h"
#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/CarEvents.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
DESCRIBE(Rush, m_Cockpit)

// --- taking over the car ---

void Rush::Begin()
{
    YxVehicleBase* const car = TargetVehicle();
    m_Traits = RushTraits();
    if (!car || !IsComplete())
        return Leave();
    if (Info().m_Value.size() < 2)
        Info().m_Value.resize(2);    // values missing from the table row are 0

    // Earlier rushes must give the car back before AcquireCar saves its top speed. Otherwise this
    // rush could save, and later restore, a speed that belongs to the earlier one.
    for (Rush* const earlier : car->Object().GetAllInSubtree<Rush>())
        earlier->RestoreImmedeate();
    if (m_Traits.cancelsEffects)
    {
        // Must come before Register, or the rush could be stopped along with the other effects.
        car->m_Patterns.StopNowAffectedPatternALL();
        Register();
    }
    Enter(State::ACTIVATE);
}

void Rush::AcquireCar(YxVehicleBase& car)
{
    m_Car = car;
    m_IsShowing = m_HasRider = m_IsCarHidden = true;
    m_MaxSpeedPerHourDefault = car.m_Drive->m_MaxSpeedPerHourDefault;
    // The clean-up is registered before the car is changed, so the car is also returned if the
    // rush ends without its usual steps. It relies on the flags and the top speed set just above.
    OnEnd(
        [this]
        {
            RestoreDriverAndCamera();
            ReleaseCar();
        });

    m_RushHold = car.m_Effects.m_OnItemEffectDragonRush.Take();
    car.Looks().TurnOnOffEffects(false);
    car.m_Respawn.CancelResetFlicker();
    HideCar(car, m_Traits.hidesDriver);
    AddNotiDefecnce();
    AttachTargetVehicle(Object());
    m_PassingThrough = car.m_PassThrough.IgnoreAllCars();
    car.m_Drift.ResetDrift();
    DriftEnded.Send(true);
    if (!car.IsVehicleLocal())
        return;

    PlayPatternSound(&car, m_Traits.startSound);
    m_EngineSoundPause = YxGameGlobals::Sound().PauseEngineSound();
    static_cast<YxVehicleRemoteController&>(car).ChangeAutoAI();
}

void Rush::TakeControls(YxVehicleBase& car)
{
    // Set for remote cars too, so that ACTIVATE_STATE doesn't call this method again in each step.
    m_IsChanged = true;
    if (!car.IsVehicleLocal())
        return;
    YxGameGlobals::Camera().SetVehicleState(m_Traits.camera);
    car.m_Drive.EnableInputAll(false);
    PlayPatternSound(&car, SOUND_FX::DRAGON_FLY);
}

// --- during the rush ---

engine::Routine Rush::ACTIVATE_STATE()
{
    AcquireCar(*TargetVehicle());
    Appear(*m_Car);
    const float start = YxGameGlobals::GetRealTime();
    // ReleaseCar empties m_Car, which ends this loop at the next check. That is how a rush cut
    // short by RestoreImmedeate still gets to DISAPEAR.
    for (float elapsed = 0; m_Car;)
    {
        YxVehicleBase& car = *m_Car;
        car.m_PassThrough.TestDragonFenceOFF();
        UpdateRush(car, elapsed);

        elapsed = YxGameGlobals::GetRealTime() - start;
        if (IsOver(car, elapsed))
            break;
        if (!m_IsChanged && elapsed > m_PrevChangeTime)
            TakeControls(car);
        co_await engine::PhysicsStep();
    }
    Enter(State::DISAPEAR);
}

// A car also stops driving during a pause, which must not end the rush.
bool Rush::IsOver(const YxVehicleBase& car, float elapsed) const
{
    return elapsed > Info().m_ActiveDuration || car.m_Progress->m_IsGoal ||
           (!car.m_Drive->m_OnDriving && !YxGameGlobals::IsRacePaused());
}

void Rush::PhysicsStep(float seconds)
{
    if (!IsLocal(m_Car.Get()) || CurrentState() != State::ACTIVATE || !m_IsChanged ||
        YxGameGlobals::IsRacePaused())
        return;
    // A stopped car ends the rush at once. Otherwise the drive would overwrite the car's velocity
    // in each step.
    if (m_Car->m_Stops->m_OnStopState)
        RestoreImmedeate();
    else
        m_Drive.Step(*m_Car, Pace(*m_Car));
}

// The item's table row contains the increase in top speed in km/h and 14.4 times the turn rate.
RushPace Rush::Pace(const YxVehicleBase& car) const
{
    constexpr float MaxSlopeSpeedGain = 10;    // m/s, on a vertical drop
    const float top = car.m_Drive->m_CurrentMaxSpeedPerSecond;
    const float extra = KMHToMPS(Info().m_Value[0]);
    // For a top speed of 50 m/s and a value of 36 km/h, which is 10 m/s, this gives 60 * 1.05 = 63
    // m/s if the limit is at least 60. If the limit is below the car's own top speed, the outer
    // max keeps the top speed.
    float speed = std::max(top, std::min(top + extra, Boosts::c_fLimitMaxSpeed)) * 1.05f;

    YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    const float slope = track ? track->GetSlopeAngle(car.Object()) : 0;
    // Negative angles are downhill: at -45 degrees the car gains 45 / 90 * 10 = 5 m/s.
    if (slope < 0 && !car.m_Ground->m_OnFlyState)
        speed += -slope / 90 * MaxSlopeSpeedGain;
    // The boost is added last, so the limit above doesn't apply to it. A value of 36 gives a turn
    // rate of 36 / 14.4 = 2.5. A missing value, 0, is raised to 1, and values above 72 are cut to
    // 5.
    return {speed + car.m_Boosts->m_CurrentMaxSpeedIncrease,
            engine::Clamp(KMHToMPS(Info().m_Value[1]) / 4, 1.0f, RushPace::MaxTurnRate)};
}

void Rush::Frame(float seconds)
{
    // The assignment in the argument stores the new state, so OnPause runs once for each change.
    if (YxGameGlobals::IsRacePaused() != m_IsPaused)
        OnPause(m_IsPaused = !m_IsPaused);
}

void Rush::OnPause(bool isPause)
{
    // The flying sound belongs to the time after TakeControls; before that there is nothing to
    // pause or resume.
    if (CurrentState() != State::ACTIVATE || !m_IsChanged || !m_Car)
        return;
    if (isPause)
        StopPatternSound(SOUND_FX::DRAGON_FLY);
    else
        PlayPatternSound(m_Car.Get(), SOUND_FX::DRAGON_FLY);
}

// --- the rush's model ---

bool Rush::HasModel() const
{
    return Needs(m_Animator, "StatePlayer") && Needs(m_Cockpit, "m_Cockpit");
}

float Rush::ShowModel()
{
    PSObjectActive(m_ArrayUnActiveObject, true);
    Start(&Rush::StateAni);
    return m_Animator->CurrentLength();
}

float Rush::PlayEnd()
{
    // The start animation's routine must stop first, as it could otherwise change the animation
    // while "End" plays.
    Stop(&Rush::StateAni);
    return PlayState("End");
}

void Rush::RestartEffects(std::span<const engine::Handle<engine::SceneObject>> effects) const
{
    // Switching the objects off first makes effects start again even if they are already active.
    PSObjectActive(effects, false);
    PSObjectActive(effects, true);
}

engine::SceneObject* Rush::Rider() const
{
    return m_Car && m_Cockpit ? m_Car->Looks().Avatar() : nullptr;
}

// Seats the driver in the model. The driver stays a child of the car, so it isn't destroyed with
// the model.
void Rush::LateFrame(float seconds)
{
    if (engine::SceneObject* const driver = m_HasRider ? Rider() : nullptr)
        driver->SetPose(m_Cockpit->Position(), m_Cockpit->Rotation());
}

// --- returning the car ---

void Rush::RestoreImmedeate()
{
    // In NONE, no state has run yet, so there is no car to give back and the pattern just leaves.
    if (CurrentState() == State::NONE)
        return Leave();
    if (!m_Car)
        return;
    Vanish();
    // Must come before ReleaseCar: once m_Car is null, this step clears its flag and restores
    // nothing.
    RestoreDriverAndCamera();
    StopPatternSound(SOUND_FX::DRAGON_FLY);
    ShowCarAgain();
    ReleaseCar();
    ResumeEngineSound();
    Detach(Object());
}

void Rush::RestoreDriver()
{
    // Clearing m_HasRider also stops LateFrame from moving the driver back to the cockpit.
    if (!std::exchange(m_HasRider, false) || !m_Car)
        return;
    if (engine::SceneObject* const driver = Rider())
    {
        // The driver is still a child of the car, so a zero local pose puts it back in its usual
        // place.
        driver->SetLocalPosition(glm::vec3(0));
        driver->SetLocalRotation(engine::NoRotation);
    }
    m_Car->Looks().TurnOnOffEffects(true);
}

void Rush::RestoreDriverAndCamera()
{
    if (!std::exchange(m_IsShowing, false) || !m_Car)
        return;
    RestoreDriver();
    Unregister();
    m_Car->m_Drive.ApplyMaxSpeed(m_MaxSpeedPerHourDefault);
    // Assigning an empty Hold gives up the one taken in AcquireCar, so the car collides with other
    // cars again.
    m_PassingThrough = {};
    if (!m_Car->IsVehicleLocal())
        return;
    m_Car->Notify(YxVehicleEvent::Type::ITEM_DRAGON_RUSH_CAMERA_BOOST_OFF);
    YxGameGlobals::Camera().ReleaseVehicleState(m_Traits.camera);
}

void Rush::ShowCarAgain()
{
    ShowCar();
    // Uses the target instead of m_Car, so it also works after ReleaseCar. The event is sent only
    // on the first call.
    if (YxVehicleBase* const car = TargetVehicle(); std::exchange(m_IsCarHidden, false) && car)
        car->Notify(YxVehicleEvent::Type::ANI_FORCE_DRIVE);
}

void Rush::ReleaseCar()
{
    // m_Car is emptied before anything else, so a repeated call returns at the check below.
    const engine::Handle<YxVehicleBase> car = std::exchange(m_Car, nullptr);
    if (!car)
        return;
    m_RushHold = {};
    car->m_Effects.m_OnPrevPlayedDragonRush = true;
    car->m_PassThrough.TestDragonFenceOFF_Clear();
    if (!car->IsVehicleLocal())
        return;
    static_cast<YxVehicleRemoteController&>(*car).ChangeLocal();
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // After the goal, or when no local game is running, the player must not get the controls back.
    if (car->m_Progress->m_IsGoal || !master || !master->IsOnGameLocal())
        car->m_Drive.EnableInputAll(false);
}

void Rush::PlayEndSound() const
{
    // The target is still known after ReleaseCar, when m_Car is already null.
    PlayIfLocal(TargetVehicle(), m_Traits.endSound);
}
}    // namespace game
