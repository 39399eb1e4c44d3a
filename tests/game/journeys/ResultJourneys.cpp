/*
 * Plays scripts that race, then compares the times or ratings listed on different screens of the
 * same game.
 */
#include "tests/game/journeys/Journey.h"

TEST_F(Journey, TimeAttackTimesAppearInTheRanking)
{
    SetColumn("Server/map", "fle_index", "0", "9903");    // 3-lap test track
    for (const char* const hiddenTrack : {"120", "220", "320"})
        SetColumn("Server/map", "is_use", "0", hiddenTrack);
    Game& game = Start("time_attack");
    ASSERT_TRUE(Ends(game, {ListedLineMarker}));

    const Game::Texts runs = TextsOf(game, "Total/Own");
    ASSERT_EQ(runs.size(), 2u);
    // The top time stays that of the first run, even if the second is faster.
    EXPECT_EQ(TextsOf(game, "Total/Top"), (Game::Texts{runs[0], runs[0]}));
    // The ranking is listed twice and keeps the better time. The comparison is between texts, so
    // it relies on times of equal width.
    EXPECT_EQ(TextsOf(game, "Row/Time"), (Game::Texts{runs[0], std::min(runs[0], runs[1])}));
}

TEST_F(Journey, TheProfileShowsTheRacesOfBothLeagues)
{
    m_Settings.race_track = OneLapTrack;
    m_Settings.ready_seconds = 2;
    m_Settings.retire_seconds = 3;
    Game& game = Start("profile");
    ASSERT_TRUE(Ends(game, {ListedLineMarker}));

    const Game::Texts ratings = TextsOf(game, "Numbers/Rating");
    EXPECT_EQ(ratings.size(), 2u);
    EXPECT_EQ(TextsOf(game, "League/Rating"), ratings);
}
