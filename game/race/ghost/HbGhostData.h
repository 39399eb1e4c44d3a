// One recorded run: the car, its time, and its motion step by step.
#pragma once

#include "game/context/SyncPacket.h"
#include "game/data/HbItemUtil.h"

#include <vector>

namespace game
{
struct HbGhostDataUnit
{
    SyncData getSyncData() const;
    bool operator==(const HbGhostDataUnit&) const = default;

    int16_t m_AnimVehicleID = 0;
    int16_t m_AnimCharacterID = 0;
    bool m_OnBoostState = false;
    float m_Time = 0;    // seconds
    glm::vec3 m_Position{0};
    glm::quat m_Rotation = engine::NoRotation;
    glm::vec3 m_Velocity{0};
    glm::vec3 m_AngularVel{0};
    float m_SendRate = 0;
};

struct HbGhostData
{
    // Samples are accepted only between init and close.
    void init() { m_IsInit = true; }
    void close() { m_IsInit = false; }
    bool isReady() const { return m_IsInit; }
    void pushData(const HbGhostDataUnit& sample);

    bool operator==(const HbGhostData&) const = default;

    std::vector<HbGhostDataUnit> m_DataList;    // in recording order
    bool m_IsInit = false;
    int32_t m_TrackID = 0;
    float m_MaxSpeed = 0;
    float m_Accel = 0;
    float m_Handle = 0;
    float m_Turbo = 0;
    int32_t m_BodyID = 0;
    int32_t m_WheelID = 0;
    int32_t m_SpoilerID = 0;
    DqAvatarClass m_AvatarClass{};
    int32_t m_CharacterTopID = 0;
    int32_t m_PaintID = 0;
    float m_RecordTime = 0;    // seconds
};
}    // namespace game
