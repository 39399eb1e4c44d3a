// The player's car and character as strings.
#pragma once

#include <string>

namespace game
{
namespace YxUtility
{
// The ids of the five current parts in the older inventory: "20000000,20300000,0,20900000,0".
std::string MakeCurrentVehiclePartsString();
// Always "error", because characters no longer have parts.
std::string MakeCurrentCharacterPartsString();
}    // namespace YxUtility

struct HbPlayerCreateInfo
{
    std::string m_VehiclePartString = YxUtility::MakeCurrentVehiclePartsString();
    std::string m_CharacterPartString = YxUtility::MakeCurrentCharacterPartsString();
};
}    // namespace game
