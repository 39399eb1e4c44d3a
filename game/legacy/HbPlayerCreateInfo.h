// The player's car and character as strings.
#pragma once

#include <string>

namespace game
{
namespace YxUtility
{
// The ids of the older inventory's five working parts: "20000000,20300000,0,20900000,0".
std::string MakeCurrentVehiclePartsString();
std::string MakeCurrentCharacterPartsString();    // "error": characters no longer have parts
}    // namespace YxUtility

struct HbPlayerCreateInfo
{
    std::string m_VehiclePartString = YxUtility::MakeCurrentVehiclePartsString();
    std::string m_CharacterPartString = YxUtility::MakeCurrentCharacterPartsString();
};
}    // namespace game
