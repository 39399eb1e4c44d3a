// Tuning values shared by all cars.
#pragma once

#include <string_view>

namespace game
{
// Reads a value from c_VehicleStatValues, or returns `defaultValue` if it is missing. Logs a
// warning in that case, unless `defaultValue` is 0.
float StatValue(std::string_view name, float defaultValue = 0);

// Reads a value from cs_ConstFloatTable.
float ConstFloat(std::string_view name);
}    // namespace game
