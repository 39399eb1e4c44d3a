// The functions that rows of "cs_tutorialTable" can call by name.
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/widget/InterfaceCamera.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"
#include "game/flow/YxSceneMgr.h"
#include "game/player/YxDataManager.h"
#include "game/race/YxGameMaster.h"
#include "game/tutorial/TutorialManager.h"
#include "game/vehicle/CarEvents.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
using engine::Routine;

namespace
{
// Skill codes in "cs_Skill".
constexpr int GuardSkillCode = 5;
constexpr int BoosterSkillCode = 6;
constexpr int ThunderSkillCode = 9;

// States of the start booster's button.
constexpr int32_t StartBoosterReady = 2;
constexpr int32_t StartBoosterDisabled = 4;

YxVehicleBase& RequireLocalCar()
{
    if (!YxGameGlobals::GetVehicleLOCAL())
        throw RowFailure("its function needs a race");
    return *YxGameGlobals::GetVehicleLOCAL();
}

// Simulates an extra finger that holds a button for the lifetime of this object.
class HeldButton
{
public:
    explicit HeldButton(const engine::SceneObject& button)
    {
        if (const std::optional<engine::Rect> area = engine::ScreenRectOf(button))
            engine::Input::Get().BeginTouch(FingerId, engine::CentreOf(*area));
    }
    ~HeldButton() { engine::Input::Get().EndTouch(FingerId); }
    HeldButton(const HeldButton&) = delete;
    HeldButton& operator=(const HeldButton&) = delete;

private:
    static constexpr int FingerId = 1000;    // higher than any real finger's id
};

YxSceneMgr& RequireSceneManager()
{
    if (!YxSceneMgr::Get() || YxSceneMgr::IsChangingScene())
        throw RowFailure("the scene can't be changed now");
    return *YxSceneMgr::Get();
}
}    // namespace

const TutorialManager::Function* TutorialManager::FindFunction(std::string_view name)
{
    static const std::map<std::string_view, Function> functions{
        {"FunEventLoadSpeedModeScene", &TutorialManager::FunEventLoadSpeedModeScene},
        {"FunEventLoadItemModeScene", &TutorialManager::FunEventLoadItemModeScene},
        {"FunEventLoadLobbyScene", &TutorialManager::FunEventLoadLobbyScene},
        {"FunEventDriftGauge", &TutorialManager::FunEventDriftGauge},
        {"FunEventMomentBooster", &TutorialManager::FunEventMomentBooster},
        {"FunEventStartBooster", &TutorialManager::FunEventStartBooster},
        {"FunEventSetItemBooster", &TutorialManager::FunEventSetItemBooster},
        {"FunEventSetItemGuard", &TutorialManager::FunEventSetItemGuard},
        {"FunEventThunder", &TutorialManager::FunEventThunder},
        {"FunEventGatherSpeed", &TutorialManager::FunEventGatherSpeed},
        {"FunEventDriftLeft", &TutorialManager::FunEventDriftLeft},
        {"FunEventComeFree", &TutorialManager::FunEventComeFree},
        {"FunEventLeaveInSight", &TutorialManager::FunEventLeaveInSight}};
    const auto found = functions.find(name);
    return found == functions.end() ? nullptr : &found->second;
}

Routine TutorialManager::CallFunction()
{
    const Function* const function = FindFunction(Row().FunctionName);
    if (!function)
        throw RowFailure("there is no function " + Row().FunctionName);
    if (const SlowFunction* const slow = std::get_if<SlowFunction>(function))
        co_await (this->**slow)();
    else
        (this->*std::get<QuickFunction>(*function))();
}

bool TutorialManager::IsFunction(std::string_view name)
{
    return FindFunction(name) != nullptr;
}

// --- scenes ---

void TutorialManager::LoadRace(eGameMode mode, SceneType scene)
{
    YxSceneMgr& scenes = RequireSceneManager();
    YxRoomData& room = YxGlobals::PlayerM->CreateGameRoom(mode);
    if (const YxTrackData* const track =
            YxDataManager::Get().GetTrackData(scenes.GetSceneName(scene)))
        room.SetTrackData(*track);
    m_HasRaced = true;
    scenes.ChangeScene(scene, true);
}

