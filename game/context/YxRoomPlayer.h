// One player of a room or of a race without one: who drives what, from which place on the grid.
#pragma once

#include "game/context/GameMode.h"
#include "game/data/HbItemUtil.h"

#include <limits>
#include <optional>
#include <string>
#include <vector>

namespace game
{
namespace YxNetwork::inline Common
{
struct AIPlayerInfo;
}

struct YxRoomPlayer
{
    // What only the game server knows of a player.
    struct ServerData
    {
        int32_t m_ServerSlot = 0;    // from 1
        uint64_t m_UID = 0;
        uint64_t m_Ping = 0;
        std::string m_UdpIP{};
        int32_t m_UdpPort = 0;
        std::string m_Nickname{};

        void Reset();    // nobody is behind it any more
    };

    // Who has no nickname is called "Player_" and his user id, if he has one.
    static YxRoomPlayer Create(int slot, std::string nickname, std::vector<int> vehicleParts,
                               int character, DqPlayerType type, bool isHost, DqTeamColor team,
                               int driver, std::optional<ServerData> serverData, int rating);
    // For a race without a server: no host, and no rating.
    static YxRoomPlayer Create(int slot, DqPlayerType type, std::vector<int> vehicleParts,
                               int character, std::string nickname, int driver, DqTeamColor team);
    // A computer driver of the web server's list.
    static YxRoomPlayer CreateAIPlayerFromServer(const YxNetwork::AIPlayerInfo& bot, eGameMode mode,
                                                 int slot);

    bool IsLocal() const { return m_PlayerType == DqPlayerType::LOCAL; }
    bool IsAI() const { return m_PlayerType == DqPlayerType::AI || m_AITableID > 0; }
    bool IsRemote() const
    {
        return m_PlayerType == DqPlayerType::REMOTE || (!IsLocal() && !IsAI());
    }
    void ChangeAIPlayer(int driver);    // a computer driver, by its row of the item database
    void ChangePlayer();                // a player elsewhere
    std::string ToString() const;

    // --- from the server's data ---
    static constexpr int32_t Unknown = std::numeric_limits<int32_t>::min();
    uint64_t Uuid() const { return m_ServerData ? m_ServerData->m_UID : 0; }
    uint64_t Ping() const { return m_ServerData ? m_ServerData->m_Ping : 0; }
    int32_t ServerSlot() const { return m_ServerData ? m_ServerData->m_ServerSlot : Unknown; }
    int32_t UdpPort() const { return m_ServerData ? m_ServerData->m_UdpPort : Unknown; }
    std::string UdpIP() const { return m_ServerData ? m_ServerData->m_UdpIP : ""; }
    void SetUDPPort(int32_t port);    // nothing without such data

    int m_Slot = 0;    // 0 to 5
    bool m_IsHost = false;
    std::string m_Nickname{};
    DqPlayerType m_PlayerType = DqPlayerType::LOCAL;
    std::vector<int> m_ArrayVehicleParts{};    // ids: body, spoiler, wheels, 0, paint
    int m_CharacterTopID = 0;
    DqAvatarClass m_AvatarClass = DqAvatarClass::TOTO;    // gives the voice, if the driver has none
    std::vector<LwPropertyInfo>
        m_PropertyInfoList{};    // the driver's skills; only without a server
    int m_AITableID = 0;    // the computer driver's row in the item database; at most 0 for people
    DqTeamColor m_Team = DqTeamColor::NONE;
    bool m_IsReadyInRoom = false;
    int m_Rating = 0;                            // of the league; -1 if it isn't known
    std::optional<ServerData> m_ServerData{};    // none for players made on this device
};
}    // namespace game
