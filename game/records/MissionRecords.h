// Records of missions, league lists, tracks and the mailbox.
#pragma once

#include "game/records/FriendRecords.h"

namespace game::LwNetClass
{
// The progress of an achievement.
struct LwAchievement
{
    int32_t GoalID = 0;
    int32_t GainedCount = 0;
    int32_t Condition = 0;
    uint8_t CurrentStep = 0;
    uint8_t LastStep = 0;

    LW_RECORD(LwAchievement, GoalID, GainedCount, Condition, CurrentStep, LastStep)
};

// The progress of a daily mission.
struct LwDailyMission
{
    int32_t GoalID = 0;
    int32_t GainedCount = 0;
    int32_t Condition = 0;
    int32_t RewardID = 0;
    uint8_t MissionStep = 0;

    LW_RECORD(LwDailyMission, GoalID, GainedCount, Condition, RewardID, MissionStep)
};

struct LwMissionInfo
{
    int32_t MissionID = 0;
    int32_t CurrentValue = 0;

    LW_RECORD(LwMissionInfo, MissionID, CurrentValue)
};

struct LwMissionRewardInfo
{
    uint8_t ScheduleID = 0;
    int32_t RewardID = 0;

    LW_RECORD(LwMissionRewardInfo, ScheduleID, RewardID)
};

// The user's league standing in one game mode.
struct LwLeagueInfo
{
    uint8_t GameMode = 0;
    uint8_t CurrentClass = 0;
    int32_t WinCount = 0;
    int32_t LoseCount = 0;
    int32_t RatingPoint = 0;
    int32_t HighEloPoint = 0;

    LW_RECORD(LwLeagueInfo, GameMode, CurrentClass, WinCount, LoseCount, RatingPoint, HighEloPoint)
};

struct LwTrackInfo
{
    int32_t TrackID = 0;
    uint8_t MaxLapCount = 0;

    LW_RECORD(LwTrackInfo, TrackID, MaxLapCount)
};

struct LwLeagueTrackInfo
{
    int32_t LeagueClass = 0;    // an LwLeagueClass
    Array<LwTrackInfo> TrackInfo;

    LW_RECORD(LwLeagueTrackInfo, LeagueClass, TrackInfo)
};

// A player in a league's list.
struct LwListLeagueInfo
{
    int64_t UserUID = 0;
    Text NickName;
    Text ProfileImageURL;
    int32_t ProfileIndex = 0;
    uint8_t Level = 0;
    int32_t RatingPoint = 0;
    Nested<LwSocialEquipInfo> EquipInfo;

    LW_RECORD(LwListLeagueInfo, UserUID, NickName, ProfileImageURL, ProfileIndex, Level,
              RatingPoint, EquipInfo)
};

// A message in the mailbox.
struct LwPost
{
    int64_t postUid = 0;
    int64_t fromUserUid = 0;
    uint8_t type = 0;
    uint8_t MessageType = 0;
    int32_t itemID = 0;
    int32_t quantity = 0;
    Text info;    // the message text
    int64_t tickTime = 0;

    LW_RECORD(LwPost, postUid, fromUserUid, type, MessageType, itemID, quantity, info, tickTime)
};

// Whether a mailbox tab has new messages.
struct LwPostBoxFlag
{
    uint8_t PostBoxTab = 0;
    bool IsNewPost = false;

    LW_RECORD(LwPostBoxFlag, PostBoxTab, IsNewPost)
};
}    // namespace game::LwNetClass
