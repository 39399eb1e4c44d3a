/*
 * Feeds server rows into the shared data manager, account and league objects and checks what their
 * getters make of them: which rows are kept, which are logged and which values are derived. These
 * objects outlive a single test, so the Garage base is what keeps one test's rows out of the next.
 * The server clock isn't among the things Garage resets; the ranking test sets it by hand before
 * relying on it.
 */
#include "engine/base/Log.h"
#include "game/settings/YxServerTime.h"
#include "tests/game/player/Garage.h"

#include <gtest/gtest.h>

using namespace game;
using namespace game::YxNetwork;
using namespace std::chrono_literals;
using enum LeagueClass;

struct Cache : testing::Test, Garage
{
};

TEST_F(Cache, TakesRowsInUseAndGoesOnAfterABadOne)
{
    std::vector<S_CHARACTER> rows;
    // Row 2 is out of use and is dropped silently. Row 3 has a skill list that can't be read,
    // which gives the one log line, and loading goes on after it. Row 4 shows that an empty list
    // is valid. Index 1 comes twice and the later row wins, so its skills are 3 and 7, not 5.
    for (const auto& [index, isUse, skills] :
         {std::tuple(1, 1, "5"), {2, 2, ""}, {3, 1, "5:x"}, {4, 1, ""}, {1, 1, "3:7"}})
    {
        rows.push_back(RowOf(index, &S_CHARACTER::is_use, isUse));
        rows.back().csk_index = skills;
    }
    const engine::LogCapture log;
    cache.SetCharacterItemData(rows);
    const auto driver = [&](int index)
    { return cache.GetItemData<YxCharacterItemData>(eSHARE_INDEX::CHARACTER, index); };

    EXPECT_EQ(driver(1)->SkillList(), (std::vector{3, 7}));
    EXPECT_FALSE(driver(2));
    EXPECT_FALSE(driver(3));
    EXPECT_EQ(driver(4)->ProfileIcon(), "Icon_Character_4_Profile");
    EXPECT_EQ(log.Lines(), 1);
}

TEST_F(Cache, RatingMapsToItsLeagueClassUpToTheHighestOpenOne)
{
    // Silver is marked 0 but still covers its range, because Gold above it is open. The fourth
    // class is marked 2, which doesn't count as open, so a rating of 5000 stops at Gold. Ratings
    // below Bronze's 0 have no class.
    SetLeagues({{0, 1}, {1000, 0}, {2000, 1}, {3000, 2}});
    for (const auto& [rating, expected] :
         {std::pair(-5, None), {999, Bronze}, {1000, Silver}, {2999, Gold}, {5000, Gold}})
        EXPECT_EQ(cache.GetLeagueClassFromRating(rating), expected) << rating;
    // A class ends one point below the start of the next, here 2000 - 1 = 1999.
    EXPECT_EQ(cache.GetLeagueClassRatingRange(Silver)->ToString(), "1000 ~ 1999");

    league.UpdateUserLeagueInfo(eGameMode::SPEED, 1200);
    EXPECT_EQ(league.GetPromotedLeagueClass(eGameMode::SPEED), Silver);
    // This update sets both modes at once. The speed rating stays at 1200, so the promotion
    // reported before is gone, while 2100 lifts the item mode past Gold's limit of 2000.
    league.UpdatUserLeagueInfo({.speed_rating = 1200, .item_rank = 7, .item_rating = 2100});
    EXPECT_EQ(league.GetPromotedLeagueClass(eGameMode::SPEED), None);
    EXPECT_EQ(league.GetPromotedLeagueClass(eGameMode::ITEMTEAM), Gold);
    EXPECT_EQ(league.GetUserLeagueInfo(eGameMode::ITEMTEAM).rank, 7);
}

TEST_F(Cache, TracksAreFoundBySceneModeAndLeagueClass)
{
    std::vector<S_MAP> rows;
    // The rows share one name and scene, so a lookup by scene alone has to choose between them and
    // gives row 3. The speed list starts with row 2, and the time attack list with row 4, whose
    // mode is 5.
    for (const auto& [index, mode, leagueClass] :
         {std::tuple(1, 1, 2), {2, 1, 5}, {2, 1, 9}, {3, 2, 5}, {4, 5, 0}})
    {
        S_MAP& row = rows.emplace_back(KindInUse<S_MAP>(index));
        row.mode = mode;
        row.fle_index = leagueClass;
        row.name = row.scene = "Bay";
    }
    const engine::LogCapture log;
    cache.SetTrackData(rows);

    EXPECT_EQ(log.Lines(), 1);
    EXPECT_EQ(cache.GetTrackData("Bay")->Index(), 3);
    EXPECT_EQ(cache.GetUnlockedLeague(eGameMode::SPEED, "Bay"), Silver);
    EXPECT_EQ(cache.GetAllTrackList(eGameMode::SPEED).at(0).Index(), 2);
    EXPECT_TRUE(cache.GetTrackListByLeague(eGameMode::SPEED, Gold).empty());
    EXPECT_EQ(cache.GetTimeAttackTrackList().at(0).Index(), 4);
}

