/*
 * Shows the result popups for races and time attacks and compares their rows with expected texts.
 * ShowRace and ShowRun clear the UI layer, fill in the popup's data and wait until it has opened,
 * so one test can show several results in turn. Race rows come from the cars' final ranks and
 * times, while time attack rows also need the record in the cache. The last test checks the clock
 * format that these rows use.
 */
#include "game/results/places/GameResultPopupUI.h"
#include "game/results/times/GameResultPopupUI_TimeAttack.h"
#include "game/results/times/YxIngameUILabelTime.h"
#include "tests/game/results/ResultTest.h"

using enum DqTeamColor;

class ResultPopups : public ResultTest
{
protected:
    // The cars must not be empty, because the first one decides which team is on top. The old
    // popup is removed and given time to go, since nodes are looked up by name and could otherwise
    // be found in it.
    void ShowRace(eGameMode mode, const Cars& cars, bool isWinner = false, bool hasRewards = false)
    {
        m_UI.DestroyUIInLayer(YxUILayer::Default);
        Wait(0.3);
        GameResultPopupUI::PopupInfo info;
        info.rankedList = cars;
        info.resultType = mode;
        info.teamOnTop = cars.front()->m_Team;
        info.isWinner = isWinner;
        info.showRewardPopupAfter = hasRewards;
        m_UI.ShowPopup<GameResultPopupUI>(info);
        Wait(0.5);
    }

    // Laps and total are in seconds, the record in milliseconds. The record's total is the sum of
    // its laps, so an empty record has a total of 0.
    void ShowRun(std::vector<float> laps, float total, std::vector<int64_t> record)
    {
        m_UI.DestroyUIInLayer(YxUILayer::Default);
        Wait(0.3);
        YxNetwork::TrackOneTimes top;
        top.track_on_times = record;
        for (const int64_t lap : record)
            top.play_lap_time += int32_t(lap);
        cache.SetTimeAttackTopRankData(top);
        GameResultPopupUI_TimeAttack::PopupInfo info;
        info.laptimeList = std::move(laps);
        info.resultLapTime = total;
        m_UI.ShowPopup<GameResultPopupUI_TimeAttack>(info);
        Wait(0.5);
    }
};

TEST_F(ResultPopups, ListsTheCarsAsTheyArrived)
{
    // "Late" keeps the default rank and time and therefore counts as retired. The markup in Ann's
    // name must appear as plain text.
    const Cars cars = CarsOf({{"[b]Ann", 1, 75.5f}, {"Me", 2, 83.456f}, {"Late"}});
    ShowRace(eGameMode::ITEM, cars);
    EXPECT_EQ(Rows("Rows"),
              (Texts{"1|[b]Ann|01:15:50|100", "2|Me|01:23:45|100", "3|Late|Retired|100"}));
    EXPECT_EQ(VisibleText("Title"), "Speed race");
    EXPECT_EQ(VisibleText("Next"), "Lobby");
    EXPECT_FALSE(Below("Rows/Name").Get<engine::Label>()->HasMarkup());
    EXPECT_EQ(SpriteOf("Rows/Face"), "Icon_Character_2_Profile");
    for (const char* hidden : {"Self", "Teams", "Exit", "Restart", "Celebration"})
        EXPECT_FALSE(IsShown(hidden)) << hidden;
    EXPECT_TRUE(Below("Rows").Children()[1]->FindBelow("Self")->IsActive());

    // Slots follow the order in CarsOf, so slot 1 is "Me". "Late" in slot 2 has no rating and
    // shows 0. Avatar 999 is unknown and gets the general icon without a log entry.
    MakeRoom(eGameMode::SPEED).SetRatingInfo(1, 1490);
    cars[0]->m_AvatarTopID = 999;
    ShowRace(eGameMode::SPEED, cars);
    EXPECT_EQ(Rows("Rows")[1], "2|Me|01:23:45|1490");
    EXPECT_EQ(Rows("Rows")[2], "3|Late|Retired|0");
    EXPECT_EQ(SpriteOf("Rows/Face"), "Icon_Character");
    EXPECT_EQ(m_Log.Text(), "");
}

