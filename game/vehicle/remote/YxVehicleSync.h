// Keeps a car in step on all devices of a race. The player's own car sends its state; the car of a
// player elsewhere keeps the latest one that came, drives on by its own physics, and is steered
// toward it.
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
    // To all others in the room, if more than so many real seconds have passed since the last time.
    void TransmitPacket(float interval);

    // --- another's car ---
    void Receive(const SyncPacket& packet);    // one that is older than the latest is dropped
    void UpdateRemoteTransform();              // each physics step
    void StopFollowing();                      // it neither boosts nor drifts any longer
    void Close();    // for good: nobody is behind the car, and what still comes is dropped

    int Jumps() const { return m_Jumps; }    // how often it was so far off that it had to be put

private:
    static constexpr float MaxDis = 30;    // metres; a car that is further off jumps

    void OnReceiveTransform(const SyncData& motion);
    void OnReceiveState(const StateData& state);
    void ShowDriving(const StateData& state);
    void SyncPosition(const glm::vec3& target);
    void SyncRotation();

    int64_t SyncCount = 1;
    double m_LastSendTime = 0;

    bool m_IsClosed = false;
    int64_t m_SyncMaxCount = 0;
    SyncData m_BufferedState{.m_Time = -1};
    float m_Distance = 0;    // metres that its player has driven
    // Where the car should be by the latest state; none until the first step after it came.
    std::optional<glm::vec3> m_PosError;
    int m_Jumps = 0;
};
}    // namespace game