TEST_F(Cache, FirstOpenRowSetsAGameModesOpeningHours)
{
    const auto row = [](int type, bool isOpen, const char* open, const char* close, int interval)
    { return LeagueOpenTime{0, type, isOpen, "", open, "", close, interval}; };
    // The closed row is passed over, the second row sets the hours and the third comes too late.
    // Closing time is the opening time plus the interval, 20:00 + 30 minutes, even though the row
    // also names 21:00. Type 2 has no usable times and counts as open all day.
    cache.SetGameModeOpenTimeData({row(0, false, "1:00", "2:00", 0),
                                   row(0, true, "20:00:00", "21:00:00", 30),
                                   row(0, true, "3:00", "4:00", 0), row(2, true, "x", "25:00", 0)});
    EXPECT_EQ(cache.GetGameModeOpenTimeData(eGameMode::ITEMTEAM)->CloseTime(), 20h + 30min);
    EXPECT_TRUE(cache.GetGameModeOpenTimeData(eGameMode::SPEED)->IsAlwaysOpened());

    const auto hours = [&](const char* opens, int minutes)
    { return YxGameModeOpenTimeData(row(0, true, opens, "", minutes)); };
    // 23:00 plus 180 minutes is 26:00, which wraps to 2:00. A sum of exactly 24:00 isn't wrapped,
    // as 0:00 would put the closing time before the opening time.
    EXPECT_EQ(hours("23:00", 180).CloseTime(), 2h) << "the mode closes on the next day";
    EXPECT_EQ(hours("23:00", 60).CloseTime(), 24h) << "midnight counts as 24:00";
    EXPECT_TRUE(hours("10:00", 24 * 60).IsAlwaysOpened());
}

TEST_F(Cache, RankingsFillInPlayerNamesAndExpire)
{
    const DateTime now = ParseDateTime("2030-01-01 12:00:00");
    YxServerTime::Get().Refresh(now);
    account.SetAccountInfo(
        []
        {
            Account me;
            me.uuid = 42;
            return me;
        }());
    // Driver 2 is the only one in the cache. The first ranking row names driver 3 and so gets no
    // icon, while a rank entry built from the player's own league info shows the driver in use.
    AddDriverInUse(9, 2);
    EXPECT_TRUE(cache.RefreshLeagueRanking());

    cache.SetLeagueRankingData(eGameMode::SPEED,
                               {{7, "Ann", 900, 1, "", 3}, {42, "", 800, 2, "", 2}});
    const auto& rows = *cache.GetRankingList(eGameMode::SPEED);
    EXPECT_FALSE(rows[0].IsUser());
    EXPECT_EQ(rows[0].CharacterIcon(), "");
    EXPECT_TRUE(rows[1].IsUser());
    EXPECT_EQ(rows[1].Nickname(), "Player_42");
    EXPECT_EQ(YxLeagueRankData(LeagueInfo()).CharacterIcon(), "Icon_Character_2_Profile");
    // The ranking was just loaded, so no refresh is due. Moving the server clock on by an hour
    // makes it due again without any waiting.
    EXPECT_FALSE(cache.RefreshLeagueRanking());
    YxServerTime::Get().Refresh(now + 1h);
    EXPECT_TRUE(cache.RefreshLeagueRanking());

    cache.SetTimeAttackRankData(7, {{1, 50'000}});
    // Loading the times of one track drops those of the track loaded before, so track 7 has none
    // left.
    cache.SetTimeAttackRankData(9, {{1, 60'000}, {2, 61'000}});
    EXPECT_TRUE(cache.GetTimeAttackRankListByMapIndex(7).empty());
    EXPECT_EQ(cache.GetTimeAttackRankDataByMapIndex(9, 2)->LapTime(), 61'000);
}

TEST_F(Cache, AccountCallbacksReceiveThePreviousBalance)
{
    // The first balance is set before the callbacks are added, so it isn't reported. In the second
    // update gold goes from 300 to 500: the callback gets 300 while the account already holds 500.
    // Diamonds stay at 20, so their callback must not run.
    account.SetUserMoneyInfo(300, 20);
    std::vector<int> reportedAmounts;
    account.OnSetGold.Add(
        [&](int before) {
            reportedAmounts.insert(reportedAmounts.end(), {before, account.Gold()});
        });
    account.OnSetDiamond.Add([&](int before) { reportedAmounts.push_back(before); });
    account.SetUserMoneyInfo(500, 20);
    EXPECT_EQ(reportedAmounts, (std::vector{300, 500}));

    Account record;
    record.uuid = 123;
    record.nick_name = "";
    record.list_order = *engine::Json::Parse(R"("3:7:12")", "test");
    account.SetAccountInfo(record);
    // A record with an empty list must not wipe the achievements read from the earlier one.
    // Neither record may touch the gold set above.
    record.list_order = {};
    account.SetAccountInfo(record);
    EXPECT_EQ(account.Nickname(), "Player_123");
    EXPECT_EQ(account.CompletedAchievements(), (std::vector{3, 7, 12}));
    EXPECT_EQ(YxAccountInfo::GetUserMoneyByType(MoneyType::Gold), 500);
}
