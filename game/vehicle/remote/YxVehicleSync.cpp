/*
 * Keeps a car in step across devices: one side sends snapshots of it, the other steers its copy
 * toward them. Receive filters the packets, applies the driving state at once and buffers the
 * motion. UpdateRemoteTransform then works from that buffer in physics steps. An empty m_PosError
 * tells it that a new state has arrived; once filled, it holds the target position until the next
 * one. m_IsRemoteSync turns the following on and off.
 */
#include "game/vehicle/remote/YxVehicleSync.h"

#include "engine/object/World.h"
#include "engine/physics/RigidBody.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/logs/DeveloperConsole.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
// --- sending ---

SyncPacket YxVehicleSync::Snapshot() const
{
    const engine::RigidBody& body = m_Car.m_Chassis.Body();
    const Drift& drift = m_Car.m_Drift;
    // On the grid, before the start line, the distance is negative. Sent as an unsigned number, it
    // would become huge.
    const int metres = int(std::max(0.0f, m_Car.m_Progress->m_CurrentDistance));
    // Other devices steer the car by its drift direction. A player's drift direction is that of the
    // steering button being held. A computer driver's is outdated once the drift has ended, so it
    // is only sent during drifts.
    const bool isSteered = drift->m_OnDriftState || !m_Car.IsPlayerTypeAI();
    // The distance is cut to whole metres and has to fit into 16 bits: 1234.7 is sent as 1234, and
    // the largest possible value is 65535.
    return {.m_Slot = uint8_t(m_Car.m_PlayerSlot),
            .m_Motion = {.m_Time = YxGameGlobals::GetRealTime(),
                         .m_Count = SyncCount,
                         .m_Position = m_Car.BodyPosition(),
                         .m_Rotation = m_Car.Object().Rotation(),
                         .m_Velocity = body.Velocity(),
                         .m_AngularVel = body.AngularVelocity()},
            .m_State = {.m_AnimVehicleID = uint8_t(m_Car.Looks().BodyAnimationId()),
                        .m_AnimCharacterID = uint8_t(m_Car.Looks().DriverAnimationId()),
                        .m_CurrentLap = uint8_t(m_Car.m_Progress->m_CurrentLap),
                        .m_CurrentDistance = uint16_t(metres),
                        .m_OnBoostState = m_Car.m_Boosts->m_OnBoostState,
                        .DriftGaugeLevel = m_Car.m_DriftGauge->m_DriftGaugeLevel,
                        .m_DriftDashBoostLevel = drift->m_DriftDashBoostLevel,
                        .m_OnDriftState = drift->m_OnDriftState,
                        .m_DriftDirection = isSteered ? int(drift->m_DriftDirection) : 0,
                        .m_DriftDirectionFirst = int(drift->m_DriftDirectionFirst),
                        .m_OnParaglidingState = int(m_Car.m_Ground->m_OnParaglidingState)}};
}

void YxVehicleSync::TransmitPacket(float interval)
{
    const double now = engine::World::Get().Time().RealTime();
    if (now - m_LastSendTime <= interval)
        return;
    // Without a room nothing is sent, but the time and the count below still advance.
    if (const YxRoomData* const room = YxPlayerManager::ActiveRoom())
    {
        const SyncPacket packet = Snapshot();
        for (const std::optional<YxRoomPlayer>& player : *room)
            if (player && !player->IsLocal())
                YxGameGlobals::Network().SendUDP_Game_SyncPlayer(packet, *player);
    }
    // Counting from now, not from when the packet was due, keeps a long frame from causing a burst
    // of packets.
    m_LastSendTime = now;
    ++SyncCount;
}

// --- receiving ---

void YxVehicleSync::Receive(const SyncPacket& packet)
{
    // UDP can deliver packets late or in the wrong order. After number 41, number 40 is dropped,
    // while 41 and 42 are accepted.
    if (m_IsClosed || packet.m_Motion.m_Count < m_SyncMaxCount)
        return;
    m_SyncMaxCount = packet.m_Motion.m_Count;
    m_Car.m_IsRemoteSync = true;
    OnReceiveTransform(packet.m_Motion);
    OnReceiveState(packet.m_State);
}

void YxVehicleSync::OnReceiveTransform(const SyncData& motion)
{
    if (motion.m_Time < m_BufferedState.m_Time)
        return;
    YxGameGlobals::SetPingTime(YxGameGlobals::Network().LastPing());
    LogOnScreen("[OnReceiveTransform] AState.m_Pos : ({0}, {1}, {2}) --END", motion.m_Position.x,
                motion.m_Position.y, motion.m_Position.z);
    m_BufferedState = motion;
    // Marks the state as new, so the next UpdateRemoteTransform predicts a fresh target and sets
    // the velocity once.
    m_PosError.reset();
}

void YxVehicleSync::OnReceiveState(const StateData& state)
{
    m_Car.m_Progress.SetCurrentLap(state.m_CurrentLap);
    m_Car.m_Progress.SetCurrentDistance(state.m_CurrentDistance);
    m_Distance = state.m_CurrentDistance;
    m_Car.m_DriftGauge.SetLevel(state.DriftGaugeLevel);
    ApplyDrivingState(state);
    // The last lap alone isn't enough: with 3 laps, the car must be in lap 3 and beyond
    // m_LapDistance.
    if (const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
        master && state.m_CurrentLap >= master->m_TotalLaps &&
        master->m_LapDistance < state.m_CurrentDistance)
        m_Car.RaceEndState();
    m_Car.Looks().PlayCheck_NET(state.m_AnimVehicleID, state.m_AnimCharacterID);
}

