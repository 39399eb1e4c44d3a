// How far a remote player's car is from its position in that player's own game at the same moment:
// three games race on J_02 for 45 s, over plain loopback and over a bad connection. Each state
// passes the bad connection twice, to and from the relay.
#include "engine/content/Content.h"
#include "game/protocol/LocalServer.h"
#include "tests/TemporaryFolder.h"
#include "tests/game/app/online/BadConnection.h"
#include "tests/game/app/online/Places.h"

#include <benchmark/benchmark.h>

#include <csignal>
#include <deque>
#include <numeric>
#include <thread>

namespace
{
constexpr int PlayerCount = 3;
constexpr std::chrono::seconds RaceDuration(45);

// Returns empty errors if the server can't start, which ShowRemoteError reports as a failure.
RemotePositionErrors Race(const std::filesystem::path& folder, bool isConnectionBad)
{
    engine::Content::SetFolder("content");
    game::ServerSettings settings = game::ServerSettings::Read().value();
    settings.race_track = 1;
    settings.relay_request_seconds = settings.ready_seconds = 0.5f;
    settings.match_seconds = 2;
    const auto server = game::LocalServer::Start(settings, folder / "Server");
    if (!server)
        return {};
    // Declared before the games that connect through it, so it is destroyed after them.
    std::optional<BadConnection> line;
    if (isConnectionBad)
        line.emplace(server->Settings());

    // A deque doesn't move its elements when it grows at the end, so a running Game stays where it
    // was built.
    std::deque<Game> games;
    for (int player = 0; player < PlayerCount; ++player)
        games.emplace_back(server->Settings(), line ? BadConnection::Host : "127.0.0.1",
                           folder / std::to_string(player),
                           Game::Texts{"--online", "SPEED", "--show", "places"});
    // All games have to be ready before the first one is told to go, so that none of them looks
    // for a match long before the others.
    for (Game& game : games)
        game.Await("waiting");
    for (Game& game : games)
        game.SendCommand("go");
    std::vector<int> seats;
    // A game that doesn't report its seat counts as seat -1.
    for (Game& game : games)
        seats.push_back(std::stoi(game.Await("seat ").value_or("-1")));
    games.front().Await("state ON_GAME");
    std::this_thread::sleep_for(RaceDuration);
    // All games get the signal before the first wait. Otherwise the later ones would race on while
    // an earlier one shuts down.
    for (Game& game : games)
        game.Signal(SIGTERM);
    for (Game& game : games)
        game.AwaitEnd();

    RemotePositionErrors errors;
    // Compares each player with both others, which makes six ordered pairs for three games.
    for (int player = 0; player < PlayerCount; ++player)
        for (int onlooker = 0; onlooker < PlayerCount; ++onlooker)
            if (onlooker != player)
                errors.Add(games[player], games[onlooker], seats[player]);
    return errors;
}

void ShowRemoteError(benchmark::State& state, bool isConnectionBad)
{
    // Shared by all repetitions.
    static std::map<bool, RemotePositionErrors> s_ErrorsByBadConnection;
    // The temporary folder lives until the end of the whole statement, so it exists throughout the
    // race. A failed race is stored too, and isn't repeated.
    if (!s_ErrorsByBadConnection.contains(isConnectionBad))
        s_ErrorsByBadConnection[isConnectionBad] = Race(TemporaryFolder().Path(), isConnectionBad);
    const auto& [metres, jumps] = s_ErrorsByBadConnection[isConnectionBad];
    if (metres.empty())
        return state.SkipWithError("the games didn't race");
    // The library expects the loop to run even though there is nothing to time.
    for (auto _ : state)
        ;
    // The mean over all pairs and moments. The check above rules out a division by zero.
    state.counters["value"] = std::accumulate(metres.begin(), metres.end(), 0.0) / metres.size();
    char unit[80];
    // Multiplying first keeps the index exact in integers: 200 values give index 190. It stays
    // below the size for any list that isn't empty.
    std::snprintf(unit, sizeof unit, "m (95th percentile %.1f m, %d jumps of 30 m)",
                  metres[metres.size() * 95 / 100], jumps);
    state.SetLabel(unit);
}

void remote_error_m(benchmark::State& state)
{
    ShowRemoteError(state, false);
}
BENCHMARK(remote_error_m)->Iterations(1);

void remote_error_bad_line_m(benchmark::State& state)
{
    ShowRemoteError(state, true);
}
BENCHMARK(remote_error_bad_line_m)->Iterations(1);
}    // namespace
