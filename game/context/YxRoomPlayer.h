// A player in a room, or in a race that has no room: driver, kart and grid position.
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
    // What the game server sends about a player in an online room.
    struct ServerData
    {
        int32_t m_ServerSlot = 0;    // starts at 1
        uint64_t m_UID = 0;
        uint64_t m_Ping = 0;
        std::string m_UdpIP{};
        int32_t m_UdpPort = 0;
        std::string m_Nickname{};

        void Reset();    // clears the user id and IP address, once the player has left
    };

    // An empty nickname becomes "Player_" followed by the user id, if there is one.
    static YxRoomPlayer Create(int slot, std::string nickname, std::vector<int> vehicleParts,
                               int character, DqPlayerType type, bool isHost, DqTeamColor team,
                               int driver, std::optional<ServerData> serverData, int rating);
    // For players outside online rooms: no host and no rating.
    static YxRoomPlayer Create(int slot, DqPlayerType type, std::vector<int> vehicleParts,
                               int character, std::string nickname, int driver, DqTeamColor team);
    // A computer driver from the web server's list.
    static YxRoomPlayer CreateAIPlayerFromServer(const YxNetwork::AIPlayerInfo& bot, eGameMode mode,
                                                 int slot);

    bool IsLocal() const { return m_PlayerType == DqPlayerType::LOCAL; }
    bool IsAI() const { return m_PlayerType == DqPlayerType::AI || m_AITableID > 0; }
    bool IsRemote() const
    {
        return m_PlayerType == DqPlayerType::REMOTE || (!IsLocal() && !IsAI());
    }
    void ChangeAIPlayer(int driver);    // `driver` is a row in the item database
    void ChangePlayer();                // becomes a player on another device
    std::string ToString() const;

    // --- from the server's data ---
    static constexpr int32_t Unknown = std::numeric_limits<int32_t>::min();
    uint64_t Uuid() const { return m_ServerData ? m_ServerData->m_UID : 0; }
    uint64_t Ping() const { return m_ServerData ? m_ServerData->m_Ping : 0; }
    int32_t ServerSlot() const { return m_ServerData ? m_ServerData->m_ServerSlot : Unknown; }
    int32_t UdpPort() const { return m_ServerData ? m_ServerData->m_UdpPort : Unknown; }
    std::string UdpIP() const { return m_ServerData ? m_ServerData->m_UdpIP : ""; }
    void SetUDPPort(int32_t port);    // does nothing without server data

    int m_Slot = 0;    // 0 to 5
    bool m_IsHost = false;
    std::string m_Nickname{};
    DqPlayerType m_PlayerType = DqPlayerType::LOCAL;
    std::vector<int> m_ArrayVehicleParts{};    // ids: body, spoiler, wheels, 0, paint
    int m_CharacterTopID = 0;
    // Determines the voice if the character table has none.
    DqAvatarClass m_AvatarClass = DqAvatarClass::TOTO;
    // The driver's skills. Only the play tool reads them, for its log.
    std::vector<LwPropertyInfo> m_PropertyInfoList{};
    // A computer driver's row in the item database; 0 or -1 if there is none.
    int m_AITableID = 0;
    DqTeamColor m_Team = DqTeamColor::NONE;
    bool m_IsReadyInRoom = false;
    int m_Rating = 0;                            // league rating; -1 if unknown
    std::optional<ServerData> m_ServerData{};    // null outside online rooms
};
}    // namespace game
