/*
 * Creates the play tool's karts and cameras and leads them through the race states. OnCreate loads
 * the data and sets the physics step; OnStart creates the actors and karts and enters CAMERA_TIME.
 * Enter stores a state, and NextState calls the routine named after it, which in turn enters the
 * next state until ON_GAME is reached. ON_GAME lasts until the state is changed from outside.
 * State, karts and main camera are also passed to m_Race, if the scene has one.
 */
#include "game/devtools/playtool/GMPlayTool.h"

#include "engine/object/World.h"
#include "game/assets/hbPrefabLoadUtil.h"
#include "game/assets/manager/YxAssetManager.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/YxEventManager.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/data/YxLocalization.h"
#include "game/items/skills/YxCharSkills.h"
#include "game/race/RaceEvents.h"
#include "game/race/YxStartCameraControl.h"
#include "game/settings/YxInGameOption.h"
#include "game/track/YxTrackSystem.h"

namespace game
{
using namespace engine;

// The state routines of GMPlayTool are listed because NextState calls them by a name that it puts
// together at run time. A new state needs its routine in this list too.
DESCRIBE(PlayToolField)
DESCRIBE(PlayToolRace)
DESCRIBE(GMPlayTool, m_PrefabRaceCamera, m_PrefabItemPool, m_NameLevelItemBox, m_LocalSlotID,
         m_Character_ID, m_AI_ID, m_STANDALONE_TrackIndex, m_UseCustomStats, m_PlayerMaxSpeed,
         m_PlayerAcceleration, m_PlayerAHandlingAccum, m_PlayerATurboAccum,
         CAMERA_TIME_PLAYTOOL_STATE, WAITING_PLAYTOOL_STATE, START_COUNT_PLAYTOOL_STATE,
         ON_GAME_PLAYTOOL_STATE)

static void NotifyLocalKart(YxVehicleEvent::Type type, std::initializer_list<Value> values = {})
{
    // Without a local kart the event is dropped, so the states can run before the kart exists or
    // after it is gone.
    if (YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL())
        local->Notify(type, values);
}

void PlayToolField::SetVehicles(std::span<const Handle<HbVehiclePlayTool>> cars)
{
    // The lists are rebuilt from scratch, so that karts which were destroyed or replaced don't
    // linger in them.
    m_dicVehicles.clear();
    m_VehicleObjectIds.clear();
    for (const Handle<HbVehiclePlayTool>& car : cars)
        if (car)
            AddVehicle(*car);
}

void PlayToolRace::OnCreate()
{
    YxGameGlobals::m_ScriptGM = this;
}

// --- life ---

void GMPlayTool::OnCreate()
{
    GlobalsPlayTool::m_ScriptTool = this;
    GlobalsPlayTool::bToolState = true;
    // The mode comes from the room if there is one; otherwise m_GameMode keeps its value.
    if (YxGlobals::PlayerM && YxGlobals::PlayerM->GameRoomData())
        m_GameMode = YxGlobals::PlayerM->GameRoomData()->CurrentGameMode();
    YxAssetManager::CreateIfNotExist(Object());
    YxLocalization::Get().Initialize();
    YxCSVDataPool::Init().LoadAllData();
    HbItemDB::Instance().Load();

    Clock& clock = World::Get().Time();
    // The clock belongs to the world and outlives this component, so the old step is kept for
    // OnDestroy to restore.
    m_FixedDeltaPREV = clock.PhysicsStep();
    clock.SetPhysicsStep(m_fFixedTimeOnHighSpec);
}

void GMPlayTool::OnStart()
{
    YxInGameOption::Get().SetType();
    m_Race = World::Get().FindComponent<PlayToolRace>();
    InstantiateActor();
    if (const YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get())
        m_LapDistance = track->GetLapDistance();
    else
        LogError("YxGameMaster - Start_SINGLE : Track System is missing...");
    m_TotalDistance = float(m_TotalLaps) * m_LapDistance;
    // Called only to log an error if the start points are missing.
    CarSetUp::FindStartPoints(SceneObject::Find(CarSetUp::StartPointRoot));
    m_StartCamera = World::Get().FindComponent<YxStartCameraControl>();
    Start_PLAYTOOL();
}

void GMPlayTool::InstantiateActor()
{
    m_PlayerRoot = SceneObject::Create("@PLAYER");
    SceneObject& instances = SceneObject::Create("@INSTANCE");
    Instantiate(m_PrefabRaceCamera, &instances);
    // Checked only now because the prefab created above is expected to bring the camera with it.
    if (!YxGameGlobals::HasCamera())
        Warn("the play tool has no chase camera, and shows nothing but its buttons");
    Instantiate(m_PrefabItemPool, &instances);
    hbPrefabLoadUtil::PrefabLoad(&instances, "Prefab/prefabGameUI");
}

void GMPlayTool::Start_PLAYTOOL()
{
    if (!YxGameGlobals::m_ScriptTrackM)
        YxLog::Error(YxLog::E_Category::None,
                     "YxGameMaster - Start_SPEED : Track System is missing...");
    // The karts must exist before the first state is entered, since the state routines send events
    // to the local kart and start all karts.
    IntantiatePlayersForStandAlone();
    ItemBoxRemovalRequested.Send();
    Enter(GameState::CAMERA_TIME);
}

void GMPlayTool::Frame(float seconds)
{
    m_StateElapsedTime += seconds;
    // A destroyed kart leaves a null entry. The lists are rebuilt only when one is found, not in
    // every frame.
    if (std::ranges::count(m_dicVehicles, nullptr) > 0)
        UpdateVehicles();
    if (IsGameState(GameState::ON_GAME))
        YxGameGlobals::Hud().SetCurrentTime(GetRaceTime());
}

void GMPlayTool::OnDestroy()
{
    YxGameGlobals::m_ScriptVL = nullptr;
    World::Get().Time().SetPhysicsStep(m_FixedDeltaPREV);
    YxEventManager::Init().EventAllRemove();
}

void GMPlayTool::UpdateVehicles()
{
    SetVehicles(m_ArrayVehicle);
    if (m_Race)
        m_Race->SetVehicles(m_ArrayVehicle);
}

void GMPlayTool::DestroyItemBox() const
{
    if (SceneObject* const boxes = SceneObject::Find(m_NameLevelItemBox))
        boxes->Destroy();
}

// --- cameras ---

// Returns the length of the start film, in seconds.
float GMPlayTool::PlayStartCamera()
{
    // The chase camera is switched off before the film starts; PlayMainCamera switches it on
    // again. This happens even if there is no start camera, in which case the length is 0.
    YxGameGlobals::Camera().SetCameraOnOff(false, glm::vec3(0));
    StartFilmBegun.Send();
    if (!m_StartCamera)
        return 0;
    SetCurrentMainCamera(m_StartCamera->FullShotCamera());
    return m_StartCamera->Play().value_or(0);
}

void GMPlayTool::PlayMainCamera()
{
    RaceCamera& camera = YxGameGlobals::Camera();
    camera.SetCameraOnOff(true, glm::vec3(0));
    SetCurrentMainCamera(camera.VehicleCamera());
    // Karts and drivers ask m_Race for the current race, so it must name the same main camera as
    // this component.
    if (m_Race)
        m_Race->SetCurrentMainCamera(camera.VehicleCamera());
    if (Component* const behaviour = camera.AsComponent())
        behaviour->SetEnabled(true);
}

// --- states; each routine enters the next one ---

void GMPlayTool::Enter(GameState state)
{
    // SetNextState only stores the state. Its routine doesn't run until NextState is called.
    SetNextState(state);
    NextState();
}

void GMPlayTool::NextState()
{
    // m_Race gets the state before the message goes out, so that a receiver that asks the current
    // race sees the new state.
    if (m_Race)
        m_Race->SetNextState(m_eState);
    const std::string name = EnumName(m_eState);
    GameStateChanged.Send(name);
    // Reset before the call, because the routine may itself enter a further state.
    m_StateElapsedTime = 0;
    // ON_GAME, for example, leads to ON_GAME_PLAYTOOL_STATE. A state without such a routine only
    // causes a warning, and the tool stays in it.
    if (Call(name + "_PLAYTOOL_STATE") != CallResult::Done)
        Warn("the play tool does nothing in the state " + name);
}

// Doesn't wait for the start film to end.
Routine GMPlayTool::CAMERA_TIME_PLAYTOOL_STATE()
{
    DriftGaugeShown.Send(true);
    PlayStartCamera();
    // If the state was changed while the start camera was being set up, the new state is kept and
    // its routine started instead of WAITING.
    Enter(IsGameState(GameState::CAMERA_TIME) ? GameState::WAITING : m_eState);
    co_return;
}

Routine GMPlayTool::WAITING_PLAYTOOL_STATE()
{
    PlayMainCamera();
    NotifyLocalKart(YxVehicleEvent::Type::STATE_ACTIVATED, {GameState::WAITING});
    co_await Seconds(0.1f);
    Enter(GameState::START_COUNT);
}

Routine GMPlayTool::START_COUNT_PLAYTOOL_STATE()
{
    NotifyLocalKart(YxVehicleEvent::Type::STATE_ACTIVATED, {GameState::START_COUNT});
    // The start count takes only a tenth of a second, but the kart still gets the events in the
    // order activated, count started, accelerator on.
    co_await Seconds(0.1f);
    NotifyLocalKart(YxVehicleEvent::Type::COUNT_STARTED);
    co_await EndOfFrame();

    YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
    if (YxCharSkills* const skills = YxCharSkills::Of(local))
        skills->EVENT_CONSUME_ITEM_APPLY(YxCharSkills::TYPE::SLIP_STREAM);
    StartBoosterButtonShown.Send(false);
    if (local)
        local->m_Drive.SetAccel(true);
    NotifyLocalKart(YxVehicleEvent::Type::ACCEL_ON);
    Enter(GameState::ON_GAME);
}

Routine GMPlayTool::ON_GAME_PLAYTOOL_STATE()
{
    YxGameGlobals::Camera().EnableFinishCamera(false);
    // The state can be entered again. The start time is then kept and the karts aren't set driving
    // again, but the local kart's input and booster are switched on each time.
    const bool hasStartedBefore = m_TimeStartRace > 0;
    if (!hasStartedBefore)
        m_TimeStartRace = RaceClock();
    NotifyLocalKart(YxVehicleEvent::Type::STATE_ACTIVATED, {GameState::ON_GAME});
    for (const Handle<HbVehiclePlayTool>& car : m_ArrayVehicle)
        if (car && !hasStartedBefore)
        {
            car->m_Drive.SetDriving(true);
            car->m_Chassis.ActiveSideBreak(false);
        }

    // Held as a handle because the kart may be destroyed during the waits below; it is tested
    // again after the loop.
    const Handle<YxVehicleBase> local = YxGameGlobals::m_ScriptVL;
    if (local)
    {
        local->m_Drive.EnableInputAll(true);
        local->m_Drive.EnableSteer(true);
        local->m_Drive.EnableThrottle(true);
        local->m_GaugeBooster.StartBoosterOnSpeedMode();
    }
    ItemBoxesUnlocked.Send();

    // The state is polled, so a change takes effect up to 0.1 seconds late.
    while (IsGameState(GameState::ON_GAME))
        co_await Seconds(m_ConstUpdateIntervalOnGame);
    if (local)
        local->m_Drive.SetAccel(false);
    // The new state is already stored, and this starts its routine. Code that ends ON_GAME should
    // therefore only call SetNextState; calling NextState as well would start the routine twice.
    NextState();
}
}    // namespace game
