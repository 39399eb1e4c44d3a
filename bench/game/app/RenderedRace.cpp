// Benchmarks a race rendered off screen at 1280x720: the time until the first picture, and frame
// times over a lap or a whole race.
#include "bench/Timing.h"
#include "bench/game/track/ShippedTracks.h"
#include "engine/app/Window.h"
#include "engine/base/MainThread.h"
#include "engine/base/System.h"
#include "engine/content/Content.h"
#include "engine/render/Bloom.h"
#include "engine/render/DrawList.h"
#include "engine/render/Graphics.h"
#include "engine/render/Quality.h"
#include "engine/render/gl/GlDevice.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/data/YxCSVDataPool.h"
#include "game/hud/YxIngameUI.h"
#include "game/hud/minimap/YxIngameUIMiniMap.h"
#include "game/hud/pad/RacePad.h"
#include "game/items/YxItemPool.h"
#include "game/race/IngameScene.h"
#include "game/race/RaceEvents.h"
#include "game/session/YxApplicationMgr.h"
#include "game/ui/YxUIMgr.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace
{
using namespace engine;

constexpr double Frame = 1.0 / 60;

std::pair<double, double> MeasureFrame(World& world, double seconds)
{
    return CpuMillisecondsOf([&] { world.RunFrame(seconds); });
}

// Renders the same frame of the paused race alternately with and without the strongest boost's
// glow, and returns how much CPU time the glow adds.
double MillisecondsOfBloom(World& world)
{
    constexpr int RoundCount = 9, FramesPerRound = 10;
    BloomSettings& bloom = Camera::Main()->Get<Bloom>()->settings;
    const auto timeWith = [&](float threshold)
    {
        bloom = {true, 2.5f, threshold};
        MeasureFrame(world, 0);    // not counted: the previous frame is still being drawn
        double sum = 0;
        for (int frame = 0; frame < FramesPerRound; ++frame)
            sum += MeasureFrame(world, 0).second;
        return sum / FramesPerRound;
    };
    std::vector<double> added;
    for (int round = 0; round < RoundCount; ++round)
    {
        const double without = timeWith(1);
        added.push_back(timeWith(0.3f) - without);
    }
    return MedianOf(added);
}

// Counts the draw calls of the UI and the minimap.
struct HudCountingDevice : GlDevice
{
    void Draw(const Pass& pass) override
    {
        const game::YxIngameUI* const hud = game::YxIngameUI::Get();
        if (hud && pass.target == hud->MinimapRenderTexture.get())
            draws += pass.list.SolidItems().size() + pass.list.TransparentItems().size();
        draws +=
            pass.list.ItemsBetweenWidgets().size() + (pass.canvas ? pass.canvas->Runs().size() : 0);
        GlDevice::Draw(pass);
    }
    size_t draws = 0;
};

enum class Until
{
    FirstPicture,
    SecondLap,
    Finish
};

// All times in milliseconds.
struct RenderedRace
{
    double firstPictureMilliseconds = 0;
    std::vector<double> mainThreadCpuTimes;    // CPU time per frame
    std::vector<double> processCpuTimes;
    double bloom = 0;
    double slowestCountdownFrameTime = 0;    // slowest frame, on the main thread
    size_t maxHudDraws = 0;

    // The computer drives the player's kart, too. From the start signal on, `shouldContinue` is
    // called before each frame, and returns false to end the race early.
    RenderedRace(game::eGameMode mode, Until end,
                 const std::function<bool(size_t)>& shouldContinue = {},
                 const std::string& track = "J_02")
    {
        using namespace game;
        KeepFreedMemory();    // as the game does
        const double begin = MillisecondsOf(CLOCK_MONOTONIC);
        Content::SetFolder("content");
        const std::unique_ptr<Window> window = Window::Open({"", 1280, 720, true, 0});
        HudCountingDevice device;
        Quality::Now() = Quality::For(device.Name());
        World world;
        Graphics graphics(world, device, [&] { window->Present(); });
        YxApplicationMgr::CreateStandalone();
        StartOfflineRace(world,
                         {.track = track, .mode = mode, .isPlayerComputerDriven = true, .seed = 1});
        world.RunFrame(0);
        graphics.WarmUp();
        world.RunFrame(Frame);
        window->Present();
        firstPictureMilliseconds = MillisecondsOf(CLOCK_MONOTONIC) - begin;
        if (end == Until::FirstPicture)
            return;

        graphics.SetDrawing(false);
        while (!YxGameGlobals::m_ScriptGM->IsGameState(GameState::START_COUNT))
            world.RunFrame(Frame);
        graphics.SetDrawing(true);
        while (!YxGameGlobals::m_ScriptGM->IsGameState(GameState::ON_GAME))
            slowestCountdownFrameTime =
                std::max(slowestCountdownFrameTime, MeasureFrame(world, Frame).first);
        while ((end == Until::Finish ||
                YxGameGlobals::GetVehicleLOCAL()->m_Progress->m_CurrentLap < 1) &&
               YxGameGlobals::m_ScriptGM->IsGameState(GameState::ON_GAME) &&
               (!shouldContinue || shouldContinue(mainThreadCpuTimes.size())))
        {
            device.draws = 0;
            const auto [main, all] = MeasureFrame(world, Frame);
            maxHudDraws = std::max(maxHudDraws, device.draws);
            mainThreadCpuTimes.push_back(main);
            processCpuTimes.push_back(all);
        }
        bloom = MillisecondsOfBloom(world);
    }
};

const RenderedRace& Race()
{
    static const RenderedRace race(game::eGameMode::ITEMTEAM, Until::SecondLap);
    return race;
}

// Uses a speed race, which loads all sounds before the first picture. Team races load some later.
void first_picture_ms(benchmark::State& state)
{
    Show(state, RenderedRace(game::eGameMode::SPEED, Until::FirstPicture).firstPictureMilliseconds,
         "ms");
}
BENCHMARK(first_picture_ms)->Iterations(1);

void race_frame_main_ms(benchmark::State& state)
{
    Show(state, MedianOf(Race().mainThreadCpuTimes), "ms");
}
BENCHMARK(race_frame_main_ms)->Iterations(1);

void race_frame_cpu_ms(benchmark::State& state)
{
    Show(state, MedianOf(Race().processCpuTimes), "ms");
}
BENCHMARK(race_frame_cpu_ms)->Iterations(1);

// Makes each car use a new item every three seconds, while the field is still close together around
// the player: 24 different items in four volleys.
bool FireVolleys(size_t frame)
{
    constexpr size_t FrameInterval = 180;
    constexpr int ItemCodesByVolley[][6] = {{9, 20, 28, 4, 19, 13},
                                            {8, 22, 14, 16, 24, 3},
                                            {11, 2, 29, 30, 26, 12},
                                            {10, 7, 18, 17, 23, 5}};
    const size_t volleyIndex = frame / FrameInterval;
    if (volleyIndex == std::size(ItemCodesByVolley))
        return false;
    const auto& cars = game::YxGameGlobals::m_ScriptGM->GetCurrentRankList();
    for (size_t rank = 0; frame % FrameInterval == 0 && rank < cars.size(); ++rank)
    {
        game::YxSkillItem& item = *game::YxItemPool::Current()->Create(
            ItemCodesByVolley[volleyIndex][rank], cars[rank].Get());
        item.AddTarget(*cars[rank > 0 ? rank - 1 : 1]);
        item.Execute();
    }
    return true;
}

const RenderedRace& RaceWithVolleys()
{
    static const RenderedRace race(game::eGameMode::ITEMTEAM, Until::SecondLap, FireVolleys);
    return race;
}

void six_items_frame_main_ms(benchmark::State& state)
{
    Show(state, MedianOf(RaceWithVolleys().mainThreadCpuTimes), "ms");
}
BENCHMARK(six_items_frame_main_ms)->Iterations(1);

void six_items_frame_cpu_ms(benchmark::State& state)
{
    Show(state, MedianOf(RaceWithVolleys().processCpuTimes), "ms");
}
BENCHMARK(six_items_frame_cpu_ms)->Iterations(1);

void six_items_slowest_frame_ms(benchmark::State& state)
{
    Show(state, std::ranges::max(RaceWithVolleys().mainThreadCpuTimes), "ms");
}
BENCHMARK(six_items_slowest_frame_ms)->Iterations(1);

void bloom_cpu_ms(benchmark::State& state)
{
    Show(state, Race().bloom, "ms");
}
BENCHMARK(bloom_cpu_ms)->Iterations(1);

constexpr size_t FramesPerSwitch = 10;

// Shows and hides the HUD and the minimap alternately, for ten frames each. Ends after ten seconds.
bool SwitchHudByTurns(size_t frame)
{
    const bool isOn = frame / FramesPerSwitch % 2 == 0;
    static Handle<SceneObject> minimap;
    if (frame == 0)
        minimap = World::Get().FindComponent<game::YxIngameUIMiniMap>()->Object();
    minimap->SetActive(isOn);
    game::YxUIMgr::Get()->Object().SetActive(isOn);
    return frame < 60 * FramesPerSwitch;
}

void hud_main_ms(benchmark::State& state)
{
    const RenderedRace race(game::eGameMode::ITEMTEAM, Until::SecondLap, SwitchHudByTurns);
    std::vector<double> added;
    for (size_t frame = 0; frame + FramesPerSwitch < race.mainThreadCpuTimes.size(); ++frame)
        if (frame / FramesPerSwitch % 2 == 0)
            added.push_back(race.mainThreadCpuTimes[frame] -
                            race.mainThreadCpuTimes[frame + FramesPerSwitch]);
    Show(state, MedianOf(added), "ms");
}
BENCHMARK(hud_main_ms)->Iterations(1);

// The highest number of draw calls that the HUD needs in one frame.
void hud_draws(benchmark::State& state)
{
    Show(state, double(std::max(Race().maxHudDraws, RaceWithVolleys().maxHudDraws)), "draws");
}
BENCHMARK(hud_draws)->Iterations(1);

// Shows HUD elements that rarely appear, one after another.
bool ShowEachElement(size_t frame)
{
    using namespace game;
    constexpr size_t FrameInterval = 20;
    constexpr int Missile = 7;
    RaceHud& hud = YxGameGlobals::Hud();
    YxVehicleBase& car = *YxGameGlobals::m_ScriptVL;
    const TagSkill& missile = *YxCSVDataPool::Init().IfSkill.GetSkillTag(Missile);
    const std::function<void()> elementCalls[] = {
        [&] { hud.ShowCurrentLap(3, 3); },
        [&] { hud.ShowOnReverse(true); },
        [&] { hud.SetUdpPing(42); },
        [&] { car.m_Slots.AddRacingItem(Missile); },
        [&] { hud.SetItemHitIcon(car.m_PlayerSlot, missile); },
        [&] { hud.SetAttackState(car, missile); },
        [&] { hud.UpdateWarningUI(hud.AddWarningUI(missile.Icon), {}, 0.2f, true); },
        [&] { hud.SetPassiveSkill_Start(car, missile); },
        [&] { hud.SetActiveCrash(); },
        [&] { hud.SetActive3rdBoostEffect(true); },
        [&] { RetireCount.Send(9); },
        [&] { YxIngameUI::Get()->m_Pad->ShowOptionPopup(); },
        [&] { hud.ShowGameOver(); },
        [&] { hud.ShowResult(); }};
    if (frame / FrameInterval == std::size(elementCalls))
        return false;
    // Queues the call, so that it runs within the measured frame.
    if (frame % FrameInterval == 0)
        RunOnMainThread(elementCalls[frame / FrameInterval]);
    return true;
}

void hud_first_showing_ms(benchmark::State& state)
{
    const RenderedRace race(game::eGameMode::ITEMTEAM, Until::SecondLap, ShowEachElement);
    Show(state, std::max(race.slowestCountdownFrameTime, std::ranges::max(race.mainThreadCpuTimes)),
         "ms");
}
BENCHMARK(hud_first_showing_ms)->Iterations(1);

// Returns the highest `timeOf` of all tracks, and that track's name.
std::pair<double, std::string> MostExpensiveTrack(double (*timeOf)(const RenderedRace&))
{
    static std::map<std::string, RenderedRace> laps;
    std::pair<double, std::string> maximum;
    for (const std::string& track : ShippedTracks())
    {
        const auto lap =
            laps.try_emplace(track, game::eGameMode::SPEED, Until::SecondLap, nullptr, track).first;
        maximum = std::max(maximum, {timeOf(lap->second), track});
    }
    return maximum;
}

void ShowTrackTime(const std::string& track, benchmark::State& state, double milliseconds)
{
    Show(state, milliseconds, ("ms, on " + track).c_str());
}

void ShowMostExpensive(benchmark::State& state, double (*timeOf)(const RenderedRace&))
{
    const auto [time, track] = MostExpensiveTrack(timeOf);
    ShowTrackTime(track, state, time);
}

double MedianOfMainThread(const RenderedRace& lap)
{
    return MedianOf(lap.mainThreadCpuTimes);
}

void track_frame_main_ms(benchmark::State& state)
{
    ShowMostExpensive(state, MedianOfMainThread);
}
BENCHMARK(track_frame_main_ms)->Iterations(1);

// The slowest frame of a whole item race, on the track whose frames cost most.
void race_slowest_frame_ms(benchmark::State& state)
{
    static const std::string track = MostExpensiveTrack(MedianOfMainThread).second;
    static const RenderedRace race(game::eGameMode::ITEMTEAM, Until::Finish, nullptr, track);
    ShowTrackTime(track, state, std::ranges::max(race.mainThreadCpuTimes));
}
BENCHMARK(race_slowest_frame_ms)->Iterations(1);

void track_frame_cpu_ms(benchmark::State& state)
{
    ShowMostExpensive(state, [](const RenderedRace& lap) { return MedianOf(lap.processCpuTimes); });
}
BENCHMARK(track_frame_cpu_ms)->Iterations(1);

void track_first_picture_ms(benchmark::State& state)
{
    ShowMostExpensive(state, [](const RenderedRace& lap) { return lap.firstPictureMilliseconds; });
}
BENCHMARK(track_first_picture_ms)->Iterations(1);
}    // namespace
