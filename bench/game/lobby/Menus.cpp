// Frame times in the lobby while its turntable rotates, when a menu opens, and when another model
// is chosen.
#include "bench/Timing.h"
#include "bench/game/devtools/DrawnScreens.h"
#include "game/data/YxGlobals.h"
#include "game/devtools/screens/BaseDummyData.h"
#include "game/player/YxDataManager.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/showroom/YxDragTarget.h"

namespace
{
using namespace game;

// Goes through the lobby once, in the constructor of Menus, and the five benchmarks read the
// results through MeasuredMenus(). The order matters: the turntable frames come first, then every
// menu is opened once for open and once more for reopen, so that first-time costs show up only in
// the former. The model changes come last. Frames are given as median CPU time, actions as the
// slowest wall-clock time with the action's name.
struct SlowestAction
{
    double milliseconds = 0;
    std::string actionName;
};

struct Menus
{
    std::vector<double> mainThreadCpuTimes;    // CPU milliseconds per frame in the lobby
    std::vector<double> processCpuTimes;
    SlowestAction open, reopen, modelChange;

    Menus()
    {
        DrawnScreens screens;
        BaseDummyData::Open("LobbyMenuUI");
        screens.world.RunSeconds(1);
        RotateTurntable(screens);
        OpenEachMenu(screens, open);
        OpenEachMenu(screens, reopen);
        ChooseEachModel(screens);
    }

    // Measures the time from the start of `action` until the next frame has been presented, and
    // stores it in `slowest` if it is the longest so far.
    static void Time(DrawnScreens& screens, SlowestAction& slowest, const std::string& actionName,
                     const std::function<void()>& action)
    {
        const double begin = MillisecondsOf(CLOCK_MONOTONIC);
        action();
        screens.world.RunFrame(DrawnScreens::Frame);
        screens.window->Present();
        // Only a longer time replaces the stored one: after 12 ms, an action of 9 ms changes
        // nothing, and of two equal ones the first stays.
        if (const double taken = MillisecondsOf(CLOCK_MONOTONIC) - begin;
            taken > slowest.milliseconds)
            slowest = {taken, actionName};
        // Lets half a second pass untimed, so that work the action leaves for later frames doesn't
        // count against the next one.
        screens.world.RunSeconds(0.5);
    }

    void RotateTurntable(DrawnScreens& screens)
    {
        for (int frame = 0; frame < 300; ++frame)
        {
            const auto [main, all] = CpuMillisecondsOf(
                [&]
                {
                    // Dragging in every frame keeps the turntable moving, and its cost is part of
                    // the measured frame.
                    YxGlobals::DisplayModelController->dragTarget->OnDrag(2);
                    screens.world.RunFrame(DrawnScreens::Frame);
                });
            mainThreadCpuTimes.push_back(main);
            processCpuTimes.push_back(all);
        }
    }

    static void OpenEachMenu(DrawnScreens& screens, SlowestAction& slowest)
    {
        for (const char* const name :
             {"MyRoomMenuUI", "EnchantMenuUI", "ShopMenuUI", "UserChestMenuUI",
              "LeagueRankingMenuUI", "GameModeSelectMenuUI", "LeagueModeMenuUI", "LeagueInfoMenuUI",
              "TimeAttackModeMenuUI"})
        {
            // Declared outside the lambda, because the menu is closed only after Time has
            // returned, which keeps the closing out of the figures.
            engine::Handle<BaseUI> menu;
            Time(screens, slowest, name, [&] { menu = BaseDummyData::Open(name); });
            menu->DestroyUI();
            screens.world.RunSeconds(0.5);
        }
    }

    void ChooseEachModel(DrawnScreens& screens)
    {
        YxDisplayModelController& showroom = *YxGlobals::DisplayModelController;
        // This menu stays open while the models change.
        BaseDummyData::Open("MyRoomMenuUI");
        screens.world.RunSeconds(0.5);
        // Index 1 is left out, and the loop ends at the first index without a car set. If 2, 3 and
        // 4 exist but 5 doesn't, six changes are timed, as the same index also picks a driver.
        for (int index = 2; const auto set = YxDataManager::Get().GetCarSetDataWithBodyIndex(index);
             ++index)
        {
            const std::string number = std::to_string(index);
            Time(screens, modelChange, "car " + number,
                 [&] { showroom.OnChangeDisplayVehicleCarSet(*set); });
            Time(screens, modelChange, "driver " + number,
                 [&] { showroom.OnChangeDisplayCharacter(index); });
        }
    }
};

const Menus& MeasuredMenus()
{
    // The whole tour runs on the first call, and later calls return the same results.
    static const Menus menus;
    return menus;
}

void ShowSlowest(benchmark::State& state, const SlowestAction& slowest)
{
    // The label names the culprit, for example "ms, ShopMenuUI". The temporary string lives until
    // Show returns.
    Show(state, slowest.milliseconds, ("ms, " + slowest.actionName).c_str());
}

void lobby_frame_main_ms(benchmark::State& state)
{
    Show(state, MedianOf(MeasuredMenus().mainThreadCpuTimes), "ms");
}
BENCHMARK(lobby_frame_main_ms)->Iterations(1);

void lobby_frame_cpu_ms(benchmark::State& state)
{
    Show(state, MedianOf(MeasuredMenus().processCpuTimes), "ms");
}
BENCHMARK(lobby_frame_cpu_ms)->Iterations(1);

void menu_open_ms(benchmark::State& state)
{
    ShowSlowest(state, MeasuredMenus().open);
}
BENCHMARK(menu_open_ms)->Iterations(1);

void menu_reopen_ms(benchmark::State& state)
{
    ShowSlowest(state, MeasuredMenus().reopen);
}
BENCHMARK(menu_reopen_ms)->Iterations(1);

void model_change_ms(benchmark::State& state)
{
    ShowSlowest(state, MeasuredMenus().modelChange);
}
BENCHMARK(model_change_ms)->Iterations(1);
}    // namespace
