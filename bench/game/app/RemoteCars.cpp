// How far the car of a player elsewhere is from where his own game has it at the same moment: three
// games race on J_02 for 45 s, over plain loopback and over a bad line.
#include "engine/content/Content.h"
#include "engine/math/Math.h"
#include "engine/storage/Files.h"
#include "game/protocol/LocalServer.h"
#include "tests/game/app/online/BadLine.h"
#include "tests/game/app/online/Game.h"

#include <benchmark/benchmark.h>

#include <csignal>
#include <deque>
#include <numeric>
#include <sstream>
#include <thread>

namespace
{
constexpr int Players = 3;
constexpr std::chrono::seconds Driven(45);

// Where one game had one car, by the machine's clock.
struct Path
{
    Path(const Game& game, const std::string& seat)
    {
        for (const std::string& line : game.All("place " + seat + " "))
        {
            double time = 0;
            glm::vec3 at;
            std::istringstream(line) >> time >> at.x >> at.y >> at.z >> jumps;
            places[time] = at;
        }
    }

    std::optional<glm::vec3> At(double time) const
    {
        const auto after = places.lower_bound(time);
        if (after == places.begin() || after == places.end())
            return std::nullopt;
        const auto before = std::prev(after);
        return engine::Lerp(before->second, after->second,
                            float((time - before->first) / (after->first - before->first)));
    }

    std::map<double, glm::vec3> places;
    int jumps = 0;
};

struct RemoteErrors
{
    explicit RemoteErrors(bool isLineBad)
    {
        engine::Content::SetFolder(SOURCE_FOLDER "/content");
        const std::filesystem::path folder =
            std::filesystem::temp_directory_path() / ("karts-remote-" + std::to_string(getpid()));
        Race(folder, isLineBad);
        engine::DeleteFile(folder);
        std::ranges::sort(metres);
    }

    void Race(const std::filesystem::path& folder, bool isLineBad)
    {
        game::ServerSettings settings = game::ServerSettings::Read().value();
        settings.race_track = 1;
        settings.relay_request_seconds = settings.ready_seconds = 0.5f;
        settings.match_seconds = 2;
        const auto server = game::LocalServer::Start(settings, folder / "Server");
        if (!server)
            return;
        std::optional<BadLine> line;
        if (isLineBad)
            line.emplace(server->Settings());

        std::deque<Game> games;
        for (int player = 0; player < Players; ++player)
            games.emplace_back(server->Settings(), line ? BadLine::Host : "127.0.0.1",
                               folder / std::to_string(player),
                               Game::Texts{"--online", "SPEED", "--show", "places"});
        for (Game& game : games)
            game.Await("waiting");
        for (Game& game : games)
            game.Say("go");
        Game::Texts seats;
        for (Game& game : games)
            seats.push_back(game.Await("seat ").value_or(""));
        games.front().Await("state ON_GAME");
        std::this_thread::sleep_for(Driven);
        for (Game& game : games)
            game.Signal(SIGTERM);
        for (Game& game : games)
            game.AwaitEnd();

        for (int player = 0; player < Players; ++player)
            for (int onlooker = 0; onlooker < Players; ++onlooker)
                if (onlooker != player)
                    Compare(Path(games[player], seats[player]),
                            Path(games[onlooker], seats[player]));
    }

    void Compare(const Path& original, const Path& remote)
    {
        for (const auto& [time, at] : remote.places)
            if (const std::optional<glm::vec3> truth = original.At(time))
                metres.push_back(glm::distance(at, *truth));
        jumps += remote.jumps;
    }

    std::vector<float> metres;
    int jumps = 0;
};

void ShowRemoteError(benchmark::State& state, bool isLineBad)
{
    static std::map<bool, RemoteErrors> s_Races;    // one serves all repetitions
    const RemoteErrors& errors = s_Races.try_emplace(isLineBad, isLineBad).first->second;
    const std::vector<float>& metres = errors.metres;
    if (metres.empty())
        return state.SkipWithError("the games didn't race");
    for (auto _ : state)
        ;
    state.counters["value"] = std::accumulate(metres.begin(), metres.end(), 0.0) / metres.size();
    char unit[80];
    std::snprintf(unit, sizeof unit, "m (95th percentile %.1f m, %d jumps of 30 m)",
                  metres[metres.size() * 95 / 100], errors.jumps);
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
