/*
 * Builds the two strings that HbPlayerCreateInfo uses as its defaults; the car's string reflects
 * the inventory at the moment of the call.
 */
#include "game/legacy/HbPlayerCreateInfo.h"

#include "game/data/YxGlobals.h"
#include "game/legacy/HbInventory.h"

namespace game::YxUtility
{
std::string MakeCurrentVehiclePartsString()
{
    std::string text;
    for (const int32_t itemId :
         YxGlobals::s_ScriptInventoryM().m_Vehicle.GetCurrnetVehiclePartsArray())
        text += (text.empty() ? "" : ",") + std::to_string(itemId);
    return text;
}

std::string MakeCurrentCharacterPartsString()
{
    return "error";
}
}    // namespace game::YxUtility
