// Tuning values shared by all cars.
#pragma once

#include <string_view>

namespace game
{
// Reads a value from c_VehicleStatValues. If it is missing, returns `inPlaceOfNone`, and logs a
// warning unless that is 0.
float StatValue(std::string_view name, float inPlaceOfNone = 0);

// Reads a value from cs_ConstFloatTable.
float ConstFloat(std::string_view name);
}    // namespace game
