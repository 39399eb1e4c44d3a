// Keeps a car in sync on all devices of a race. The player's own car sends its state. A remote
// player's car keeps the latest state received, continues with its own physics, and is steered
// toward that state.
#pragma once

#include "game/context/SyncPacket.h"
#include "game/vehicle/VehicleTopic.h"

#include <optional>

namespace game
{
class YxVehicleSync : public VehicleTopic<>
{
public:
    using VehicleTopic::VehicleTopic;

    // --- the player's own car ---
    SyncPacket Snapshot() const;
    // Sends the state to everyone else in the room, unless it was last sent less than `interval`
    // real seconds ago.
    void TransmitPacket(float interval);

    // --- a remote player's car ---
    void Receive(const SyncPacket& packet);    // ignores packets older than the latest
    void UpdateRemoteTransform();              // called each physics step
    void StopFollowing();                      // also ends the car's boost and drift
    void Close();                              // ignores all further packets

    // How often the car was so far from its received position that it had to be teleported.
    int TeleportCount() const { return m_TeleportCount; }

private:
    // In metres. A car that is further from its received position is teleported.
    static constexpr float MaxDis = 30;

    void OnReceiveTransform(const SyncData& motion);
    void OnReceiveState(const StateData& state);
    void ApplyDrivingState(const StateData& state);
    void SyncPosition(const glm::vec3& target);
    void SyncRotation();

    int64_t SyncCount = 1;
    double m_LastSendTime = 0;

    bool m_IsClosed = false;
    int64_t m_SyncMaxCount = 0;
    SyncData m_BufferedState{.m_Time = -1};
    float m_Distance = 0;    // metres driven, according to the latest state
    // The car's target position from the latest state. Empty from the arrival of that state until
    // the next physics step.
    std::optional<glm::vec3> m_PosError;
    int m_TeleportCount = 0;
};
}    // namespace game
