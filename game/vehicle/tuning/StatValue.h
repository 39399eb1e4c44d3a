// The tuning that all cars share.
#pragma once

#include <string_view>

namespace game
{
// A value of c_VehicleStatValues. A missing one is 0, but where that would ruin the drive.
float StatValue(std::string_view name, float inPlaceOfNone = 0);

// A value of cs_ConstFloatTable.
float ConstFloat(std::string_view name);
}    // namespace game
