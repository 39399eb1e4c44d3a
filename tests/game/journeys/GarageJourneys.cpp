#include "tests/game/journeys/Journey.h"

TEST_F(Journey, ChipsAreUpgradedFittedAndReplaced)
{
    SetColumn("Server/gifts", "chip_count", "7");
    SetColumn("Tables/cs_Equip_setting", "f_UpgradeRate", "100");
    EXPECT_TRUE(Play("chips"));
}

TEST_F(Journey, AllIsKeptOverALogoutAndANewStartOfGameAndServer)
{
    m_Settings.race_track = ShortLap;
    m_Settings.ready_seconds = 2;
    m_Settings.retire_seconds = 3;
    m_Settings.silence_seconds = m_Settings.lost_seconds = 600;
    SetColumn("Server/gifts", "gold", "50000");
    for (const char* const chest : {"1", "2", "3"})
        SetColumn("Server/chest", "timer", "3000", chest);
    SetColumn("Server/map", "fle_index", "0", "9903");    // short laps against the clock
    for (const char* const beyondTheWindow : {"120", "220", "320"})
        SetColumn("Server/map", "is_use", "0", beyondTheWindow);

    Game& first = Start("garage_gather");
    ASSERT_TRUE(Ends(first, {Listed}));
    ASSERT_TRUE(Server().Restart());
    Game& second = Start("garage_return");
    ASSERT_TRUE(Ends(second, {Listed}));

    // Before the logout, after it, and after the new start.
    const auto seen = [&](const std::string& label)
    {
        Game::Texts texts = TextsOf(first, label);
        std::ranges::copy(TextsOf(second, label), std::back_inserter(texts));
        return texts;
    };
    for (const char* const label : {"Gold/Amount", "League/Rating", "Row/Time"})
        EXPECT_EQ(seen(label), Game::Texts(3, seen(label).at(0))) << label;

    // Both chests count down from 50 minutes, and never begin again.
    const Game::Texts timers = seen("Waiting/Time");
    ASSERT_EQ(timers.size(), 6u);
    for (size_t i = 2; i < timers.size(); ++i)
    {
        EXPECT_LT(timers[i], timers[i - 2]);
        EXPECT_GT(timers[i], "00:30:00");
    }
}
