// A full UI screen, rendered off screen at 1280x720: 400 sprites, 100 labels, a moving list, and a
// popup that opens above them. Also measures the list without drawing.
#include "bench/Timing.h"
#include "engine/app/Window.h"
#include "engine/base/System.h"
#include "engine/render/Canvas.h"
#include "engine/render/Graphics.h"
#include "engine/render/Quality.h"
#include "engine/render/Screen.h"
#include "engine/render/gl/GlDevice.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/data/YxLocalization.h"
#include "game/devtools/widgets/FullMenuUI.h"
#include "game/ui/YxUIMgr.h"

namespace
{
using namespace engine;
using namespace game;

// Drives the same menu in two ways. The FullScreen constructor times one opening and 300 drawn
// frames, and the four screen benchmarks share its results through MeasuredScreen(). The list
// benchmarks create a World without Graphics and let the library time their loops instead.
// KeepFlinging moves the list in both cases, so it must be called once per frame with a rising
// frame number.
constexpr double Frame = 1.0 / 60;

// Both callers create their World first, as Instantiate isn't given one here.
YxUIMgr& MakeInterface()
{
    Content::SetFolder("content");
    Screen::SetSize(1280, 720);
    YxLocalization::Get().SetLocale(YxLocale::EN);
    YxLocalization::Get().Initialize();
    return *Instantiate(Content::Load<Template>("Prefab/UIMgr"))->Get<YxUIMgr>();
}

// Flings the list back and forth, so that a short one moves as much as a long one.
void KeepFlinging(YxUIScrollView& list, int frame)
{
    constexpr int FramesPerFling = 40;
    constexpr float UnitsPerSecond = 6000;
    // Frame 0 flings with +6000, frame 40 with -6000 and frame 80 with +6000 again. The frames
    // between leave the velocity to the list.
    if (frame % FramesPerFling == 0)
        list.SetVelocity({0, frame / FramesPerFling % 2 ? -UnitsPerSecond : UnitsPerSecond});
}

struct CountingDevice : GlDevice
{
    // Adds one for each run of a canvas and then draws as usual. Passes without a canvas add
    // nothing.
    void Draw(const Pass& pass) override
    {
        // Counts only the UI, because the scene has no models.
        draws += pass.canvas ? pass.canvas->Runs().size() : 0;
        GlDevice::Draw(pass);
    }
    // Adds up over all passes until the caller resets it, as FullScreen does before each frame.
    size_t draws = 0;
};

struct FullScreen
{
    double openMilliseconds = 0;
    std::vector<double> mainThreadCpuTimes;    // CPU milliseconds per frame
    std::vector<double> processCpuTimes;
    size_t maxDrawCount = 0;

    FullScreen()
    {
        KeepFreedMemory();    // as the game does
        const std::unique_ptr<Window> window = Window::Open({"", 1280, 720, true, 0});
        CountingDevice device;
        Quality::Now() = Quality::For(device.Name());
        World world;
        Graphics graphics(world, device, [&] { window->Present(); });
        YxUIMgr& interface = MakeInterface();

        graphics.WarmUp();
        // In the game, the previous screen has already loaded this atlas and backdrop.
        const auto backdrop = Content::Load<Texture>("Sprites/Background/Back_Teal");
        MenuUI& before = *interface.ShowMenu<WidgetsListMenuUI>();
        before.Object().GetInSubtree<TextureWidget>()->SetTexture(backdrop);
        world.RunSeconds(1);
        before.DestroyUI();
        // Lets another second pass, so that the closing of the first menu stays out of the opening
        // time.
        world.RunSeconds(1);

        // Wall-clock time, since the player also waits while the thread does. It covers creating
        // the menu, its first frame and presenting it.
        const double begin = MillisecondsOf(CLOCK_MONOTONIC);
        YxUIScrollView& list = *interface.ShowMenu<FullMenuUI>()->m_Ranking->scrollView;
        world.RunFrame(Frame);
        window->Present();
        openMilliseconds = MillisecondsOf(CLOCK_MONOTONIC) - begin;

        constexpr int FramesPerPopup = 30;
        // A popup opens at frames 0, 30 and so on up to 270, and closes 20 frames later, so it is
        // up for 20 of every 30 frames. Opening and closing are part of the timed work, and the
        // last popup is closed at frame 290.
        for (int frame = 0; frame < 10 * FramesPerPopup; ++frame)
        {
            device.draws = 0;
            const auto [main, all] = CpuMillisecondsOf(
                [&]
                {
                    KeepFlinging(list, frame);
                    if (frame % FramesPerPopup == 0)
                        interface.ShowTestPopup("Leave the game?");
                    else if (frame % FramesPerPopup == 20)
                        interface.CurrentPopup()->DestroyUI();
                    world.RunFrame(Frame);
                });
            mainThreadCpuTimes.push_back(main);
            processCpuTimes.push_back(all);
            // Keeps the worst frame, not the sum.
            maxDrawCount = std::max(maxDrawCount, device.draws);
        }
    }
};

const FullScreen& MeasuredScreen()
{
    // Built on the first call, so the order of the benchmarks doesn't matter.
    static const FullScreen screen;
    return screen;
}

void screen_main_ms(benchmark::State& state)
{
    Show(state, MedianOf(MeasuredScreen().mainThreadCpuTimes), "ms");
}
BENCHMARK(screen_main_ms)->Iterations(1);

void screen_cpu_ms(benchmark::State& state)
{
    Show(state, MedianOf(MeasuredScreen().processCpuTimes), "ms");
}
BENCHMARK(screen_cpu_ms)->Iterations(1);

void screen_draws(benchmark::State& state)
{
    Show(state, double(MeasuredScreen().maxDrawCount), "draw calls");
}
BENCHMARK(screen_draws)->Iterations(1);

void screen_open_ms(benchmark::State& state)
{
    Show(state, MeasuredScreen().openMilliseconds, "ms");
}
BENCHMARK(screen_open_ms)->Iterations(1);

void ScrollList(benchmark::State& state, int entries)
{
    World world;
    WidgetsRankingList& ranking = *MakeInterface().ShowMenu<FullMenuUI>()->m_Ranking;
    ranking.m_Count = entries;
    ranking.SetScrollView();
    // Starting in the middle leaves room for flings both ways: at entry 5000 of 10'000, or 50 of
    // 100.
    ranking.scrollView->MoveToItemPos2(entries / 2);
    int frame = 0;
    for (auto _ : state)
    {
        KeepFlinging(*ranking.scrollView, frame++);
        world.RunFrame(Frame);
    }
}

void list_frame_us(benchmark::State& state)
{
    ScrollList(state, 10'000);
}
// 2000 frames make 50 flings, 25 in each direction.
BENCHMARK(list_frame_us)->Iterations(2000)->Unit(benchmark::kMicrosecond);

void list_frame_of_100_us(benchmark::State& state)
{
    ScrollList(state, 100);
}
BENCHMARK(list_frame_of_100_us)->Iterations(2000)->Unit(benchmark::kMicrosecond);

void list_fill_ms(benchmark::State& state)
{
    World world;
    WidgetsRankingList& ranking = *MakeInterface().ShowMenu<FullMenuUI>()->m_Ranking;
    // The menu is made outside the loop, so only filling the list is timed, with the m_Count that
    // the menu itself has.
    for (auto _ : state)
        ranking.SetScrollView();
}
BENCHMARK(list_fill_ms)->Iterations(50)->Unit(benchmark::kMillisecond);
}    // namespace
