/*
 * Looks up tuning numbers by name, and warns once when a missing stat is replaced by its default.
 */
#include "game/vehicle/tuning/StatValue.h"

#include "engine/base/Log.h"
#include "game/data/YxCSVDataPool.h"

namespace game
{
float StatValue(std::string_view name, float defaultValue)
{
    float value = 0;
    // With a default of 0, a missing name counts as normal and logs nothing.
    if (YxCSVDataPool::Init().IfVehicleStatValues.TryGetValue(name, value) || defaultValue == 0)
        return value;
    engine::WarnOnce("c_VehicleStatValues: " + std::string(name) +
                     " is missing, karts use the default " + std::to_string(defaultValue));
    return defaultValue;
}

float ConstFloat(std::string_view name)
{
    return YxCSVDataPool::Init().IfConstFloatInfo.GetValue(name);
}
}    // namespace game
