#pragma once

#include "game/records/Record.h"

namespace game::LwNetClass
{
enum class LwLeagueClass : uint8_t
{
    NONE,
    BRONZE_CLASS,
    SILVER_CLASS,
    GOLD_CLASS,
    PLATINUM_CLASS,
    DIA_CLASS,
    MASTER_CLASS,
    CHALLENGER_CLASS,
    TITAN_CLASS,
    CHAMPION_CLASS,
    MAX
};

// A player's standing in one game mode. Not to be confused with LwLeagueInfo and game::LeagueInfo.
struct LeagueInfo
{
    int64_t UserUID = 0;
    uint8_t GameMode = 0;
    int32_t Rank = 0;
    int32_t RatingPoint = 0;
    int32_t HighRatingPoint = 0;
    uint8_t LeagueClass = 0;    // an LwLeagueClass
    int32_t WinCount = 0;
    int32_t LoseCount = 0;
    int32_t DrawCount = 0;

    LW_RECORD(LeagueInfo, UserUID, GameMode, Rank, RatingPoint, HighRatingPoint, LeagueClass,
              WinCount, LoseCount, DrawCount)
};

// A player's profile as shown in league lists.
struct LeagueProfileInfo
{
    int64_t UserUID = 0;
    Text Nickname;
    uint8_t Level = 0;
    Text ImgURL;
    int32_t ImgIndex = 0;

    LW_RECORD(LeagueProfileInfo, UserUID, Nickname, Level, ImgURL, ImgIndex)
};

// A player's final standing in the previous season.
struct LwUserPreviousSeasonSimpleInfo
{
    int64_t UserUID = 0;
    int32_t Rank = 0;
    Text NickName;
    int32_t Point = 0;

    LW_RECORD(LwUserPreviousSeasonSimpleInfo, UserUID, Rank, NickName, Point)
};

// A row of a ranking list, with the player's profile.
struct LwUserRankingProfileInfo
{
    int64_t UserUID = 0;
    int32_t Rank = 0;
    Text Nickname;
    uint8_t Level = 0;
    int32_t Point = 0;
    Text ImgURL;
    int32_t ImgIndex = 0;
    uint8_t LeagueClass = 0;    // an LwLeagueClass

    LW_RECORD(LwUserRankingProfileInfo, UserUID, Rank, Nickname, Level, Point, ImgURL, ImgIndex,
              LeagueClass)
};

// A player's entry in one ranking.
struct LwUserRankingSimpleInfo
{
    int64_t UserUID = 0;
    uint8_t RankType = 0;
    int32_t Rank = 0;
    int32_t Point = 0;
    uint8_t LeagueClass = 0;    // an LwLeagueClass

    LW_RECORD(LwUserRankingSimpleInfo, UserUID, RankType, Rank, Point, LeagueClass)
};

struct LwUserRankingRecordInfo
{
    int64_t UserUID = 0;
    int32_t HighRatingPoint = 0;
    int32_t WinCount = 0;
    int32_t TotalPlayCount = 0;
    Array<LwUserRankingSimpleInfo> UserRankingSimpleInfoArray;

    LW_RECORD(LwUserRankingRecordInfo, UserUID, HighRatingPoint, WinCount, TotalPlayCount,
              UserRankingSimpleInfoArray)
};

struct LwTopRankingFriendInfo
{
    int64_t userUID = 0;
    int32_t score = 0;
    int32_t carBodyItemID = 0;

    LW_RECORD(LwTopRankingFriendInfo, userUID, score, carBodyItemID)
};
}    // namespace game::LwNetClass
