// Checks that all players of a race get the same results: team races of four games and two computer
// drivers, over plain loopback and over a bad connection. All games must report the same winning
// team, and the same times and order of the human players, and their ratings must change to match.
// This takes half an hour, so ./measure only runs it by name.
#include "bench/Timing.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "game/protocol/LocalServer.h"
#include "tests/TemporaryFolder.h"
#include "tests/game/app/online/BadConnection.h"
#include "tests/game/app/online/Game.h"

#include <deque>
#include <sstream>

namespace
{
constexpr int Races = 20;
constexpr int PlayerCount = 4;
constexpr int Cars = 6;
constexpr int ShortTrackIndex = 9901;

// The results of a race as reported by one game.
struct Result
{
    explicit Result(Game& game)
    {
        winners = game.Await("winner ").value_or("nothing");
        for (int rank = 1; rank <= Cars; ++rank)
        {
            std::string rankText, seat, number, driver, time;
            std::istringstream(game.Await("rank ").value_or("")) >> rankText >> seat >> number >>
                driver >> time;
            if (driver == "person")
                people += engine::Format(" {0} in {1}", number, time);
        }
        int before = 0, after = 0;
        std::istringstream(game.Await("rating ").value_or("")) >> before >> after;
        ratingChange = after - before;
    }

    // Players with even seat numbers are in the red team.
    bool HasRightRatingChange(int seat) const
    {
        const int sign = winners == "NONE"                             ? 0
                         : winners == (seat % 2 == 0 ? "RED" : "BLUE") ? 1
                                                                       : -1;
        return sign == 0 ? ratingChange == 0 : ratingChange * sign > 0;
    }

    std::string winners;
    std::string people;    // seats and times of the human players, in finishing order
    int ratingChange = 0;
};

// Returns true if all games report the same result, and the players' ratings change accordingly.
// Otherwise logs what each game reports.
bool RaceOnce(std::deque<Game>& games)
{
    for (Game& game : games)
        game.Await("waiting");
    for (Game& game : games)
        game.SendCommand("go");
    std::vector<int> seats;
    for (Game& game : games)
        seats.push_back(std::stoi(game.Await("seat ").value_or("-1")));
    std::vector<Result> results(games.begin(), games.end());

    bool isSameResult = true;
    for (int player = 0; player < PlayerCount; ++player)
        isSameResult &= results[player].people == results[0].people &&
                        results[player].winners == results[0].winners &&
                        results[0].winners != "nothing" &&
                        results[player].HasRightRatingChange(seats[player]);
    for (int player = 0; player < PlayerCount && !isSameResult; ++player)
        engine::Warn(engine::Format("the game in seat {0} reports: {1} won, seats{2}, rating {3}",
                                    seats[player], results[player].winners, results[player].people,
                                    results[player].ratingChange));
    return isSameResult;
}

int CountAgreeingRaces(std::optional<BadConnection::Quality> quality)
{
    engine::Content::SetFolder("content");
    const TemporaryFolder folder;
    game::ServerSettings settings = game::ServerSettings::Read().value();
    settings.race_track = ShortTrackIndex;
    settings.relay_request_seconds = settings.ready_seconds = settings.result_seconds = 0.5f;
    settings.match_seconds = 3;
    const auto server = game::LocalServer::Start(settings, folder.Path() / "Server");
    if (!server)
        return 0;
    std::optional<BadConnection> line;
    if (quality)
        line.emplace(server->Settings(), *quality);
    std::deque<Game> games;
    for (int player = 0; player < PlayerCount; ++player)
        games.emplace_back(server->Settings(), line ? BadConnection::Host : "127.0.0.1",
                           folder.Path() / std::to_string(player),
                           Game::Texts{"--online", "ITEMTEAM", "--races", std::to_string(Races)});
    int agreeingRaceCount = 0;
    for (int race = 0; race < Races; ++race)
        agreeingRaceCount += RaceOnce(games);
    return agreeingRaceCount;
}

void ShowAgreement(benchmark::State& state, int agreeingRaceCount)
{
    Show(state, agreeingRaceCount,
         engine::Format("of {0} races with the same result in all games", Races).c_str());
}

void endurance_team_races(benchmark::State& state)
{
    // Static, so that the races only run once, even if the benchmark is repeated.
    static const int agreeingRaceCount = CountAgreeingRaces(std::nullopt);
    ShowAgreement(state, agreeingRaceCount);
}
BENCHMARK(endurance_team_races)->Iterations(1);

void endurance_team_races_bad_line(benchmark::State& state)
{
    static const int agreeingRaceCount =
        CountAgreeingRaces(BadConnection::Quality{.delay = 150, .lostPercent = 2});
    ShowAgreement(state, agreeingRaceCount);
}
BENCHMARK(endurance_team_races_bad_line)->Iterations(1);
}    // namespace
