// A car's stats, summed over their sources. In races, only parts and equipment contribute.
#pragma once

#include "engine/object/Component.h"

#include <array>

namespace game
{
class YxVehicleBase;
struct skillValues;

class YxVehicleStats : public engine::Component
{
    COMPONENT(YxVehicleStats, engine::Component)

public:
    enum TYPE
    {
        PARTS,
        CONSUME,
        CHARACTER,
        EQUIP,
        END
    };

    // `stats` holds top speed, acceleration, handling and power.
    void InitializeStats(const std::array<float, 4>& stats, TYPE type);
    void Apply();    // sums the stats and passes them to the car on the same object
    static void SetEachSkillValuesFromTable(YxVehicleBase& car, const skillValues& values);

    std::array<float, 4> m_ArrayStatTotal{};

private:
    std::array<std::array<float, END>, 4> m_Stats{};
};
}    // namespace game
