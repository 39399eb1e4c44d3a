/*
 * Detects a car that goes against the track and resets it through Respawn. CoroutinedCheckReverce
 * compares the heading with the direction to m_vWayNextPos and drives the sign on the HUD.
 * UpdateDriveStateBase compares heading and velocity with the road direction, and starts
 * CoroutineReverseReset when this lasts too long. Both rely on Progress to keep its point and
 * direction current.
 */
#include "game/vehicle/course/WrongWay.h"

#include "engine/physics/RigidBody.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(WrongWay, m_ReversDriveValidTime, m_ReverseResetTime, CoroutinedCheckReverce,
         CoroutineReverseReset)

engine::Routine WrongWay::CoroutinedCheckReverce()
{
    constexpr float SecondsUntilSign = 1;
    constexpr float SecondsUntilReset = 2;
    // A car faces the wrong way if the dot product of its heading and the direction to
    // m_vWayNextPos is at most this.
    constexpr float MaxDotFacingAway = -(1 - 30.0f / 180);
    bool isShown = false;
    const auto show = [&isShown](bool shown)
    {
        isShown = shown;
        YxLog::Nor("OnReverce - ", shown);
        YxGameGlobals::Hud().ShowOnReverse(shown);
    };
    for (float elapsed = 0; !m_Car.m_Progress->m_IsGoal;)
    {
        // While the car is stopped, kinematic or in a scripted flight, the clock stands still and
        // the sign stays as it is.
        if (!m_Car.m_Stops->m_OnStopState && !m_Car.m_Chassis.Body().IsKinematic() &&
            !m_Car.m_Progress->m_OnJumpTarget)
        {
            const glm::vec3 toLine =
                engine::Normalise(m_Car.m_Progress->m_vWayNextPos - m_Car.BodyPosition());
            // The limit is about -0.83, so the car must point more than about 146 degrees away
            // from the waypoint to count as wrong.
            if (glm::dot(m_Car.m_Motion->m_vForwardNor, toLine) > MaxDotFacingAway)
            {
                if (isShown)
                    show(false);
                elapsed = 0;
            }
            else
            {
                // Both limits count from the moment the car turned away: the sign appears after 1
                // s and the reset follows after 2 s, about 1 s later.
                if (isShown && elapsed > SecondsUntilReset)
                {
                    show(false);
                    m_Car.m_Respawn.ForceReset();
                    elapsed = 0;
                }
                else if (!isShown && elapsed > SecondsUntilSign)
                    show(true);
                elapsed += m_Car.m_Motion->m_UpdateDelta;
            }
        }
        co_await engine::NextFrame();
    }
    // The loop ends when the car finishes, which can happen with the sign still up.
    if (isShown)
        show(false);
}

void WrongWay::UpdateDriveStateBase()
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master || !master->IsGameState(GameState::ON_GAME) || !m_Car.IsPlayerTypeLocal())
        return;
    const glm::vec3 road = m_Car.m_Progress->m_DriveDirection;
    // Both heading and velocity must point against the road, so backing up while facing forwards
    // does not count.
    const bool isReversed = glm::dot(m_Car.Object().ForwardDirection(), road) < 0 &&
                            glm::dot(m_Car.Velocity(), road) < 0;
    if (isReversed && !m_ReversedDrive)
        m_ElapsedReversed = 0;
    m_ReversedDrive = isReversed;

    const bool isUpsideDown = m_Car.Object().UpDirection().y < 0;    // true at the top of a loop
    if (isReversed && !isUpsideDown)
    {
        // The flag is exchanged only once the time is up, so REVERSED_ON is sent once per warning
        // and the reset routine is not restarted each step.
        if (m_ElapsedReversed > m_ReversDriveValidTime && !std::exchange(m_OnReverseDirve, true))
        {
            m_Car.Notify(YxVehicleEvent::Type::REVERSED_ON);
            m_Car.Restart(&WrongWay::CoroutineReverseReset);
        }
        m_ElapsedReversed += m_Car.m_Motion->m_UpdateDelta;
    }
    else if (std::exchange(m_OnReverseDirve, false))
    {
        m_Car.Notify(YxVehicleEvent::Type::REVERSED_OFF);
        m_Car.Stop(&WrongWay::CoroutineReverseReset);
    }
}

engine::Routine WrongWay::CoroutineReverseReset()
{
    co_await engine::Seconds(m_ReverseResetTime);
    m_Car.Halt();
    m_Car.m_Respawn.ForceReset();
    // With m_ReversedDrive cleared, the next wrong-way step sets m_ElapsedReversed to 0, so the
    // full 1.5 s must pass again before a new warning.
    m_OnReverseDirve = false;
    m_ReversedDrive = false;
}
}    // namespace game
