// The game room with its six live viewers, at 1280x720, off screen.
#include "engine/app/Window.h"
#include "engine/input/Input.h"
#include "engine/render/GlDevice.h"
#include "engine/render/Graphics.h"
#include "engine/render/Quality.h"
#include "engine/render/Screen.h"
#include "game/data/YxLocalization.h"
#include "game/showroom/YxModelViewer.h"
#include "game/ui/config/BaseDummyData.h"

#include <benchmark/benchmark.h>

namespace
{
using namespace engine;
using namespace game;

constexpr double Frame = 1.0 / 60;

void room_frame_cpu_ms(benchmark::State& state)
{
    const std::unique_ptr<Window> window = Window::Open({"", 1280, 720, true, 0});
    GlDevice device;
    Quality::Now() = Quality::For(device.Name());
    World world;
    Input input(world);
    Graphics graphics(world, device, [&] { window->Show(); });
    Content::SetFolder(SOURCE_FOLDER "/content");
    Screen::SetSize(1280, 720);
    YxLocalization::Get().SetLocale(YxLocale::EN);

    world.LoadScene("Screens");
    world.RunSeconds(0.2);
    SceneObject::Find("ScreenList")->SetActive(false);
    BaseDummyData::Open("GameRoomMenuUI");
    world.RunSeconds(1);
    if (world.FindComponents<YxModelViewer>().size() != 6)
        return state.SkipWithError("the room hasn't six viewers");

    for (auto _ : state)
        world.RunFrame(Frame);
}
BENCHMARK(room_frame_cpu_ms)
    ->Iterations(240)
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMillisecond);
}    // namespace
