// Plays scripts of scripts/journeys in the game's own program, against a server of the test's own.
// The computer drives. What a player has done is still there for his next script.
//
//     TEST_F(Journey, ACarIsBought)
//     {
//         SetColumn("Server/gifts", "gold", "5000");
//         ASSERT_TRUE(Play("buy_a_car"));
#pragma once

#include "game/protocol/LocalServer.h"
#include "tests/game/app/online/Game.h"

#include <deque>
#include <gtest/gtest.h>

class Journey : public testing::Test
{
protected:
    static constexpr int ShortLap = 9901;    // a track, for m_Settings.race_track

    Journey();

    // Before the server starts: changes all rows of one of its tables, or that with this first
    // cell.
    void SetColumn(const std::string& table, const std::string& column, const std::string& value,
                   const std::string& row = {});
    game::LocalServer& Server();    // starts it

    Game& Start(const std::string& script, int player = 0, const Game::Texts& arguments = {});
    Game& StartProgram(int player, const Game::Texts& arguments);    // without a script
    // The script has run to its end, and the game has written nothing else than these.
    testing::AssertionResult Ends(Game& game, const Game::Texts& allowedLines = {});
    testing::AssertionResult Play(const std::string& script) { return Ends(Start(script)); }

    // What the step "list" has written: its lines have this part, and labels their text.
    static constexpr char Listed[] = "  at ";
    static Game::Texts TextsOf(const Game& game, const std::string& endOfPath);
    static void AwaitText(Game& game, const std::string& endOfPath);    // or the game's end

    game::ServerSettings m_Settings;    // with short waits

private:
    std::filesystem::path m_Tables;
    std::unique_ptr<game::LocalServer> m_Server;
    std::deque<Game> m_Games;
};
