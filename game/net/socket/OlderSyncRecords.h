// Two earlier formats of a car's state, both compressed with LZF. The current relay uses a
// different format, so the game needs neither.
#pragma once

#include "engine/math/Math.h"
#include "game/wire/ByteStream.h"

namespace game::YxNetwork
{
// Converts to hundredths, truncated toward zero and clamped to the range of int16_t.
int16_t ToShortFromFloat(float value);
float ToFloatFromShort(int16_t hundredths);

// An earlier format for the body of PKTUDP_SERVER_RELAY_RQ and _NT. Rotation and speeds are sent as
// hundredths.
struct UdpPacketSyncData
{
    void StreamEncoding(ByteWriter& to) const;
    void StreamDecoding(ByteReader& from);    // throws MalformedData
    bool operator==(const UdpPacketSyncData&) const = default;

    std::string m_fromIp;
    uint16_t m_fromPort = 0;
    int8_t m_peerID = 0;
    std::string m_toIp;
    uint16_t m_toPort = 0;

    uint8_t m_LocalSlot = 0;
    float m_Time = 0;
    int32_t m_Count = 0;
    glm::vec3 m_Position{0};
    glm::vec4 m_Rotation{0};    // a quaternion: x, y, z, w
    glm::vec3 m_Velocity{0};
    glm::vec3 m_AngularVel{0};
    uint8_t m_AnimVehicleID = 0;
    uint8_t m_AnimCharacterID = 0;
    uint8_t m_CurrentLap = 0;
    uint16_t m_CurrentDistance = 0;
    bool m_OnBoostState = false;
};

struct RelayPacketSyncLZH
{
    void StreamEncoding(ByteWriter& to) const;
    void StreamDecoding(ByteReader& from);    // throws MalformedData
    bool operator==(const RelayPacketSyncLZH&) const = default;

    float m_Time = 0;
    glm::vec3 m_Position{0};
    glm::vec4 m_Rotation{0};
    glm::vec3 m_Velocity{0};
    glm::vec3 m_Accelation{0};
    glm::vec3 m_AngularVel{0};
    float m_SendRate = 0;
    int16_t m_AnimVehicleID = 0;
    int16_t m_AnimCharacterID = 0;
    uint8_t m_CurrentLap = 0;
    float m_CurrentDistance = 0;
    float m_CurrentSteer = 0;
    int16_t m_DriftAngle = 0;
    bool m_OnBoostState = false;
    bool m_OnSlipStream = false;
    bool m_OnDriftAction = false;
};
}    // namespace game::YxNetwork
