// Tuning values shared by all cars.
#pragma once

#include <string_view>

namespace game
{
// Reads a value from c_VehicleStatValues, or returns `inPlaceOfNone` if it is missing. Logs a
// warning in that case, unless `inPlaceOfNone` is 0.
float StatValue(std::string_view name, float inPlaceOfNone = 0);

// Reads a value from cs_ConstFloatTable.
float ConstFloat(std::string_view name);
}    // namespace game
