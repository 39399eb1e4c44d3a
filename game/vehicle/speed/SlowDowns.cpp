/*
 * Brakes the car by changing its velocity in each physics step, and performs the sideways dash. A
 * timed slow-down brakes towards a target speed; a slow zone brakes only above the car's top
 * speed. Both run as routines that finish through their own Cancel method, so a normal end and an
 * early one clean up alike. They share m_OnSlowDownState, which also blocks the dash. Remote cars
 * only wait out the time and leave their velocity alone.
 */
#include "game/vehicle/speed/SlowDowns.h"

#include "engine/object/World.h"
#include "engine/physics/RigidBody.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/motion/Speed.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(SlowDowns, m_SideDashSlowDownPercent, m_SideDashStiffness, CommandSlowDown,
         CommandSlowDownZone, CoroutineItemSlowEffectClear, CommandSideDash, CheckSideDashInput)

// --- timed ---

void SlowDowns::StartSlowDown(const SlowDownParameter& request, bool bBeforeCancel)
{
    if (bBeforeCancel)
        CancelSlowDown();
    m_Car.Start(&SlowDowns::CommandSlowDown, request);
}

void SlowDowns::CancelSlowDown()
{
    m_Car.Stop(&SlowDowns::CommandSlowDown);
    // The exchange sends the event only if a slow-down was marked as running.
    if (std::exchange(m_OnSlowDownState, false))
        m_Car.Notify(YxVehicleEvent::Type::SLOWDOWN_OFF);
}

engine::Routine SlowDowns::CommandSlowDown(SlowDownParameter request)
{
    if (m_Car.IsMulti_Remote())
    {
        co_await engine::Seconds(request.InDuration);
        CancelSlowDown();
        co_return;
    }
    const Motion& motion = m_Car.m_Motion;
    const float start = YxGameGlobals::GetRealTime();
    // The lower limit keeps the target above zero: a requested speed of 0 brakes only down to 0.4
    // m/s.
    const float target = engine::Clamp(KMHToMPS(request.InSlowDownSpeed), 0.4f, 150.0f);
    m_OnSlowDownState = true;
    m_Car.m_Drive.LimitSpeed(request.InSlowDownSpeed);
    while (true)
    {
        const float elapsed = YxGameGlobals::GetRealTime() - start;
        const glm::vec3 velocity = m_Car.Velocity();
        const bool drivesForward = glm::dot(velocity, m_Car.Object().ForwardDirection()) > 0;
        // A car that stands still or rolls backwards isn't braked; it gains 1.75 m/s per second
        // along m_vVelocityDirectNor instead.
        if (!drivesForward)
            m_Car.SetVelocity(velocity +
                              motion->m_vVelocityDirectNor * 1.75f * motion->m_FixedDelta);
        else if (target < motion->m_fVelocityMag)
            m_Car.SetVelocity(velocity -
                              motion->m_vVelocityDirectNor *
                                  (KMHToMPS(request.InDecreasePerHour) * motion->m_FixedDelta));
        // Checked after the velocity change, so even a duration of 0 brakes for one step.
        if (elapsed > request.InDuration)
            break;
        co_await engine::PhysicsStep();
    }
    CancelSlowDown();
}

// --- slow zones: they only brake cars that exceed their top speed, harder over time ---

void SlowDowns::StartSlowDownZone(const SlowDownParameter& request, bool bBeforeCancel)
{
    if (bBeforeCancel)
        CancelSlowDownZone();
    m_Car.Start(&SlowDowns::CommandSlowDownZone, request);
}

void SlowDowns::CancelSlowDownZone()
{
    m_Car.Stop(&SlowDowns::CommandSlowDownZone);
    m_CurrentMaxSpeedDecreaseZone = 0;
    if (std::exchange(m_OnSlowDownState, false))
        m_Car.Notify(YxVehicleEvent::Type::SLOWDOWN_OFF);
}

