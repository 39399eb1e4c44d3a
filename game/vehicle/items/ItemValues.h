// How items affect karts. All karts share these values, most of which are set from the tables. Some
// are never read, such as TurtleValues. The structs are separate from the item classes, which
// derive from them, because cars need the values, too.
//
// Times are in seconds, speeds in km/h, accelerations in km/h per second, lengths in metres.
#pragma once

#include "engine/math/Math.h"

namespace game
{
struct tagCarPartsInfo;

void SetEachValuesForItemSkill();    // reads the values from "c_SkillValues"
void SetItemValuesOfBody(const tagCarPartsInfo& body);

// How a hit shakes the camera.
struct HitValues
{
    static constexpr float m_CamShakeStr = 0.55f;
    static constexpr glm::vec3 m_CamShakeMinDir{-0.3f, -0.15f, -0.3f};
    static constexpr glm::vec3 m_CamShakeMaxDir{0.3f, 0.15f, 0.3f};
    static constexpr float m_CamShakeStrUpgrade = 0.88f;
    static constexpr glm::vec3 m_CamShakeMinDirUpgrade{-0.5f, -0.2f, -0.5f};
    static constexpr glm::vec3 m_CamShakeMaxDirUpgrade{0.5f, 0.2f, 0.5f};
    // In seconds. Items derived from TargetCheckingItem fail against the player's car this soon
    // after an item has hit it or worn off.
    static constexpr float unbeatableTime = 2;
};

struct MissileValues
{
    static inline float m_DurationStop = 1.5f;
    // Extra throw delay of items derived from TargetCheckingItem.
    static constexpr float m_TimeInterval = 0.2f;
};

struct HammerValues
{
    static inline float m_DurationDeAcceleration = 1.5f;
    static inline float m_DurationStop = 2.5f;
    static inline float m_SlowdownPerSec = 150;
    static inline float m_SpeedOnSlowDown = 30;
    static constexpr float m_FlatternSpringK = 2000;
    static constexpr float m_FlatternSpringDamp = 10;
    static constexpr float m_FlatternScale = 0.45f;
};

struct TurtleValues
{
    static inline float m_TurtleTime = 1.9f;
    static inline float m_TurtleUpgradeTime = 2.4f;
    static inline float m_SlowdownPerSec = 150;
    static inline float m_SpeedOnSlowDown = 30;
    static inline float m_SpeedOnSlowDownUpgrade = 10;
    static inline float m_SlowRadiusByWideTurtle = 2;
    static inline float m_SlowRadiusUpgrade = 9;
    static inline float m_SlowTimeInUpgradeRadius = 1;
};

struct WarpValues
{
    static inline float m_GateInSpawnDistance = 70;
    static inline float m_GateOutSpawnDistance = 115;
    static inline float m_GateUpgradeInSpawnDistance = 70;
    static inline float m_GateUpgradeOutSpawnDistance = 160;
    static inline float m_LifeTimeWarpGate = 3.5f;
    static inline float m_LifeTimeWarpGateUpgrade = 3.5f;

    // Unused: cars get no boost when they leave a warp gate.
    static inline float m_PecentOfSpeedUp = 18;
    static inline float m_SpeedUpRatioPerHour = 70;
    static inline float m_SpeedUpDuration = 2;
};

struct BananaValues
{
    static inline float m_DurationDeAcceleration = 2;
    static inline float m_SlowdownPerSec = 150;
    static inline float m_SpeedOnSlowDown = 30;
};

struct ThunderValues
{
    static inline float m_ThunderTime = 1;
    static inline float m_ThunderTimeUpgade = 1.5f;
    static inline float m_SlowdownPerSec = 150;
    static inline float m_SpeedOnSlowDown = 30;
};

struct IceBallValues
{
    static inline float m_LifeTimeIceField = 0.8f;
};

struct PaintValues
{
    static inline float m_PaintTime = 5;
    static inline float m_PaintTimeUpgrade = 5.2f;
    static inline float m_PaintCleanStartTime = 4;
};

struct DragonRushValues
{
    static inline float m_SpeedUpDuration = 0;
    static inline float m_PecentOfSpeedUp = 0;
    static inline float m_OtherVehicleForce = 500;
};

struct NitroValues
{
    static inline float m_SpeedUp = 20;
    static inline float m_SpeedUpRatioPerHour = 70;
    static inline float m_SpeedUpDuration = 2.6f;
    static inline float m_SpeedUpUpgrade = 50;
    static inline float m_SpeedUpRatioPerHourUpgrage = 70;
    static inline float m_SpeedUpDurationUpgarade = 3.6f;
};
}    // namespace game
