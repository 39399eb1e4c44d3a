// Records of channels and of moves between servers. The same quantity can have different integer
// types in different records.
#pragma once

#include "game/records/Record.h"

namespace game::LwNetClass
{
// The values follow from the order, with NONE as 0 and PK as 3, so inserting an enumerator
// renumbers the later ones on the wire. The records below store them as int16_t or int32_t, so the
// underlying type here doesn't set their wire size.
enum class LwChannelType : uint8_t
{
    NONE,
    NORMAL,
    PREMIUM,
    PK,
    MAX
};

struct TD_SHARED_CHANNEL_INFO
{
    uint16_t GameServerID = 0;
    uint32_t uidChannel = 0;
    int16_t ChannelType = 0;    // an LwChannelType
    // 32 bits here, but uint16_t in TD_MOVE_CHANNEL_INFO and int16_t in TD_REQ_MOVE_SERVER_INFO:
    // 40000 fits the first two and turns into -25536 in the last.
    int32_t ChannelID = 0;
    uint16_t PlayerCount = 0;

    LW_RECORD(TD_SHARED_CHANNEL_INFO, GameServerID, uidChannel, ChannelType, ChannelID, PlayerCount)
};

struct TD_DYNAMIC_CHANNEL_INFO
{
    uint16_t GameServerID = 0;
    uint32_t uidChannelMaster = 0;
    uint32_t uidChannel = 0;
    int16_t ChannelType = 0;    // an LwChannelType
    uint64_t uidOwnerPlayer = 0;
    // Encoding an absent password writes a zero length and leaves an empty text in this record, so
    // the reader can't tell absent from empty.
    Text strEnterKeyPW;    // the channel's password
    uint16_t PlayerCount = 0;

    LW_RECORD(TD_DYNAMIC_CHANNEL_INFO, GameServerID, uidChannelMaster, uidChannel, ChannelType,
              uidOwnerPlayer, strEnterKeyPW, PlayerCount)
};

struct TD_DYNAMIC_CHANNEL_ENTERED_PLAYER
{
    uint32_t uidChannel = 0;
    uint64_t uidPlayer = 0;

    LW_RECORD(TD_DYNAMIC_CHANNEL_ENTERED_PLAYER, uidChannel, uidPlayer)
};

struct TD_DELETE_DYNAMIC_CHANNEL
{
    uint32_t uidDynamicChannelMaster = 0;

    LW_RECORD(TD_DELETE_DYNAMIC_CHANNEL, uidDynamicChannelMaster)
};

// A channel's new player count.
struct TD_UPDATE_CHANNEL_INFO
{
    uint32_t uidChannel = 0;
    uint16_t PlayerCount = 0;

    LW_RECORD(TD_UPDATE_CHANNEL_INFO, uidChannel, PlayerCount)
};

// The four fields take 11 bytes whatever bDynamicChannel says, and the record doesn't check the
// flag against the identifiers.
struct TD_MOVE_CHANNEL_INFO
{
    int32_t nChannelType = 0;    // an LwChannelType
    bool bDynamicChannel = false;
    uint16_t ChannelID = 0;
    uint32_t uidDynamicChannelMaster = 0;

    LW_RECORD(TD_MOVE_CHANNEL_INFO, nChannelType, bDynamicChannel, ChannelID,
              uidDynamicChannelMaster)
};

struct TD_SYNC_CENTER_PLAYER_DATA
{
    int64_t uidPlayer = 0;

    LW_RECORD(TD_SYNC_CENTER_PLAYER_DATA, uidPlayer)
};

// With two players this takes 34 bytes: 14 for the channel, 4 for the count and 8 for each player.
// An absent tdSyncChannelData is written as 14 zero bytes, but an absent tdSyncPlayerData throws,
// so a channel without players needs an empty array.
struct TD_SYNC_CHANNEL_DATA
{
    Nested<TD_SHARED_CHANNEL_INFO> tdSyncChannelData;
    Array<TD_SYNC_CENTER_PLAYER_DATA> tdSyncPlayerData;

    LW_RECORD(TD_SYNC_CHANNEL_DATA, tdSyncChannelData, tdSyncPlayerData)
};

// A game server that the player can enter, and the channel to use there.
struct TD_POSSIBLE_ENTER_GAMESERVER_INFO
{
    Text strServerIP;
    int32_t nServerPort = 0;
    uint32_t uidEnterChannel = 0;

    LW_RECORD(TD_POSSIBLE_ENTER_GAMESERVER_INFO, strServerIP, nServerPort, uidEnterChannel)
};

struct TD_REQ_MOVE_SERVER_INFO
{
    uint16_t nTargetServerID = 0;
    int32_t nChannelType = 0;    // an LwChannelType
    int16_t ChannelID = 0;

    LW_RECORD(TD_REQ_MOVE_SERVER_INFO, nTargetServerID, nChannelType, ChannelID)
};

struct TD_RES_MOVE_SERVER_INFO
{
    uint16_t nTargetServerID = 0;
    Text strMoveServerIP;
    int32_t nMoveServerPort = 0;
    // Eight bytes on the wire, while the uidChannel of the channel records above takes four.
    uint64_t uidChannel = 0;

    LW_RECORD(TD_RES_MOVE_SERVER_INFO, nTargetServerID, strMoveServerIP, nMoveServerPort,
              uidChannel)
};

struct MoveGameServerInfo
{
    uint64_t ulAuthKey = 0;
    uint16_t nServerID = 0;
    Text strIP;
    int32_t nPort = 0;

    LW_RECORD(MoveGameServerInfo, ulAuthKey, nServerID, strIP, nPort)
};
}    // namespace game::LwNetClass
