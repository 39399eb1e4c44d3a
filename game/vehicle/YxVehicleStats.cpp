/*
 * Keeps each source's share of a car's stats and turns the sums into performance values.
 * InitializeStats only stores, so a change reaches the car when Apply runs next.
 */
#include "game/vehicle/YxVehicleStats.h"

#include "game/data/YxCSVDataPool.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxVehicleStats)

// Ignores the handling stat, because Drive::Tune calculates it.
void YxVehicleStats::InitializeStats(const std::array<float, 4>& stats, TYPE type)
{
    // Overwrites this source's earlier values, so a repeated call doesn't count them twice. `type`
    // is an array index and must be below END.
    m_Stats[0][type] = stats[0];
    m_Stats[1][type] = stats[1];
    m_Stats[3][type] = stats[3];
}

void YxVehicleStats::Apply()
{
    YxVehicleBase* const car = Get<YxVehicleBase>();
    if (!car)
        return;
    for (size_t stat = 0; stat < m_Stats.size(); ++stat)
    {
        // Starting from zero lets Apply run repeatedly without the totals growing.
        m_ArrayStatTotal[stat] = 0;
        for (const float source : m_Stats[stat])
            m_ArrayStatTotal[stat] += source;
    }
    SetEachSkillValuesFromTable(*car, YxCSVDataPool::Init().IfSkillValues.GetValues());
    // Index 2, handling, isn't passed on. Its total stays 0, because InitializeStats never stores
    // it.
    car->m_Performance.RefreshValuesAffectedBySpeedStat(m_ArrayStatTotal[0]);
    car->m_Performance.RefreshValuesAffectedByAccelStat(m_ArrayStatTotal[1]);
    car->m_Performance.RefreshValuesAffectedByPowerStat(m_ArrayStatTotal[3]);
}

void YxVehicleStats::SetEachSkillValuesFromTable(YxVehicleBase& car, const skillValues& values)
{
    car.m_Performance.SetEachSkillValues(values);
}
}    // namespace game
