// The state of a car at one moment, sent to the other devices several times a second.
#pragma once

#include "engine/math/Math.h"

#include <cstdint>

namespace game
{
// A car's movement.
struct SyncData
{
    float m_Time = 0;    // seconds, by the sender's race clock
    int64_t m_Count = 0;
    glm::vec3 m_Position{0};
    glm::quat m_Rotation = engine::NoRotation;
    glm::vec3 m_Velocity{0};
    glm::vec3 m_AngularVel{0};    // radians per second

    bool operator==(const SyncData&) const = default;
};

// A car's actions and status.
struct StateData
{
    uint8_t m_AnimVehicleID = 255;    // 255: no clip
    uint8_t m_AnimCharacterID = 0;
    uint8_t m_CurrentLap = 0;
    uint16_t m_CurrentDistance = 0;    // in whole metres
    bool m_OnBoostState = false;
    int DriftGaugeLevel = 0;
    int m_DriftDashBoostLevel = -1;
    bool m_OnDriftState = false;
    int m_DriftDirection = 0;    // a DRIFT_DIRECTION value
    int m_DriftDirectionFirst = 0;
    int m_OnParaglidingState = 0;    // an eParagliding value

    bool operator==(const StateData&) const = default;
};

struct SyncPacket
{
    uint8_t m_Slot = 0;
    SyncData m_Motion;
    StateData m_State;

    bool operator==(const SyncPacket&) const = default;
};
}    // namespace game
