// Records for matchmaking, rooms, announcements, and events created by the operators.
#pragma once

#include "game/records/Record.h"

namespace game::LwNetClass
{
enum class LwGameRoomGroup : int16_t
{
    NONE,
    E_COMMON_NORMAL,
    E_CHANNEL_NORMAL,
    E_CHANNEL_PREMIUM,
    E_CHANNEL_PK,
    MAX
};

struct TD_MATCHING_REGISTER_DATA
{
    int16_t sGameRoomGroup = 0;    // an LwGameRoomGroup
    int16_t sGameMode = 0;
    int32_t nEloPoint = 0;
    uint8_t MatchingType = 0;

    LW_RECORD(TD_MATCHING_REGISTER_DATA, sGameRoomGroup, sGameMode, nEloPoint, MatchingType)
};

// A game room offered by matchmaking.
struct TD_MATCHING_GAMEROOM_DATA
{
    uint64_t ulGameRoomUID = 0;
    int16_t sGameRoomGroup = 0;    // an LwGameRoomGroup
    int16_t sGameMode = 0;
    uint8_t byCapacity = 0;
    uint32_t unGameServerID = 0;
    bool bIsPublic = false;

    LW_RECORD(TD_MATCHING_GAMEROOM_DATA, ulGameRoomUID, sGameRoomGroup, sGameMode, byCapacity,
              unGameServerID, bIsPublic)
};

// The room that a TD_SYNC_ROOM_DATA describes. Has the same layout as TD_MATCHING_GAMEROOM_DATA.
struct TD_SYNC_MATCH_ROOM_DATA
{
    uint64_t ulGameRoomUID = 0;
    int16_t sGameRoomGroup = 0;    // an LwGameRoomGroup
    int16_t sGameMode = 0;
    uint8_t byCapacity = 0;
    uint32_t unGameServerID = 0;
    bool bIsPublic = false;

    LW_RECORD(TD_SYNC_MATCH_ROOM_DATA, ulGameRoomUID, sGameRoomGroup, sGameMode, byCapacity,
              unGameServerID, bIsPublic)
};

struct TD_SYNC_MATCH_PLAYER_DATA
{
    uint32_t unClientID = 0;
    int64_t uidPlayer = 0;
    int32_t nEloPoint = 0;
    int16_t nEloStressPoint = 0;

    LW_RECORD(TD_SYNC_MATCH_PLAYER_DATA, unClientID, uidPlayer, nEloPoint, nEloStressPoint)
};

struct TD_SYNC_MATCH_AI_DATA
{
    uint8_t byAICnt = 0;

    LW_RECORD(TD_SYNC_MATCH_AI_DATA, byAICnt)
};

struct TD_SYNC_ROOM_DATA
{
    Nested<TD_SYNC_MATCH_ROOM_DATA> tdSyncRoomData;
    Array<TD_SYNC_MATCH_PLAYER_DATA> tdSyncPlayerData;
    Nested<TD_SYNC_MATCH_AI_DATA> tdSyncAIData;

    LW_RECORD(TD_SYNC_ROOM_DATA, tdSyncRoomData, tdSyncPlayerData, tdSyncAIData)
};

struct TD_KICK_USER_DATA
{
    int64_t lKickUserUID = 0;
    uint64_t ulGameRoomUID = 0;
    uint8_t bySlot = 0;

    LW_RECORD(TD_KICK_USER_DATA, lKickUserUID, ulGameRoomUID, bySlot)
};

// The extra data of an announcement about a player.
struct TD_ANNOUNCE_EXTEND_DATA
{
    Text Nickname;
    int32_t nItemID = 0;
    int32_t nTrackID = 0;
    uint8_t RaceRanking = 0;

    LW_RECORD(TD_ANNOUNCE_EXTEND_DATA, Nickname, nItemID, nTrackID, RaceRanking)
};

// The reward rates that an event sets for one track and game mode until endDate.
struct TD_EVENT_GAME_REWARD_POLICY
{
    int64_t SeqID = 0;
    int32_t trackID = 0;
    uint8_t gameMode = 0;
    // The next four fields are reward rates.
    uint8_t expMP = 0;
    uint8_t pointMP = 0;
    uint8_t goldMP = 0;
    uint8_t magicBoxMP = 0;
    int64_t endDate = 0;

    LW_RECORD(TD_EVENT_GAME_REWARD_POLICY, SeqID, trackID, gameMode, expMP, pointMP, goldMP,
              magicBoxMP, endDate)
};

// An event created with the operators' tool.
struct TD_TOOL_EVENT_DATA
{
    int64_t SeqID = 0;
    int64_t nStartTicks = 0;
    int64_t nEndTicks = 0;
    uint8_t nState = 0;
    int32_t nCmdType = 0;
    Text strJsonData;
    Text Comment;

    LW_RECORD(TD_TOOL_EVENT_DATA, SeqID, nStartTicks, nEndTicks, nState, nCmdType, strJsonData,
              Comment)
};
}    // namespace game::LwNetClass
