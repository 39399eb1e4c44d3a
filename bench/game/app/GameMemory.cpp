// Peak memory of the real program, from the title screen through the lobby and a whole item race to
// the shop. Without a graphics card, that includes the software renderer's copies of textures and
// meshes.
#include "bench/Timing.h"
#include "engine/content/Content.h"
#include "game/protocol/LocalServer.h"
#include "tests/TemporaryFolder.h"
#include "tests/game/app/online/Game.h"

namespace
{
// Null if the game didn't reach the shop.
std::optional<double> MeasurePeakMemory()
{
    const TemporaryFolder folder;
    engine::Content::SetFolder("content");
    game::ServerSettings settings = game::ServerSettings::Read().value();
    settings.has_tutorial = false;
    std::optional<double> megabytes;
    if (const auto server = game::LocalServer::Start(settings, folder.Path() / "Server"))
    {
        Game game(server->Settings(), "127.0.0.1", folder.Path() / "Player",
                  {"--script", "scripts/journeys/title_to_shop.json", "--window", "off"});
        if (game.AwaitEnd(std::chrono::minutes(15)) == 0)
            megabytes = game.PeakMegabytes();
    }
    return megabytes;
}

void game_memory_mb(benchmark::State& state)
{
    static const std::optional<double> megabytes = MeasurePeakMemory();
    if (!megabytes)
        return state.SkipWithError("the game didn't reach the shop");
    Show(state, *megabytes, "MB");
}
BENCHMARK(game_memory_mb)->Iterations(1);
}    // namespace
