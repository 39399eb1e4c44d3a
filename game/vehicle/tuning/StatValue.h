// Tuning values shared by all cars.
#pragma once

#include <string_view>

namespace game
{
// A value from c_VehicleStatValues. Returns `inPlaceOfNone` if it is missing, and warns unless that
// is 0.
float StatValue(std::string_view name, float inPlaceOfNone = 0);

// A value from cs_ConstFloatTable.
float ConstFloat(std::string_view name);
}    // namespace game
