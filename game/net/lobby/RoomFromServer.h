// Builds a room and its players from the game server's tables. Each message type has its own
// tables, with nearly the same layout.
#pragma once

#include "game/context/YxRoomData.h"
#include "game/core/logs/YxLog.h"
#include "game/net/socket/WireLog.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxUserInfo.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Entering.h"

namespace game
{
// The server numbers the slots of a room from 1.
inline bool IsValidIndexAtRoom(int indexAtRoom)
{
    return indexAtRoom >= 1 && indexAtRoom <= YxRoomData::s_MaxPlayerCount;
}

// Check users and rooms from the server with these functions before you pass them to
// CreateFromServer or SetRoomInfoFromServer.
template <class User> bool IsValidUser(const User* user)
{
    return user && user->Equip() && IsValidIndexAtRoom(user->IndexAtRoom());
}
template <class RoomInfo> bool IsValidRoom(const RoomInfo* info)
{
    return info && info->Members() &&
           std::all_of(info->Members()->begin(), info->Members()->end(),
                       [](const auto* user) { return IsValidUser(user); });
}

template <class User> YxRoomPlayer CreateFromServer(const User& user, eGameMode mode)
{
    const YxAccountInfo& account = YxUserInfo::Get().Account();
    YxRoomPlayer::ServerData server{.m_ServerSlot = user.IndexAtRoom(),
                                    .m_UID = user.Uuid(),
                                    .m_Ping = user.PingValue(),
                                    .m_UdpIP = std::string(YxNetwork::TextOf(user.ClientUdpIp())),
                                    .m_UdpPort = user.ClientUdpPort(),
                                    .m_Nickname = account.Nickname()};
    // The answer to creating a room has no nickname, because its only member is this player.
    if constexpr (requires { user.NickName(); })
    {
        server.m_Nickname = YxNetwork::TextOf(user.NickName());
        YxLog::Nor("JoinUser ", server.m_Nickname);
        LogOnScreen("[join]- Uuid : {0} ClientUdpIp : {1} ClientUdpPort : {2} -END", server.m_UID,
                    server.m_UdpIP, server.m_UdpPort);
    }

    const auto& equip = *user.Equip();
    const DqTeamColor team = user.IndexAtRoom() % 2 ? DqTeamColor::RED : DqTeamColor::BLUE;
    return YxRoomPlayer::Create(
        user.IndexAtRoom() - 1, server.m_Nickname,
        {equip.Car(), equip.Spoiler(), equip.Tire(), 0, 0}, equip.Character(),
        user.Uuid() == account.AccountUID() ? DqPlayerType::LOCAL : DqPlayerType::REMOTE,
        user.IsHost(), mode == eGameMode::ITEMTEAM ? team : DqTeamColor::NONE, -1, server, -1);
}

// Expects an empty room whose mode is already set.
template <class RoomInfo> void SetRoomInfoFromServer(YxRoomData& room, const RoomInfo& info)
{
    room.SetHost(std::is_same_v<RoomInfo, TRVNetwork::Room::Parameter::Create::RoomInfo>);
    const YxTrackData* const track = YxDataManager::Get().GetTrackData(info.MapId());
    room.SetTrackData(track ? std::optional(*track) : std::nullopt);
    if (!track)
        engine::LogError("Error MapID");
    room.SetServerRoomNumber(info.IdentifyingNumber());
    for (const auto* const user : *info.Members())
        room.AddRoomPlayer(CreateFromServer(*user, room.CurrentGameMode()));
}
}    // namespace game