void TutorialManager::FunEventLoadLobbyScene()
{
    RequireSceneManager().ChangeScene(SceneType::Lobby, true);
}

// --- boosters ---

void TutorialManager::FunEventDriftGauge()
{
    YxVehicleBase& car = RequireLocalCar();
    car.m_DriftGauge.PlusDriftGauge(1);
    // Updates the level at once, because the car doesn't do so while it is drifting or paused.
    car.m_DriftGauge.CalcDriftGaugeLevel(false, false);
}

void TutorialManager::FunEventMomentBooster()
{
    YxVehicleBase& car = RequireLocalCar();
    car.m_MomentBooster.Stop_CoroutineDriftOutDelay();
    car.Start("CoroutineDriftOutDelay", 1);
}

void TutorialManager::FunEventStartBooster()
{
    StartButtonState.Send(StartBoosterReady);
    m_IsStartBoosterOpen = true;
}

// Closes the start booster. In other races the countdown closes it, but in a tutorial race the
// countdown is already over.
void TutorialManager::DisableStartBooster()
{
    if (std::exchange(m_IsStartBoosterOpen, false))
        StartButtonState.Send(StartBoosterDisabled);
}

// --- driving ---

// Waits until the car is ready, for at most five seconds of game time.
Routine TutorialManager::AwaitCar(bool (*isReady)(const YxVehicleBase& car))
{
    constexpr float Timeout = 5;    // seconds; some cars are never ready
    const std::function<bool()> condition =
        [isReady, end = engine::World::Get().Time().GameTime() + Timeout]
    {
        const YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
        return (car && isReady(*car)) || engine::World::Get().Time().GameTime() > end;
    };
    co_await Await(condition);
}

// Waits until the car can drift. It is too slow while it scrapes along a fence, or after it was put
// back on the road.
Routine TutorialManager::FunEventGatherSpeed()
{
    return AwaitCar(
        [](const YxVehicleBase& car)
        {
            return !car.m_Stops->m_OnStopState && !car.m_Progress.CheckFly() &&
                   car.m_Motion->m_fVelocityMag > car.m_Drift->c_fLimitDriftMag;
        });
}

// Players with a mouse can't hold the arrow and press the drift button at the same time. So a
// simulated finger holds the arrow until the car slides far enough to drift round the bend without
// steering.
Routine TutorialManager::FunEventDriftLeft()
{
    static constexpr float MinDriftAngle = 45;    // degrees
    RequireLocalCar().m_Drift.Enter();            // in case the player has ended the drift
    const HeldButton arrow(FindTarget("Default/@UIIngame/SteerLeft"));
    co_await AwaitCar(
        [](const YxVehicleBase& car)
        { return !car.m_Drift->m_OnDriftState || car.m_Motion->m_fVelocityAngle > MinDriftAngle; });
}

// Waits until the car can use items and skills, and is visible. A car that is put back on the road
// is first stopped, and then hidden for a moment.
Routine TutorialManager::FunEventComeFree()
{
    return AwaitCar([](const YxVehicleBase& car)
                    { return !car.m_Stops->m_OnStopState && !car.Looks().IsHidden(); });
}

// --- items ---

void TutorialManager::FunEventSetItemBooster()
{
    RequireLocalCar().m_Slots.AddRaceingItemDelayed(BoosterSkillCode);
}

void TutorialManager::FunEventSetItemGuard()
{
    RequireLocalCar().m_Slots.AddRaceingItemDelayed(GuardSkillCode);
}

void TutorialManager::FunEventThunder()
{
    const auto* const master = dynamic_cast<YxGameMaster*>(YxGameGlobals::m_ScriptGM.Get());
    if (!master)
        throw RowFailure("its function needs a race");
    master->m_Items.TutorilaUseskill(ThunderSkillCode, 0, 0, Packet_SkillUse::eRecievePass::None);
}
}    // namespace game
