/*
 * Tracks how far a car has come and where it should head next, and resets a car that lies on its
 * roof or flies for too long. UpdateDistanceBase refreshes distance and road direction at
 * intervals. The path methods turn a waypoint into m_vWayNextPos, and fall back to a point ahead
 * of the car when the track gives none. CoroutinedCheckFly runs beside them each frame and hands
 * long flights to Respawn.
 */
#include "game/vehicle/course/Progress.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/settings/YxInGameOption.h"
#include "game/track/YxWayPointManager.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(Progress, CoroutinedCheckFly, CoroutineOnWarp)

void Progress::UpdateDistanceBase()
{
    YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    m_DistanceTimer += m_Car.m_Motion->m_UpdateDelta;
    // Without a track the timer keeps its value, so the first call that finds one refreshes at
    // once.
    if (m_DistanceTimer < YxInGameOption::Get().m_VehicleDistanceValue || !track)
        return;
    m_DistanceTimer = 0;
    m_CurrentDistance = track->GetDistanceFromStart(m_Car.Object());
    m_DriveDirection = track->GetRoadForwardVector(m_Car.Object());
    if (const YxGM* master = YxGameGlobals::m_ScriptGM.Get())
        m_DistanceToGoal = master->m_TotalDistance - m_CurrentDistance;
}

void Progress::UpdatePathEndPoint()
{
    AimAt(GetForwardPosition(15).position);
}

void Progress::AimAt(const glm::vec3& point)
{
    const engine::SceneObject& car = m_Car.Object();
    // The height is zeroed in the car's own frame, so on a slope the point lies in the car's
    // tilted plane, not at its world height.
    glm::vec3 local = car.PointToLocal(point);
    local.y = 0;
    m_vWayNextPos = car.PointToWorld(local);
}

RoadPoint Progress::GetForwardPosition(float metres) const
{
    return PointOnLine(int(YxWayPointManager::SET::S_3), metres, 5);
}

RoadPoint Progress::PointOnLine(int line, float metres, float fallbackMetres) const
{
    const engine::SceneObject& car = m_Car.Object();
    YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    YxWayPointManager* const lines = YxGameGlobals::m_ScriptWPM.Get();
    if (const YxRoadPlane* segment = track ? track->GetCurrentSeg(car) : nullptr; segment && lines)
        if (const std::optional<RoadPoint> point = lines->GetForwardPosition(
                m_Car, metres, *segment, YxWayPointManager::SET(line), car.Position()))
            return *point;
    return {car.Position() + car.ForwardDirection() * fallbackMetres, car.UpDirection(),
            car.ForwardDirection()};
}

bool Progress::CheckFly() const
{
    return m_Car.m_Ground->m_OnFlyState && !m_Car.m_Ground->m_IsGroundHitSuccess;
}

void Progress::SetJumpState(bool active)
{
    m_OnJumpTarget = active;
    m_OnArriveJumpTarget = active;
    m_OnArriveJumpTargetHeight = active;
    if (active && m_Car.m_Drift->m_OnDriftState)
        m_Car.m_Drift.ResetDrift();
}

engine::Routine Progress::CoroutinedCheckFly()
{
    constexpr float MaxFlightTime = 7;    // seconds
    constexpr float MaxTimeOnRoof = 1;
    // Roof and flight share one clock. A car that flies for 3 s and then lands on its roof is
    // reset at once, since 3 is over the 1 s limit.
    for (float elapsed = 0;; elapsed += m_Car.m_Motion->m_UpdateDelta)
    {
        const bool liesOnRoof =
            glm::dot(m_Car.m_Ground->m_GroundedNormal, m_Car.Object().UpDirection()) < -0.1f;
        const bool isFlying = CheckFly() && !m_OnJumpTarget && !m_Car.m_Stops->m_OnStopState;
        if (!liesOnRoof && !isFlying)
            elapsed = 0;
        else if (elapsed > (liesOnRoof ? MaxTimeOnRoof : MaxFlightTime))
        {
            // ForceReset may refuse, for example after the finish. The clock restarts either way,
            // so the next try comes a full limit later.
            m_Car.m_Respawn.ForceReset();
            elapsed = 0;
        }
        co_await engine::NextFrame();
    }
}

engine::Routine Progress::CoroutineOnWarp()
{
    co_await engine::Seconds(0.2f);
    m_Car.m_Effects.m_OnWarp = false;
}
}    // namespace game
