#include "tests/game/journeys/Journey.h"

#include <csignal>

class LeagueJourney : public Journey
{
protected:
    LeagueJourney()
    {
        m_Settings.race_track = OneLapTrack;
        m_Settings.match_seconds = 10;    // time to cancel, or for another player to join
        m_Settings.ready_seconds = 2;
        m_Settings.retire_seconds = 3;
        SetColumn("Server/shop", "sell_price", "1000");
    }

    static Game::Texts SpritesOf(const Game& game, const std::string& endOfPath)
    {
        Game::Texts sprites;
        for (const std::string& line : game.All(""))
            if (line.find(endOfPath + ListedLineMarker) != line.npos)
                sprites.push_back(line.substr(line.rfind(' ') + 1));
        return sprites;
    }

    Game& StartUntilLeagueMenu(int player)
    {
        Game& game = Start("league_pair", player);
        AwaitText(game, "LeaguePlay/Caption");
        return game;
    }
};

TEST_F(Journey, SinglePlayInEachModeOnBothTracks)
{
    SetColumn("Server/map", "lap_count", "1");
    EXPECT_TRUE(Play("single_play"));
}

TEST_F(LeagueJourney, ARaceInEachLeagueChangesRatingClassGoldAndChests)
{
    // Makes the class Silver cover only the starting rating, 1000, so that any change of the rating
    // also changes the class.
    SetColumn("Server/league", "rating_offset", "1000", "2");
    SetColumn("Server/league", "rating_offset", "1001", "3");
    // Against equal opponents, every rank changes the rating.
    SetColumn("Server/bot", "rating", "1000");
    SetColumn("Server/race_rewards", "retire_gold", "200");
    // Chests take an hour, so that none can be opened during the test.
    for (const char* const chest : {"1", "2"})
        SetColumn("Server/chest", "timer", "3600", chest);
    Game& game = Start("league_races");
    ASSERT_TRUE(Ends(game, {ListedLineMarker}));

    const Game::Texts ratings = TextsOf(game, "Rating/Value");
    const Game::Texts classes = TextsOf(game, "Standing/Class");
    ASSERT_EQ(ratings.size(), 2u);
    for (size_t race = 0; race < 2; ++race)
        EXPECT_TRUE(
            classes.at(race).starts_with(std::stoi(ratings[race]) > 1000 ? "Gold" : "Bronze"));
    EXPECT_EQ(TextsOf(game, "Plate/Rating"), ratings);    // the ranking contains only this player
}

TEST_F(LeagueJourney, TwoPlayersInARoomSeeEachOthersCarAndReadyMark)
{
    Game& first = StartUntilLeagueMenu(0);
    first.Signal(SIGSTOP);
    Game& second = StartUntilLeagueMenu(1);
    first.Signal(SIGCONT);
    ASSERT_TRUE(Ends(first, {ListedLineMarker}));
    ASSERT_TRUE(Ends(second, {ListedLineMarker}));

    // Both players have changed from a drift kart to a speed kart.
    for (const Game* const game : {&first, &second})
    {
        const Game::Texts names = TextsOf(*game, "Nickname");
        const Game::Texts cars = SpritesOf(*game, "CarType");
        int people = 0;
        for (size_t row = 0; row < names.size(); ++row)
            if (names[row].starts_with("Racer_") || names[row].starts_with("Ace_"))
            {
                ++people;
                EXPECT_EQ(cars.at(row), "Icon_CarType_Speed");
            }
        EXPECT_EQ(people, 2) << game->Log();
    }
}
