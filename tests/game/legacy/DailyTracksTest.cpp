/*
 * Checks how the daily track data received from the server is converted. DailyTrackInfo copies the
 * levels with their rewards, while UserDailyTrackInfo keeps using the same array of clear counts.
 * To tell the two apart, the test changes the source objects after the conversion and then
 * compares the results.
 */
#include "game/legacy/DailyTracks.h"

#include <gtest/gtest.h>

using namespace game;
using namespace game::LwNetClass;

TEST(DailyTracks, LevelsAreCopiedWhileAPlayersClearCountsAreShared)
{
    LwDailyTrackDetailInfo level;
    level.trackLevel = 200;
    level.trackInfo = std::make_shared<LwDailyTrackDetailInfoTrack>(7, "Harbour", 3);
    level.rewardItemIDArray = ArrayOf<int32_t>({11, 12});
    LwDailyTrackInfo day{1,       6, 5,  "08:00",
                         "20:00", 2, 90, ArrayOf<LwDailyTrackDetailInfo>({level})};
    // A null level isn't dropped: it still takes up an entry, so two are expected below.
    day.dailyTrackDetailInfoArray->push_back(nullptr);
    const LwUserDailyTrackInfo progress{1, 4, ArrayOf<int32_t>({2, 0})};

    const DailyTrackInfo track(day);
    const UserDailyTrackInfo user(progress);
    // Both changes must follow the conversions. The copied rewards stay 11 and 12, while the
    // shared counts go from 2, 0 to 2, 1.
    day.dailyTrackDetailInfoArray->front()->rewardItemIDArray->clear();
    progress.ClearCount->back() = 1;

    EXPECT_EQ(std::tie(track.nDailyTrackType, track.nDayOfWeek, track.nChallengeNum,
                       track.strStartime, track.strEndTime, track.nConditionType,
                       track.nConditionValue),
              std::make_tuple(1, 6, 5, "08:00", "20:00", 2, 90));
    ASSERT_EQ(track.DailyTrackDetailInfoArray.size(), 2u);
    const auto& [number, rewards, road] = track.DailyTrackDetailInfoArray.front();
    EXPECT_EQ(std::tie(number, rewards, road.nTrackID, road.nTrackLap, road.strTrackName),
              std::make_tuple(200, std::vector{11, 12}, 7, 3, "Harbour"));
    EXPECT_EQ(std::tie(user.nDailyTrackType, user.nPlayCount, *user.nClearCount),
              std::make_tuple(1, 4, std::vector{2, 1}));
    // A default-constructed source has to give an empty list instead of failing.
    EXPECT_TRUE(DailyTrackInfo(LwDailyTrackInfo()).DailyTrackDetailInfoArray.empty());
}
