// Runs the scripts in scripts/journeys in the real game executable, against a server that the test
// starts. The computer drives by default. The player's progress carries over to the test's next
// script.
//
//     TEST_F(Journey, ACarIsBought)
//     {
//         SetColumn("Server/gifts", "gold", "5000");
//         ASSERT_TRUE(Play("buy_a_car"));
//     }
#pragma once

#include "game/protocol/LocalServer.h"
#include "tests/game/app/online/Game.h"

#include <deque>
#include <gtest/gtest.h>

class Journey : public testing::Test
{
protected:
    static constexpr int OneLapTrack = 9901;    // a track index for m_Settings.race_track

    Journey();

    // Changes a column of one of the server's tables, in all rows or only in the one whose first
    // cell is `row`. Call this before the server starts.
    void SetColumn(const std::string& table, const std::string& column, const std::string& value,
                   const std::string& row = {});
    game::LocalServer& Server();    // starts it on first use

    Game& Start(const std::string& script, int player = 0, const Game::Texts& arguments = {});
    Game& StartProgram(int player, const Game::Texts& arguments);    // without a script
    // Succeeds if the script has run to its end, and each line that the game logged contains one of
    // `allowedLines`.
    testing::AssertionResult Ends(Game& game, const Game::Texts& allowedLines = {});
    testing::AssertionResult Play(const std::string& script) { return Ends(Start(script)); }

    // In each line that the script step "list" prints, this follows the widget's path.
    static constexpr char ListedLineMarker[] = "  at ";
    static Game::Texts TextsOf(const Game& game, const std::string& endOfPath);
    // Waits until the game's output lists a label whose path ends with `endOfPath`, or the game
    // ends.
    static void AwaitText(Game& game, const std::string& endOfPath);

    game::ServerSettings m_Settings;    // with short waits, and timeouts that suit slow machines

private:
    std::filesystem::path m_Tables;
    std::unique_ptr<game::LocalServer> m_Server;
    std::deque<Game> m_Games;
};
