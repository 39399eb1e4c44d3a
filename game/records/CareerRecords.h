// Records of the career mode and the daily tracks.
#pragma once

#include "game/records/ItemRecords.h"
#include "game/records/UserItemRecords.h"

namespace game::LwNetClass
{
// A friend shown on the career map.
struct LwCareerFriendProfileInfo
{
    int64_t lUserUID = 0;
    // One byte, while LwSocialProfile keeps its profileImgIndex in 32 bits: assigning 300 here
    // would store 44.
    uint8_t byProfileIndex = 0;
    Text strProfileURL;
    Text strNickName;

    LW_RECORD(LwCareerFriendProfileInfo, lUserUID, byProfileIndex, strProfileURL, strNickName)
};

struct LwCareerStageInfo
{
    int16_t StageNumber = 0;
    // Null in a new record, and StreamEncoding then throws after writing the two bytes of
    // StageNumber. For no entries, assign an empty array, which is written as a zero count.
    Array<bool> Complete;

    LW_RECORD(LwCareerStageInfo, StageNumber, Complete)
};

struct LwCareerFriendStageInfo
{
    int64_t lUserUID = 0;
    // Set this before encoding: StreamEncoding replaces a null with a default LwCareerStageInfo,
    // whose null Complete then throws.
    Nested<LwCareerStageInfo> stageInfo;

    LW_RECORD(LwCareerFriendStageInfo, lUserUID, stageInfo)
};

struct LwCareerRaceCondition
{
    uint8_t ConditionType = 0;
    int32_t ConditionValue = 0;

    LW_RECORD(LwCareerRaceCondition, ConditionType, ConditionValue)
};

// Takes nine bytes on the wire, without padding: 1, 2, 3 become 01 02 00 00 00 03 00 00 00.
struct LwCareerRaceReward
{
    uint8_t RewardType = 0;
    int32_t RewardID = 0;
    int32_t RewardQuantity = 0;

    LW_RECORD(LwCareerRaceReward, RewardType, RewardID, RewardQuantity)
};

// The remaining attempts at a daily stage.
struct LwDailyStageInfo
{
    int16_t StageNumber = 0;
    int32_t RemainCount = 0;

    LW_RECORD(LwDailyStageInfo, StageNumber, RemainCount)
};

struct LwDailyTrackDetailInfoTrack
{
    int32_t trackID = 0;
    Text trackName;
    int32_t trackLap = 0;

    LW_RECORD(LwDailyTrackDetailInfoTrack, trackID, trackName, trackLap)
};

// One level of a daily track.
struct LwDailyTrackDetailInfo
{
    uint8_t trackLevel = 0;
    Nested<LwDailyTrackDetailInfoTrack> trackInfo;
    // Must be set even if there are no rewards, while an absent trackInfo is written as a track
    // with zeros and an empty name.
    Array<int32_t> rewardItemIDArray;

    LW_RECORD(LwDailyTrackDetailInfo, trackLevel, trackInfo, rewardItemIDArray)
};

struct LwDailyTrackInfo
{
    uint8_t dailyTrackType = 0;
    uint8_t dayOfWeek = 0;
    int32_t challengeNum = 0;
    Text startime;
    Text endTime;
    uint8_t conditionType = 0;
    int32_t conditionValue = 0;
    Array<LwDailyTrackDetailInfo> dailyTrackDetailInfoArray;

    LW_RECORD(LwDailyTrackInfo, dailyTrackType, dayOfWeek, challengeNum, startime, endTime,
              conditionType, conditionValue, dailyTrackDetailInfoArray)
};

// A racer on a daily track, with equipment and kart stats.
struct LwDailyTrackPlayerInfo
{
    Text playerName;
    float statePercet = 0;
    // A null can't be encoded: the default LwInGameEquipInfo that replaces it has no
    // PropertyInfoArray, so writing it throws.
    Nested<LwInGameEquipInfo> inGameEquipInfo;
    Nested<LwVehicleStatus> vehicleStatus;
    int32_t paintID = 0;

    LW_RECORD(LwDailyTrackPlayerInfo, playerName, statePercet, inGameEquipInfo, vehicleStatus,
              paintID)
};
}    // namespace game::LwNetClass
