// The game servers, their rooms, and shared tables that are stored as received.
#pragma once

#include "game/protocol/web/SharedTableRecords.h"
#include "game/protocol/web/SignInRecords.h"

#include <map>

namespace game
{
// A room as the game server lists it.
struct ListedRoom
{
    uint16_t No = 0;
    uint16_t SyncNumber = 0;
    uint16_t MatchingNumber = 0;
    uint8_t CurrentUser = 0;
    uint8_t MaxUser = 0;
};

struct YxShareData
{
    // Returns null if ActiveWorkingServerList doesn't contain this id.
    static const YxNetwork::NWorkingServer* TryGetWorkingServer(const std::string& serverId);

    // The game servers by id, and the server in use. At sign-in, both are set to the one server
    // that the web server assigns.
    inline static std::map<std::string, YxNetwork::NWorkingServer> ActiveWorkingServerList;
    inline static std::optional<YxNetwork::NWorkingServer> CurrentWorkingServer;

    // The game server's latest list of rooms, by match number.
    inline static std::map<uint16_t, ListedRoom> roomList;

    static void ClearTables();    // keeps the servers and rooms

    inline static std::vector<YxNetwork::S_Channel> sChannelList;
    inline static std::vector<YxNetwork::S_COUNTRY> sCountryList;
    inline static std::vector<YxNetwork::S_PAINT> sPaintList;
    inline static std::vector<YxNetwork::S_PET> sPetList;
    inline static std::vector<YxNetwork::S_SHOP> sShopList;
    inline static std::vector<YxNetwork::S_CHEST_UNIT> sChestUnitList;
    inline static std::vector<YxNetwork::S_SKILL> sSkillList;
    inline static std::vector<YxNetwork::S_LEVEL> sLevelList;
    inline static std::vector<YxNetwork::S_TOPIC> sTopicList;
};
}    // namespace game
