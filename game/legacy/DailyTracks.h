// The daily tracks and a player's progress on them, as plain copies of the older protocol's
// records. Strings that a record lacks are empty.
#pragma once

#include "game/records/CareerRecords.h"
#include "game/records/UserRecords.h"

namespace game
{
struct UserDailyTrackInfo
{
    explicit UserDailyTrackInfo(const LwNetClass::LwUserDailyTrackInfo& record);

    int32_t nDailyTrackType;
    int32_t nPlayCount;
    // The same array as in the constructor's `record`, not a copy.
    LwNetClass::Array<int32_t> nClearCount;
};

struct DailyTrackDetailInfoTrack
{
    int32_t nTrackID = 0;
    int32_t nTrackLap = 0;
    std::string strTrackName;
};

// One level of a daily track.
struct DailyTrackDetailInfo
{
    int32_t nTrackLevel = 0;
    std::vector<int32_t> nRewardItemIDArray;
    game::DailyTrackDetailInfoTrack DailyTrackDetailInfoTrack;
};

struct DailyTrackInfo
{
    explicit DailyTrackInfo(const LwNetClass::LwDailyTrackInfo& record);

    int32_t nDailyTrackType;
    int32_t nDayOfWeek;
    int32_t nChallengeNum;
    std::string strStartime;
    std::string strEndTime;
    int32_t nConditionType;
    int32_t nConditionValue;
    std::vector<DailyTrackDetailInfo> DailyTrackDetailInfoArray;
};
}    // namespace game
