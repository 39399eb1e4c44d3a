// The local server's CPU use while a single player is in the lobby.
#include "bench/Process.h"
#include "bench/Timing.h"
#include "engine/content/Content.h"
#include "game/protocol/LocalServer.h"
#include "tests/TemporaryFolder.h"
#include "tests/game/app/online/Game.h"

#include <thread>

namespace
{
// Null if the game didn't reach the lobby.
std::optional<double> MeasureIdleServerCores()
{
    constexpr std::chrono::seconds MeasuredTime(20);
    // Declared before the server and the game, so that the folder is removed only after both have
    // been destroyed.
    const TemporaryFolder folder;
    engine::Content::SetFolder("content");
    game::ServerSettings settings = game::ServerSettings::Read().value();
    settings.has_tutorial = false;
    std::optional<double> cores;
    if (const auto server = game::LocalServer::Start(settings, folder.Path() / "Server"))
    {
        Game game(server->Settings(), "127.0.0.1", folder.Path() / "Player",
                  {"--script", "scripts/journeys/idle_lobby.json", "--window", "off"});
        if (game.Await("UIMgr/Default/LobbyMenuUI"))
        {
            // CPU seconds divided by elapsed seconds give the number of cores in use: 0.4 s of CPU
            // time within the 20 s would be 0.02 cores. Taking the difference leaves out what the
            // server used to start up and to let the player in.
            const double before = CpuSecondsOf(server->ProcessId());
            std::this_thread::sleep_for(MeasuredTime);
            cores = (CpuSecondsOf(server->ProcessId()) - before) / double(MeasuredTime.count());
        }
    }
    return cores;
}

void idle_server_cpu_cores(benchmark::State& state)
{
    // Static, so that repetitions of the benchmark share one measurement. A failure is kept as
    // well, and isn't tried again.
    static const std::optional<double> cores = MeasureIdleServerCores();
    if (!cores)
        return state.SkipWithError("the game didn't reach the lobby");
    Show(state, *cores, "cores");
}
// One iteration is enough, since the loop in Show is empty.
BENCHMARK(idle_server_cpu_cores)->Iterations(1);
}    // namespace
