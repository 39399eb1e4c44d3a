#include "engine/storage/Files.h"
#include "tests/game/journeys/Journey.h"

// Plays through the whole game, starting with an empty data folder. Then restarts game and server,
// and checks that nothing is lost.
TEST_F(Journey, ANewPlayersProgressSurvivesARestart)
{
    // The cache starts out empty, so the first game copies the packages.
    const std::filesystem::path cache = engine::PersistentFolder() / "Cache";
    setenv("XDG_CACHE_HOME", cache.c_str(), true);
    m_Settings.has_tutorial = true;
    m_Settings.race_track = OneLapTrack;
    m_Settings.match_seconds = 20;    // time for two players to meet
    m_Settings.ready_seconds = 2;
    // The script drives with `Thumbs`, which is slower than the computer drivers, so it needs time
    // to finish after them.
    m_Settings.retire_seconds = 15;
    SetColumn("Server/gifts", "gold", "50000");
    SetColumn("Server/map", "lap_count", "1");
    SetColumn("Server/map", "fle_index", "0", "9903");    // the time attack's track
    for (const char* const hiddenTrack : {"120", "220", "320"})
        SetColumn("Server/map", "is_use", "0", hiddenTrack);
    for (const char* const chest : {"1", "2", "3"})
        SetColumn("Server/chest", "timer", "3000", chest);
    // The first chest contains exactly 100 gold, and no chip.
    SetColumn("Server/chest", "get_gold", "100:100", "1");
    SetColumn("Server/chest", "ccu_chip_index", "0", "1");

    Game& first = Start("new_player", 0, {"--driver", "player"});
    Game& rival = StartProgram(1, {"--online", "SPEED"});
    AwaitText(first, "LeaguePlay/Caption");
    rival.SendCommand("go");
    ASSERT_TRUE(Ends(first, {ListedLineMarker}));
    EXPECT_EQ(rival.AwaitEnd(), 0);
    EXPECT_EQ(std::ranges::count_if(rival.All("rank "), [](const std::string& rank)
                                    { return rank.find(" person ") != rank.npos; }),
              2)
        << rival.Log();

    ASSERT_TRUE(Server().Restart());
    Game& second = Start("new_player_return");
    ASSERT_TRUE(Ends(second, {ListedLineMarker}));

    // The label's values before the logout, after it, and after the restart.
    const auto seen = [&](const std::string& label)
    {
        Game::Texts texts = TextsOf(first, label);
        std::ranges::copy(TextsOf(second, label), std::back_inserter(texts));
        return texts;
    };
    for (const char* const label : {"Gold/Amount", "League/Rating", "Row/Time"})
        EXPECT_EQ(seen(label), Game::Texts(3, seen(label).at(0))) << label;

    // The chest from the race counts down from 50 minutes, and never restarts.
    const Game::Texts timers = seen("Waiting/Time");
    ASSERT_EQ(timers.size(), 3u);
    EXPECT_LT(timers[1], timers[0]);
    EXPECT_LT(timers[2], timers[1]);
    EXPECT_GT(timers[2], "00:30:00");
}
