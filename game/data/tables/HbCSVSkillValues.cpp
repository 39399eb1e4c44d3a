/*
 * Copies named values from the table into the fields of a skillValues. One list, AllValues, pairs
 * each name with its field and drives both GetValues and Names, so the two can't disagree.
 */
#include "game/data/tables/HbCSVSkillValues.h"

#include "engine/reflect/ForEach.h"

namespace game
{
namespace
{
// One pairing of a name in the table with the field that receives its value.
struct SkillValue
{
    std::string_view name;
    // A pointer to member, so it can be applied to whichever skillValues is being filled.
    float skillValues::*field;
};

// Names in the table are the field names without "m_", except AdditionalSpeedByUpgradeNitro.
#define SKILL_VALUE(field) {std::string_view(#field).substr(2), &skillValues::field},
// The macro cuts two characters: m_MulSteerAbs is looked up as "MulSteerAbs". Renaming a field
// therefore changes the name expected in the table. The first entry is written out because its
// field is spelled "Upgarade" and the table's name isn't. A field left out here would stay 0 and
// be absent from Names().
constexpr SkillValue AllValues[] = {
    {"AdditionalSpeedByUpgradeNitro", &skillValues::m_AdditionalSpeedByUpgaradeNitro},
    ENGINE_FOR_EACH(
        SKILL_VALUE, m_PowerMoveAffectRatio, m_MulDecreaseRatio, m_MulSteerAbs,
        m_MulNitroOilMastery, m_MulLapBoosterMastery, m_DurationStopByMissile,
        m_DurationSlowDownByHammer, m_DurationStopByUpgradeHammer, m_SlowDownPerSecByHammer,
        m_MinSpeedByHammer, m_DurationSlowDownbyTurtle, m_DurationSlowDownByUpgradeTurtle,
        m_SlowDownPerSecByTurtle, m_MinSpeedByTurtle, m_MinSpeedByUpgradeTurtle,
        m_RadiusSlowDownByWideTurtle, m_RadiusSlowDownByUpgradeTurtle,
        m_DurationSlowDownInRadiusOfUpgradeTurtle, m_DurationSpeedUpByNitro,
        m_DurationSpeedUpByUpgaradeNitro, m_AdditionalSpeedByNitro, m_DistanceGateInSpawnByWarp,
        m_DistanceGateOutSpawnByWarp, m_DistanceGateInSpawnByUpgradeWarp,
        m_DistanceGateOutSpawnByUpgradeWarp, m_LifeTimeOfWarpGate, m_LifeTimeOfUpgradeWarpGate,
        m_DurationSlowDownByBanana, m_SlowDownPerSecByBanana, m_MinSpeedByBanana,
        m_DurationSlowDownByThunder, m_DurationStopByUpgradeThunder, m_SlowDownPerSecByThunder,
        m_MinSpeedByThunder, m_LifeTimeIceField, m_LifeTimeUpgradeIceField, m_CapturedTimeIcePoly,
        m_CapturedTimeIceCube, m_MagneticFieldSlowTime, m_MagneticFieldSlowDownPerHour,
        m_MagneticFieldSlowDownPerHourUpgrade, m_MagneticFieldSlowDownPercent, m_PaintDuration,
        m_PaintUpgradeDuration, m_PaintCleanStartTime, m_DragonDuration, m_DragonSpeedUpRatio,
        m_DragonOtherVehicleForce)};
}    // namespace

skillValues HbCSVSkillValues::GetValues() const
{
    skillValues values;
    for (const SkillValue& each : AllValues)
        values.*each.field = GetValue(each.name);
    return values;
}

// The views point to string literals, so they stay valid for the whole run.
std::vector<std::string_view> HbCSVSkillValues::Names()
{
    std::vector<std::string_view> names;
    for (const SkillValue& each : AllValues)
        names.push_back(each.name);
    return names;
}
}    // namespace game