void YxVehicleSync::ApplyDrivingState(const StateData& state)
{
    const auto direction = DRIFT_DIRECTION(state.m_DriftDirection);
    m_Car.m_Boosts.ShowBoost(state.m_OnBoostState);
    m_Car.m_Drift.ApplyRemoteDrift(state.m_OnDriftState, state.m_DriftDashBoostLevel, direction,
                                   DRIFT_DIRECTION(state.m_DriftDirectionFirst));
    m_Car.m_Drive.Steer(direction == DRIFT_DIRECTION::DRIFT_RIGHT  ? 1
                        : direction == DRIFT_DIRECTION::DRIFT_LEFT ? -1
                                                                   : 0);
    m_Car.m_Ground.SetParaglidingState(eParagliding(state.m_OnParaglidingState));
}

void YxVehicleSync::StopFollowing()
{
    // Only a car that was following is reset, so repeated calls change nothing.
    if (std::exchange(m_Car.m_IsRemoteSync, false))
        ApplyDrivingState({});
}

void YxVehicleSync::Close()
{
    // StopFollowing alone isn't final, because the next accepted packet sets m_IsRemoteSync again.
    // The flag below makes Receive ignore further packets.
    StopFollowing();
    m_IsClosed = true;
}

// --- steering toward the latest state ---

void YxVehicleSync::UpdateRemoteTransform()
{
    if (!m_Car.m_IsRemoteSync || m_Car.m_Progress->m_OnJumpTarget)
        return;
    const SyncData& state = m_BufferedState;
    const float step = engine::World::Get().Time().PhysicsStep();
    const bool isNewState = !m_PosError;
    if (isNewState)
    {
        // The state has travelled to the server and on to this device, which takes about as long as
        // one ping.
        const float delay = engine::Clamp(YxGameGlobals::Network().LastPing(), step, 0.1f);
        // Predicts where the car is by now. At 30 m/s, a ping of 0.05 s puts the target 1.5 m
        // ahead; a ping of 0.3 s is limited to 0.1 s, which gives 3 m.
        m_PosError = state.m_Position + state.m_Velocity * delay;
    }

    engine::SceneObject& car = m_Car.Object();
    engine::RigidBody& body = m_Car.m_Chassis.Body();
    const glm::vec3 toTarget = *m_PosError - car.Position();
    // Physics doesn't move a kinematic body, so its pose is blended directly toward the received
    // one, without prediction. A step of 0.02 s covers 20% of the remaining way.
    if (body.IsKinematic())
        car.SetPose(engine::Lerp(car.Position(), state.m_Position, step * 10),
                    engine::Slerp(car.Rotation(), state.m_Rotation, step * 10));
    else if (isNewState && glm::distance(car.Position(), state.m_Position) > MaxDis)
    {
        // Beyond MaxDis, the car jumps to the target instead of being pulled. Its progress on the
        // track and its velocities have to jump with it, or they would still belong to the old
        // place.
        car.SetPose(*m_PosError, state.m_Rotation);
        if (YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get())
            track->SetDistanceFromStart(car, m_Distance);
        body.SetVelocity(state.m_Velocity);
        body.SetAngularVelocity(state.m_AngularVel);
        ++m_TeleportCount;
    }
    else
    {
        SyncPosition(*m_PosError);
        SyncRotation();
        // Between states, the car's own physics determines its velocity; setting it again in each
        // step would override that.
        if (!isNewState)
            return;
        // Bends the direction toward the target but keeps the received speed. A velocity of 20 m/s
        // straight ahead with the target 2 m to the side turns by about 6 degrees, and a car
        // reported as standing gets no velocity.
        body.SetVelocity(engine::Normalise(state.m_Velocity + toTarget) *
                         engine::Length(state.m_Velocity));
        body.SetAngularVelocity(state.m_AngularVel);
    }
}

// Pulls the car toward a target ahead of it. The greater the distance, the stronger the pull.
void YxVehicleSync::SyncPosition(const glm::vec3& target)
{
    engine::SceneObject& car = m_Car.Object();
    // A target beside or behind the car is ignored, so a car that is too far ahead isn't dragged
    // backwards.
    if (glm::dot(car.ForwardDirection(), target - car.Position()) <= 0)
        return;
    const float metres = glm::distance(car.Position(), target);
    // Grows along a quarter of a sine wave: 1.1 close to the target, about 1.7 at half of MaxDis
    // and 1.9 at MaxDis. Without the minimum, the sine would fall again beyond that.
    const float pullFactor = engine::Clamp(
        std::sin(glm::radians(std::min(metres, MaxDis) / MaxDis * 90)) + 1, 1.1f, 1.9f);
    // At 2 m with a factor of 1.5 and a step of 0.02 s, the car covers 0.003 + 0.02, or 2.3% of
    // the way, per step.
    car.SetPosition(
        engine::Lerp(car.Position(), target - car.UpDirection() * 0.1f,
                     metres * 0.001f * pullFactor + engine::World::Get().Time().PhysicsStep()));
}

void YxVehicleSync::SyncRotation()
{
    const float step = engine::World::Get().Time().PhysicsStep();
    const glm::vec3& spin = m_BufferedState.m_AngularVel;
    // Turns the received rotation one step further: a spin of 2 rad/s over 0.02 s adds about 2.3
    // degrees. The buffered rotation itself doesn't change, so this goal stays the same until the
    // next state.
    const glm::quat rotation = engine::AngleAxis(glm::degrees(step * engine::Length(spin)), spin);
    engine::SceneObject& car = m_Car.Object();
    car.SetRotation(engine::Slerp(car.Rotation(), rotation * m_BufferedState.m_Rotation, step * 5));
}
}    // namespace game
