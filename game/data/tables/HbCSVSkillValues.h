// Numbers that define what items do to karts.
#pragma once

#include "game/data/tables/NamedValueTables.h"

namespace game
{
// Durations and lifetimes are in seconds, speeds in km/h, radii and distances in metres.
struct skillValues
{
    // These five have no effect in races.
    float m_PowerMoveAffectRatio = 0;
    // Looked up as "MulDecreaseRatio"; the other names are formed the same way, with one exception
    // below.
    float m_MulDecreaseRatio = 0;
    float m_MulSteerAbs = 0;
    float m_MulNitroOilMastery = 0;
    float m_MulLapBoosterMastery = 0;

    // A new field must also be added to AllValues in the source file, or GetValues never fills it.
    float m_DurationStopByMissile = 0;
    float m_DurationSlowDownByHammer = 0;
    float m_DurationStopByUpgradeHammer = 0;
    float m_SlowDownPerSecByHammer = 0;
    float m_MinSpeedByHammer = 0;
    // The small "b" in "byTurtle" is part of the name in the table.
    float m_DurationSlowDownbyTurtle = 0;
    float m_DurationSlowDownByUpgradeTurtle = 0;
    float m_SlowDownPerSecByTurtle = 0;
    float m_MinSpeedByTurtle = 0;
    float m_MinSpeedByUpgradeTurtle = 0;
    float m_RadiusSlowDownByWideTurtle = 0;
    float m_RadiusSlowDownByUpgradeTurtle = 0;
    float m_DurationSlowDownInRadiusOfUpgradeTurtle = 0;

    float m_DurationSpeedUpByNitro = 0;
    // The table's name has the spelling "Upgarade" too, so correcting it here alone would break
    // the lookup.
    float m_DurationSpeedUpByUpgaradeNitro = 0;
    float m_AdditionalSpeedByNitro = 0;
    // The exception: its name in the table is "AdditionalSpeedByUpgradeNitro", paired with this
    // field by hand.
    float m_AdditionalSpeedByUpgaradeNitro = 0;
    float m_DistanceGateInSpawnByWarp = 0;
    float m_DistanceGateOutSpawnByWarp = 0;
    float m_DistanceGateInSpawnByUpgradeWarp = 0;
    float m_DistanceGateOutSpawnByUpgradeWarp = 0;
    float m_LifeTimeOfWarpGate = 0;
    float m_LifeTimeOfUpgradeWarpGate = 0;

    float m_DurationSlowDownByBanana = 0;
    float m_SlowDownPerSecByBanana = 0;
    float m_MinSpeedByBanana = 0;
    float m_DurationSlowDownByThunder = 0;
    float m_DurationStopByUpgradeThunder = 0;
    float m_SlowDownPerSecByThunder = 0;
    float m_MinSpeedByThunder = 0;

    // The ice field names have no "Of", unlike those of the warp gates, and the table's names
    // follow suit.
    float m_LifeTimeIceField = 0;
    float m_LifeTimeUpgradeIceField = 0;
    float m_CapturedTimeIcePoly = 0;
    float m_CapturedTimeIceCube = 0;
    float m_MagneticFieldSlowTime = 0;
    float m_MagneticFieldSlowDownPerHour = 0;
    float m_MagneticFieldSlowDownPerHourUpgrade = 0;
    float m_MagneticFieldSlowDownPercent = 0;
    float m_PaintDuration = 0;
    float m_PaintUpgradeDuration = 0;
    float m_PaintCleanStartTime = 0;
    float m_DragonDuration = 0;
    float m_DragonSpeedUpRatio = 0;
    float m_DragonOtherVehicleForce = 0;
};

// Looks values up by name and gathers them into a skillValues. GetValues repeats every lookup and
// returns a new struct on each call, so keep the result if several fields are needed.
class HbCSVSkillValues : public NamedValueTable<float>
{
public:
    HbCSVSkillValues() : NamedValueTable("c_SkillValues") {}

    // All values; 0 for those missing from the table.
    skillValues GetValues() const;

    // Needs no loaded table, so its result can be used to check one for missing names.
    static std::vector<std::string_view> Names();    // names that the table should contain
};
}    // namespace game
