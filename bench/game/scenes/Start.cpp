// Measures how long the player waits for the lobby after starting the program, not counting the
// intro film, and then for a race. The game is rendered off screen in real time, and a routine taps
// as soon as it can.
#include "bench/Timing.h"
#include "engine/app/Program.h"
#include "engine/base/System.h"
#include "engine/input/Input.h"
#include "engine/storage/Files.h"
#include "engine/video/VideoPlayer.h"
#include "engine/widget/control/Button.h"
#include "game/flow/YxSceneMgr.h"
#include "game/league/modes/SinglePlayModePopupUI.h"
#include "game/scenes/Servers.h"
#include "game/session/YxInputMgr.h"
#include "game/ui/YxUIMgr.h"
#include "tests/TemporaryFolder.h"

#include <sys/wait.h>
#include <unistd.h>

namespace
{
using namespace engine;
using game::SceneType;

struct Waits
{
    double lobby = 0;    // milliseconds
    double race = 0;
};

// The scene alone isn't enough: it may be current while the change is still under way or input is
// still disabled.
bool TakesInputIn(SceneType type)
{
    return game::YxSceneMgr::Get()->CurSceneType() == type &&
           !game::YxSceneMgr::IsChangingScene() && game::YxInputMgr::Get()->IsInputEnabled();
}

// Plays the part of the player, from the film through the lobby to the race. `waits` must stay
// valid until the routine ends, as it is filled in just before the program quits.
Routine Play(double start, Waits* waits)
{
    co_await Until([] { return World::Get().FindComponent<VideoPlayer>() != nullptr; });
    const Handle<VideoPlayer> film = World::Get().FindComponent<VideoPlayer>();
    while (!film->IsPlaying())
        co_await NextFrame();
    const double filmStart = MillisecondsOf(CLOCK_MONOTONIC);
    while (film->IsPlaying())
        co_await NextFrame();
    // The film's length is measured, not assumed, and later subtracted from the wait for the
    // lobby.
    const double filmLength = MillisecondsOf(CLOCK_MONOTONIC) - filmStart;

    co_await Until([] { return SceneObject::Find("TouchScreen") != nullptr; });
    SceneObject::Find("TouchScreen")->SendUpward("OnTouchScreen");
    co_await Until([] { return TakesInputIn(SceneType::Lobby); });
    const double lobbyTime = MillisecondsOf(CLOCK_MONOTONIC);

    // Opens the single-player popup and runs the click handler of its Speed button directly,
    // without a simulated tap.
    game::YxUIMgr::Get()
        ->ShowPopup<game::SinglePlayModePopupUI>(nullptr)
        ->Object()
        .FindBelow("City")
        ->FindBelow("Speed")
        ->Get<Button>()
        ->m_OnClick.Run(*game::YxUIMgr::Get());
    co_await Until([] { return TakesInputIn(SceneType::Ingame); });
    *waits = {lobbyTime - start - filmLength, MillisecondsOf(CLOCK_MONOTONIC) - lobbyTime};
    // Ends RunProgram, after which the child process can send the times to its parent.
    World::Get().Quit();
}

// Runs in its own process, so that nothing is loaded yet.
Waits StartOnce(const std::filesystem::path& folder)
{
    Waits waits;
    int ends[2];
    if (pipe(ends) != 0)
        return waits;
    const pid_t child = fork();
    if (child == 0)
    {
        // Taken before any setup, so the wait includes everything that the program does to start.
        const double start = MillisecondsOf(CLOCK_MONOTONIC);
        KeepFreedMemory();    // as the game does
        // The cache and the data lie in the caller's folder, so a second start with the same
        // folder finds what the first one left.
        setenv("XDG_CACHE_HOME", (folder / "cache").c_str(), 1);
        SetPersistentFolder(folder / "data");
        ProgramOptions options;
        options.isOffScreen = true;
        RunProgram(options,
                   [&](World& world, Stage& stage)
                   {
                       stage.SetDrawsOffScreen(true);
                       world.Quit(60);
                       if (!game::StartGame(std::array{std::string("has_tutorial=false")}))
                           return false;
                       world.FindComponent<game::Servers>()->Run(Play(start, &waits));
                       return true;
                   });
        // _exit skips the exit handlers and static destructors that the child inherited from the
        // benchmark program through fork.
        _exit(write(ends[1], &waits, sizeof waits) < 0);
    }
    // The parent must close its own writing end. Otherwise, `read` would wait forever if the child
    // ended without writing.
    close(ends[1]);
    // If the child sent nothing or too little, the times are reset to zero, which ShowWait reports
    // as an error.
    if (read(ends[0], &waits, sizeof waits) != sizeof waits)
        waits = {};
    close(ends[0]);
    // Waits for the child to end, so that two starts never overlap.
    waitpid(child, nullptr, 0);
    return waits;
}

void ShowWait(benchmark::State& state, bool isFirstStart, double Waits::*wait)
{
    // Both starts run once and serve all three benchmarks. The elements are evaluated from left to
    // right, so index 0 is the start with empty folders and index 1 is the one after it.
    static const auto s_WaitsByStart = []
    {
        const TemporaryFolder folder;
        std::filesystem::create_directories(folder.Path() / "cache");
        return std::array{StartOnce(folder.Path()), StartOnce(folder.Path())};
    }();
    const double milliseconds = s_WaitsByStart[isFirstStart ? 0 : 1].*wait;
    // Both times are set together once the race takes input, so zero means that the game never got
    // that far.
    if (milliseconds == 0)
        return state.SkipWithError("the game didn't start a race");
    Show(state, milliseconds, "ms");
}

void first_lobby_ms(benchmark::State& state)
{
    ShowWait(state, true, &Waits::lobby);
}
BENCHMARK(first_lobby_ms)->Iterations(1);

void lobby_ms(benchmark::State& state)
{
    ShowWait(state, false, &Waits::lobby);
}
BENCHMARK(lobby_ms)->Iterations(1);

void race_load_ms(benchmark::State& state)
{
    // Uses the second start, so the race loads with the cache that the first start left behind.
    ShowWait(state, false, &Waits::race);
}
BENCHMARK(race_load_ms)->Iterations(1);
}    // namespace
