// Data about rankings among friends, and about time attacks.
#pragma once

#include "game/records/FriendRecords.h"

namespace game::LwNetClass
{
// A row of the item-race ranking among friends.
struct SocialItemRank
{
    int64_t UserUID = 0;
    int32_t WinCount = 0;
    int32_t Ranking = 0;
    int32_t CursorIndex = 0;    // for paging

    LW_RECORD(SocialItemRank, UserUID, WinCount, Ranking, CursorIndex)
};

// A row of the speed-race ranking among friends.
struct SocialSpeedRank
{
    int64_t UserUID = 0;
    float RaceRecord = 0;
    int32_t Ranking = 0;
    int32_t CursorIndex = 0;    // for paging

    LW_RECORD(SocialSpeedRank, UserUID, RaceRecord, Ranking, CursorIndex)
};

// A player's new rank among friends in item races.
struct SocialChangeItemRank
{
    int64_t UserUID = 0;
    int32_t WinCount = 0;
    int32_t Ranking = 0;

    LW_RECORD(SocialChangeItemRank, UserUID, WinCount, Ranking)
};

// A player's new rank among friends in speed races.
struct SocialChangeSpeedRank
{
    int64_t UserUID = 0;
    float RaceRecord = 0;
    int32_t Ranking = 0;

    LW_RECORD(SocialChangeSpeedRank, UserUID, RaceRecord, Ranking)
};

struct SocialRankRewardGrade
{
    int32_t MaxRank = 0;    // the last rank that gets the reward
    int32_t RewardID = 0;

    LW_RECORD(SocialRankRewardGrade, MaxRank, RewardID)
};

struct SocialRankReward
{
    int32_t TrackID = 0;
    Array<SocialRankRewardGrade> listGrade;

    LW_RECORD(SocialRankReward, TrackID, listGrade)
};

// A player's summary on the ranking screen.
struct SocialRankUIInfo
{
    int32_t UserRank = 0;
    int32_t PlayCount = 0;

    LW_RECORD(SocialRankUIInfo, UserRank, PlayCount)
};

struct LwTimeAttackResult
{
    Text NickName;
    float RaceRecordTime = 0;

    LW_RECORD(LwTimeAttackResult, NickName, RaceRecordTime)
};

struct LwTimeAttackRecord
{
    Nested<LwTimeAttackResult> TimeAttackInfo;
    Nested<LwSocialEquipInfo> EquipInfo;

    LW_RECORD(LwTimeAttackRecord, TimeAttackInfo, EquipInfo)
};
}    // namespace game::LwNetClass
