/*
 * Looks up game servers by id and empties the shared tables.
 */
#include "game/player/YxShareData.h"

namespace game
{
const YxNetwork::NWorkingServer* YxShareData::TryGetWorkingServer(const std::string& serverId)
{
    const auto found = ActiveWorkingServerList.find(serverId);
    // Points into the map, so it must not be used after that entry is erased.
    return found == ActiveWorkingServerList.end() ? nullptr : &found->second;
}

void YxShareData::ClearTables()
{
    sChannelList.clear();
    sCountryList.clear();
    sPaintList.clear();
    sPetList.clear();
    sShopList.clear();
    sChestUnitList.clear();
    sSkillList.clear();
    sLevelList.clear();
    sTopicList.clear();
}
}    // namespace game
