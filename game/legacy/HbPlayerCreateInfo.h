// What a player drives, as texts.
#pragma once

#include <string>

namespace game
{
namespace YxUtility
{
// The five ids of the older inventory's working parts: "20000000,20300000,0,20900000,0".
std::string MakeCurrentVehiclePartsString();
std::string MakeCurrentCharacterPartsString();    // "error": a character has no parts any more
}    // namespace YxUtility

struct HbPlayerCreateInfo
{
    std::string m_VehiclePartString = YxUtility::MakeCurrentVehiclePartsString();
    std::string m_CharacterPartString = YxUtility::MakeCurrentCharacterPartsString();
};
}    // namespace game
