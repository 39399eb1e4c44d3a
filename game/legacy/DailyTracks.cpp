/*
 * Turns the protocol's daily-track records, whose nested parts can be null, into plain structs.
 * CopyOfLevel handles one level, and the DailyTrackInfo constructor calls it for each level that
 * is present.
 */
#include "game/legacy/DailyTracks.h"

namespace game
{
static DailyTrackDetailInfo CopyOfLevel(const LwNetClass::LwDailyTrackDetailInfo& record)
{
    DailyTrackDetailInfo level;
    level.nTrackLevel = record.trackLevel;
    if (record.rewardItemIDArray)
        level.nRewardItemIDArray = *record.rewardItemIDArray;
    // Without a track, the default zeros and the empty name stay.
    if (const auto& track = record.trackInfo)
        level.DailyTrackDetailInfoTrack = {track->trackID, track->trackLap,
                                           track->trackName.value_or("")};
    return level;
}

UserDailyTrackInfo::UserDailyTrackInfo(const LwNetClass::LwUserDailyTrackInfo& record)
    : nDailyTrackType(record.DailyTrackType),
      nPlayCount(record.PlayCount),
      nClearCount(record.ClearCount)
{
}

DailyTrackInfo::DailyTrackInfo(const LwNetClass::LwDailyTrackInfo& record)
    : nDailyTrackType(record.dailyTrackType),
      nDayOfWeek(record.dayOfWeek),
      nChallengeNum(record.challengeNum),
      strStartime(record.startime.value_or("")),
      strEndTime(record.endTime.value_or("")),
      nConditionType(record.conditionType),
      nConditionValue(record.conditionValue)
{
    // A null level still adds a default entry, so the levels after it keep their positions: {A,
    // null, B} gives three entries, with B at index 2.
    if (record.dailyTrackDetailInfoArray)
        for (const auto& level : *record.dailyTrackDetailInfoArray)
            DailyTrackDetailInfoArray.push_back(level ? CopyOfLevel(*level)
                                                      : DailyTrackDetailInfo());
}
}    // namespace game