TEST_F(ResultPopups, TheFirstCarsTeamWinsTogether)
{
    // Red wins because the first car is red, and the whole team shares place 1. Within a team,
    // time decides the order: D with 59.5 seconds precedes B with 61, although B has the better
    // rank. An infinite time puts "Me" last.
    ShowRace(eGameMode::ITEMTEAM,
             CarsOf({{"A", 1, 60, RED},
                     {"B", 2, 61, BLUE},
                     {"Me", NoRank, engine::Infinity, RED},
                     {"C", 4, 64, RED},
                     {"D", 3, 59.5f, BLUE}}),
             true);
    EXPECT_EQ(VisibleText("Title") + VisibleText("WinningTeam") + VisibleText("LosingTeam"),
              "Item raceRed teamBlue team");
    EXPECT_EQ(Rows("Winners"), (Texts{"1|A|01:00:00|100", "1|C|01:04:00|100", "1|Me|Retired|100"}));
    EXPECT_EQ(Rows("Losers"), (Texts{"2|D|00:59:50|100", "2|B|01:01:00|100"}));
    EXPECT_TRUE(IsShown("Winners/RedTeam") && !IsShown("Winners/BlueTeam"));
    EXPECT_TRUE(IsShown("Celebration"));
    EXPECT_FALSE(IsShown("Places"));
}

TEST_F(ResultPopups, OnlyNextLeadsOnToTheRewards)
{
    ShowRace(eGameMode::SPEED, CarsOf({{"Me", 1, 60}}), true, true);
    EXPECT_TRUE(IsShown("Celebration"));
    // The back key is handled but must not close the popup, because "Next" has to be there
    // afterwards.
    EXPECT_TRUE(m_UI.HandleBackButton());
    Wait(0.5);
    EXPECT_TRUE(Play(R"([ { "shown": "Next", "text": "Next" }, { "key": "Return" },
                          { "gone": "GameResultPopupUI" } ])"));
}

TEST_F(ResultPopups, TimeAttackLapTimesAreShownBesideTheRecord)
{
    // A gap is own total minus record: 61 - 59.5 gives "Behind by" 1.5 seconds, and equal totals
    // count as ahead by 0. A single lap shows the total, 30, instead of its own 12. Without a
    // record, the run's own times fill its column and there is no gap. Laps that only the record
    // lacks are dashed, and a run without laps gets three dashed rows and no gap.
    struct Case
    {
        std::vector<float> laps;
        float total;
        std::vector<int64_t> record;
        Texts rows;
        std::string gap;
    };
    // clang-format off
    const Case cases[] = {
        {{30, 31}, 61, {29'000, 30'500},
         {"Lap 1|00:30:00|00:29:00", "Lap 2|00:31:00|00:30:50", "Total|01:01:00|00:59:50"},
         "Behind by|00:01:50"},
        {{12}, 30, {30'000}, {"Lap 1|00:30:00|00:30:00", "Total|00:30:00|00:30:00"},
         "Ahead by|00:00:00"},
        {{30, 31}, 61, {},
         {"Lap 1|00:30:00|00:30:00", "Lap 2|00:31:00|00:31:00", "Total|01:01:00|01:01:00"}, ""},
        {{10, 11, 12}, 33, {40'000},
         {"Lap 1|00:10:00|00:40:00", "Lap 2|00:11:00|--:--:--", "Lap 3|00:12:00|--:--:--",
          "Total|00:33:00|00:40:00"},
         "Ahead by|00:07:00"},
        {{}, 33, {40'000},
         {"Lap 1|--:--:--|--:--:--", "Lap 2|--:--:--|--:--:--", "Lap 3|--:--:--|--:--:--",
          "Total|00:33:00|--:--:--"},
         ""}};
    // clang-format on
    for (const Case& each : cases)
    {
        ShowRun(each.laps, each.total, each.record);
        m_UI.HandleBackButton();
        Wait(2.5);    // neither the back key nor waiting hides the rows or the gap
        EXPECT_EQ(Rows("Rows"), each.rows);
        EXPECT_EQ(VisibleText("TimeGap"), each.gap);
    }
    EXPECT_EQ(m_Log.Text(), "");
}

TEST(ClockText, TruncatesToHundredthsAndDropsWholeHours)
{
    EXPECT_EQ(ClockText(125.456f), "02:05:45");
    EXPECT_EQ(ClockText(59.9996f), "00:59:99");
    EXPECT_EQ(ClockText(1.15f), "00:01:15");
    EXPECT_EQ(ClockText(3661.5f), "01:01:50");
    EXPECT_EQ(ClockText(engine::Infinity), "00:00:00");
}
