/*
 * Copies item values from the tables into the static members that the item classes and cars read.
 * One function takes the values common to the race from the skill table, the other takes the boost
 * values from a car body. They write different members, so neither undoes the other and their
 * order doesn't matter. As the members are static, a later call replaces the values for all karts.
 */
#include "game/vehicle/items/ItemValues.h"

#include "game/data/YxCSVDataPool.h"

namespace game
{
void SetEachValuesForItemSkill()
{
    // The values are copied without a range check, so a zero in the table replaces a default as
    // well.
    const skillValues values = YxCSVDataPool::Init().IfSkillValues.GetValues();

    MissileValues::m_DurationStop = values.m_DurationStopByMissile;

    HammerValues::m_DurationDeAcceleration = values.m_DurationSlowDownByHammer;
    // This stop time belongs to the upgraded hammer, whereas the duration above is that of a
    // slow-down.
    HammerValues::m_DurationStop = values.m_DurationStopByUpgradeHammer;
    // A rate in km/h per second: at 150, dropping from 180 to 30 km/h takes one second.
    HammerValues::m_SlowdownPerSec = values.m_SlowDownPerSecByHammer;
    HammerValues::m_SpeedOnSlowDown = values.m_MinSpeedByHammer;

    TurtleValues::m_TurtleTime = values.m_DurationSlowDownbyTurtle;
    TurtleValues::m_TurtleUpgradeTime = values.m_DurationSlowDownByUpgradeTurtle;
    TurtleValues::m_SlowdownPerSec = values.m_SlowDownPerSecByTurtle;
    TurtleValues::m_SpeedOnSlowDown = values.m_MinSpeedByTurtle;
    TurtleValues::m_SpeedOnSlowDownUpgrade = values.m_MinSpeedByUpgradeTurtle;
    TurtleValues::m_SlowRadiusByWideTurtle = values.m_RadiusSlowDownByWideTurtle;
    TurtleValues::m_SlowRadiusUpgrade = values.m_RadiusSlowDownByUpgradeTurtle;
    TurtleValues::m_SlowTimeInUpgradeRadius = values.m_DurationSlowDownInRadiusOfUpgradeTurtle;

    WarpValues::m_GateInSpawnDistance = values.m_DistanceGateInSpawnByWarp;
    WarpValues::m_GateOutSpawnDistance = values.m_DistanceGateOutSpawnByWarp;
    WarpValues::m_GateUpgradeInSpawnDistance = values.m_DistanceGateInSpawnByUpgradeWarp;
    WarpValues::m_GateUpgradeOutSpawnDistance = values.m_DistanceGateOutSpawnByUpgradeWarp;
    WarpValues::m_LifeTimeWarpGate = values.m_LifeTimeOfWarpGate;
    WarpValues::m_LifeTimeWarpGateUpgrade = values.m_LifeTimeOfUpgradeWarpGate;

    BananaValues::m_DurationDeAcceleration = values.m_DurationSlowDownByBanana;
    BananaValues::m_SlowdownPerSec = values.m_SlowDownPerSecByBanana;
    BananaValues::m_SpeedOnSlowDown = values.m_MinSpeedByBanana;

    ThunderValues::m_ThunderTime = values.m_DurationSlowDownByThunder;
    // The two thunder times measure different things: the first is the length of a slow-down, this
    // one the length of a stop.
    ThunderValues::m_ThunderTimeUpgade = values.m_DurationStopByUpgradeThunder;
    ThunderValues::m_SlowdownPerSec = values.m_SlowDownPerSecByThunder;
    ThunderValues::m_SpeedOnSlowDown = values.m_MinSpeedByThunder;

    IceBallValues::m_LifeTimeIceField = values.m_LifeTimeIceField;

    PaintValues::m_PaintTime = values.m_PaintDuration;
    PaintValues::m_PaintTimeUpgrade = values.m_PaintUpgradeDuration;
    PaintValues::m_PaintCleanStartTime = values.m_PaintCleanStartTime;

    // The duration and the speed-up start at 0, unlike the other defaults, so they mean nothing
    // until this function has run.
    DragonRushValues::m_SpeedUpDuration = values.m_DragonDuration;
    DragonRushValues::m_PecentOfSpeedUp = values.m_DragonSpeedUpRatio;
    DragonRushValues::m_OtherVehicleForce = values.m_DragonOtherVehicleForce;
}

void SetItemValuesOfBody(const tagCarPartsInfo& body)
{
    // These share a struct with the gate values but come from the body, so
    // SetEachValuesForItemSkill leaves them alone.
    WarpValues::m_PecentOfSpeedUp = body.f_warp_booster_spped;
    WarpValues::m_SpeedUpRatioPerHour = body.f_warp_booster_accel;
    WarpValues::m_SpeedUpDuration = body.f_warp_booster_time;

    // The rate determines how soon the extra speed is reached: at 70 km/h per second, 20 km/h take
    // about 0.29 seconds and the 50 km/h of the upgrade about 0.71.
    NitroValues::m_SpeedUp = body.f_nirto_item_speed;
    NitroValues::m_SpeedUpRatioPerHour = body.f_nirto_item_accel;
    NitroValues::m_SpeedUpDuration = body.f_nitro_item_time;
    NitroValues::m_SpeedUpUpgrade = body.f_nitro_upgrade_item_speed;
    NitroValues::m_SpeedUpRatioPerHourUpgrage = body.f_nitro_upgrade_item_accel;
    NitroValues::m_SpeedUpDurationUpgarade = body.f_nitro_upgrade_item_time;
}
}    // namespace game