engine::Routine SlowDowns::CommandSlowDownZone(SlowDownParameter request)
{
    // Zones use this fixed time and ignore request.InDuration.
    constexpr float Duration = 2;
    // Comes before the check for remote cars, so that they also show the effect, unlike in
    // CommandSlowDown.
    m_OnSlowDownState = true;
    m_Car.Notify(YxVehicleEvent::Type::SLOWDOWN_ON);
    if (m_Car.IsMulti_Remote())
    {
        co_await engine::Seconds(Duration);
        CancelSlowDownZone();
        co_return;
    }
    m_CurrentMaxSpeedDecreaseZone = request.InDecreasePercent;
    for (float elapsed = m_Car.m_Motion->m_FixedDelta; elapsed <= Duration;
         elapsed += m_Car.m_Motion->m_FixedDelta)
    {
        const glm::vec3 forward = m_Car.Object().ForwardDirection();
        const float speed = glm::dot(m_Car.Velocity(), forward);
        if (std::abs(speed) > m_Car.m_Drive->m_CurrentMaxSpeedPerSecond)
        {
            // The cut grows with the time in the zone. For 3.6 km/h, which is 1 m/s, a step at 0.5
            // s takes off 0.5 m/s and a step at 2 s takes off 2 m/s. The sign below makes it work
            // against reversing too.
            const float cut = KMHToMPS(request.InDecreasePerHour) * elapsed;
            m_Car.SetVelocity(m_Car.Velocity() - forward * (speed > 0 ? cut : -cut));
        }
        co_await engine::PhysicsStep();
    }
    CancelSlowDownZone();
}

void SlowDowns::SlowInstant(float fraction)
{
    // A fraction of 0.25 keeps 75% of the velocity and passes 0.75 to the drift gauge; 0 leaves
    // the velocity unchanged.
    m_Car.SetVelocity(m_Car.Velocity() * (1 - fraction));
    m_Car.m_DriftGauge.DecreaseDriftGaugeAccumTemp(1 - fraction);
}

void SlowDowns::ItemSlowEffectClear(float seconds)
{
    m_Car.Restart(&SlowDowns::CoroutineItemSlowEffectClear, seconds);
}

engine::Routine SlowDowns::CoroutineItemSlowEffectClear(float seconds)
{
    // Waits 10% longer than the effect: 2.2 s for 2 s.
    co_await engine::Seconds(seconds * 1.1f);
    // The camera's SPIN state doesn't end by itself.
    if (m_Car.IsVehicleLocal())
        YxGameGlobals::Camera().ReleaseVehicleState(eVehicleState::SPIN);
}

// --- the sideways dash ---

engine::Routine SlowDowns::CommandSideDash(bool toRight)
{
    const double now = engine::World::Get().Time().RealTime();
    // The dash needs a driving car with a wheel on the ground and nothing else controlling it. A
    // refused dash returns before the time is stored, so it doesn't restart the cooldown.
    if (!m_Car.m_Ground->m_IsWheelGroundedAny || !m_Car.m_Drive->m_OnDriving ||
        m_Car.m_Drift->m_OnDriftState || m_OnSlowDownState || m_Car.Looks().IsHidden() ||
        m_Car.m_AutoDrive->m_OnAutoDrive || m_Car.m_Stops->m_OnStopState ||
        now - m_SideDashLastTime <= m_SideDashCoolTime)
        co_return;
    m_SideDashLastTime = now;
    m_Car.m_Grip.Slide(m_SideDashStiffness);
    const glm::vec3 right = m_Car.Object().RightDirection();
    // Adds about 19.4 m/s (70 km/h) sideways and keeps the existing velocity.
    m_Car.SetVelocity(m_Car.Velocity() +
                      (toRight ? right : -right) * KMHToMPS(m_SideDashVelocityPerHour));
    if (m_Car.IsVehicleLocal())
        YxGameGlobals::Camera().LockSideDash(m_SideDashLockCameraTime);
    m_Car.Notify(toRight ? YxVehicleEvent::Type::SIDE_DASH_R : YxVehicleEvent::Type::SIDE_DASH_L);
    // Runs after the sideways push, so a fraction above 0 would weaken the dash as well.
    SlowInstant(m_SideDashSlowDownPercent);
    co_await engine::Seconds(m_SideDashEffectEmitTime);
    m_Car.Notify(YxVehicleEvent::Type::SIDE_DASH_OFF);
}

engine::Routine SlowDowns::CheckSideDashInput(SIDEDASHKEY key)
{
    // The key stays remembered for 0.25 s, which is the window for the second tap.
    m_SideDashKeyClicked = key;
    co_await engine::Seconds(m_SideDashDoubleClickDuration);
    m_SideDashKeyClicked = SIDEDASHKEY::NONE;
}
}    // namespace game
