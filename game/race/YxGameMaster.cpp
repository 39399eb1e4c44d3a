/*
 * Prepares one race and drives it through its states. OnCreate reads the lap count and the mode,
 * which OnStart needs for the total distance and the item list; StartGame then places the cars and
 * enters the first state. SetNextState only stores a state, while NextState stops the running
 * routine and starts the one whose name is built from the state and the mode. Notices from the
 * server go straight to the parts for online play, results and time attack, which reach the race
 * through the reference they hold.
 */
#include "game/race/YxGameMaster.h"

#include "engine/object/NamedMethod.h"
#include "engine/render/Quality.h"
#include "game/assets/ResourceLoader.h"
#include "game/assets/manager/YxAssetManager.h"
#include "game/context/RoomEvents.h"
#include "game/context/TutorialLink.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/YxEventManager.h"
#include "game/core/YxPrefs.h"
#include "game/core/YxRealTime.h"
#include "game/core/logs/DeveloperConsole.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/data/YxLocalization.h"
#include "game/data/YxTrackData.h"
#include "game/items/boxes/BoxRoll.h"
#include "game/player/YxDataManager.h"
#include "game/race/RaceEvents.h"
#include "game/settings/YxInGameOption.h"
#include "game/sound/YxSoundController.h"
#include "game/track/YxTrackSystem.h"
#include "game/ui/YxUIMgr.h"
#include "game/vehicle/YxVehicleRemoteController.h"

using namespace engine;

namespace game
{
DESCRIBE(YxGameMaster, m_Grid, m_StartSequence, m_Progress, m_Goal, m_End, m_Pause, m_Items,
         m_Online, m_Result, m_TimeAttack, m_ItemRace, m_StandAloneRace, m_GhostPlayer,
         m_PrefabRaceCamera, m_PrefabActorLight)

// Returns data of the room's track, or else of the active scene's track. Null if there is none.
static std::optional<YxTrackData> FindTrackData()
{
    // A room without track data does not end the search; the lookups by scene name below still get
    // their turn.
    if (const YxRoomData* const room = YxPlayerManager::ActiveRoom(); room && room->TrackData())
        return room->TrackData();
    const std::string& scene = World::Get().ActiveScene().Name();
    if (const YxTrackData* const serverTrack = YxDataManager::Get().GetTrackData(scene))
        return *serverTrack;
    // The local list is loaded only if neither the room nor the data manager knows the track.
    for (YxTrackData& track : YxTrackData::LoadLocal())
        if (track.SceneName() == scene)
            return std::move(track);
    return std::nullopt;
}

// Unloads the packages of the track, the karts and the characters. Objects that the race created
// from them keep working.
static Routine CoroutineDestroyLoadScene()
{
    // Unloading waits for the end of the frame, so objects created earlier in the frame are still
    // built from loaded packages.
    co_await EndOfFrame();
    if (YxAssetManager* const assets = YxGlobals::AssetM.Get())
        for (const KIND kind : {KIND::TRACK, KIND::CHARACTER_P, KIND::VEHICLE, KIND::CHARACTER_D})
            assets->UnloadAsset(kind, false);
}

// --- life ---

void YxGameMaster::OnCreate()
{
    // Set before anything else, so code called from here on can find the race through the globals.
    YxGameGlobals::m_ScriptGM = this;
    YxCSVDataPool::Init().LoadAllData();
    HbItemDB::Instance().Load();
    // Without track data, m_TotalLaps keeps the value it had. It must be final before OnStart,
    // which multiplies it by the lap distance.
    if (const std::optional<YxTrackData> track = FindTrackData())
        m_TotalLaps = track->LapCount();
    if (const YxRoomData* const room = YxPlayerManager::ActiveRoom())
        m_GameMode = room->CurrentGameMode();
    m_IsTutorial = TutorialLink::Get().IsUnderWay();
    YxInGameOption::Get().SetType();
    YxInGameOption::Get().CheckTrackParticle();
}

void YxGameMaster::OnEnable()
{
    // Has no effect, because nothing sends this event. The tutorial calls OnForcedPause by name.
    YxEventManager::Init().AddListener(*this, "OnForcedPause");

    // The handlers belong to the parts of the race, but the subscriptions are made in the name of
    // this component.
    LoadingNotice.Subscribe(*this, m_Online, &OnlineRace::OnRoomCompleteLoadingNT);
    CountDownNotice.Subscribe(*this, m_Online, &OnlineRace::OnStartCountDownNT);
    HostNotice.Subscribe(*this, m_Online, &OnlineRace::OnRoomHostChange);
    StartNotice.Subscribe(*this, m_Online, &OnlineRace::OnStartPlaying);
    SkillNotice.Subscribe(*this, m_Online, &OnlineRace::OnSkillNT);
    ItemNotice.Subscribe(*this, m_Online, &OnlineRace::OnOtherUserGetItemInfoNT);
    UdpPortNotice.Subscribe(*this, m_Online, &OnlineRace::OnChangeUdpPort);
    KickNotice.Subscribe(*this, m_Online, &OnlineRace::OnKickNotify);
    LeaveNotice.Subscribe(*this, m_Online, &OnlineRace::OnLeaveGameNT);

    GoalNotice.Subscribe(*this, m_Result, &OnlineResult::OnGoalInNT);
    ResultNotice.Subscribe(*this, m_Result, &OnlineResult::OnShowingResultNT);
    LeagueNotice.Subscribe(*this, m_Result, &OnlineResult::OnShowLeagueResultUINT);
    FinishNotice.Subscribe(*this, m_Result, &OnlineResult::OnGameFinishNT);
    TimeAttackNotice.Subscribe(*this, m_TimeAttack, &TimeAttack::OnTimeAttackFinish);
}

void YxGameMaster::OnStart()
{
    // Comes first because it creates the root objects and the item pool that the later steps and
    // the cars build on.
    InstantiateActor();
    PlayIngameBgm();
    const std::optional<YxTrackData> record = FindTrackData();
    // In multiplayer the track data names the scene, and this data may come from the room rather
    // than from the active scene. Without data, or offline, the active scene's name is used.
    m_Items.CreateSkillBox(record && YxGameGlobals::OnMultiPlay()
                               ? record->SceneName()
                               : World::Get().ActiveScene().Name());
    // OnMultiPlay alone does not decide: the tutorial and standalone modes get no ping routine
    // even if it is true.
    if (YxGameGlobals::OnMultiPlay() && !IsGameMode(eGameMode::TUTORIAL) &&
        !IsGameMode(eGameMode::STANDALONE))
        Start(&OnlineRace::CoroutinePing);
    m_Grid.FindStartPoints();
    if (const YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get())
    {
        // Three laps of 1200 give a total of 3600. Start_TUTORIAL later reuses m_LapDistance, so
        // StartGame must not run before this. Without a track system both distances keep their
        // earlier values.
        m_LapDistance = track->GetLapDistance();
        m_TotalDistance = float(m_TotalLaps) * m_LapDistance;
    }
    else
        LogError("YxGameMaster - Start_SINGLE : Track System is missing...");
    YxCSVDataPool::Init().IfRandomBoxItemList.Create(m_GameMode);
    Run(CoroutineDestroyLoadScene(), "CoroutineDestroyLoadScene");
}

// A race that is not shown still gets both roots and the item pool, because the simulation uses
// them. Only the camera, the light and the sound are left out.
void YxGameMaster::InstantiateActor()
{
    m_PlayerRoot = SceneObject::Create("@PLAYER");
    m_InstanceRoot = SceneObject::Create("@INSTANCE");
    m_Items.CreateItemPool();
    if (!m_IsShown)
        return;
    Instantiate(m_PrefabRaceCamera, m_InstanceRoot.Get());
    Instantiate(m_PrefabActorLight);
    SceneObject::Create("@SoundController", m_InstanceRoot.Get()).Add<YxSoundController>();
}

// A race started without the menus has no UI manager, so this creates one in the race's scene.
void YxGameMaster::LoadIngameUI()
{
    if (!m_IsShown)
        return;
    if (!YxUIMgr::Get())
    {
        YxLocalization::Get().Initialize();
        auto* const uiManager =
            ResourceLoader::Instantiate<YxUIMgr>("Prefab/UIMgr", Object().Parent());
        // Without a UI manager there is nothing that could load the HUD, so the method ends here
        // and the race continues without it.
        if (!uiManager)
            return;
        uiManager->Object().SetLocalPosition({5000, 5000, 0});
        uiManager->HideLoadingUI();
        uiManager->HideBackgroundCamera();
    }
    YxUIMgr::Get()->LoadUI<BaseUI>("@UIIngame");
}

void YxGameMaster::PlayIngameBgm()
{
    // Track data names its own music. Otherwise the name is derived from the scene without its
    // underscores: "Ice_Cave_01" gives "YX_BGM_IceCave01".
    const std::optional<YxTrackData> track = FindTrackData();
    std::string scene = World::Get().ActiveScene().Name();
    std::erase(scene, '_');
    YxGameGlobals::Sound().PlayMAINBGM(track ? track->TrackBgmName() : "YX_BGM_" + scene);
}

void YxGameMaster::Frame(float seconds)
{
    // Counts the seconds since the state was entered; NextState sets it back to 0.
    m_StateElapsedTime += seconds;
}

// Removes all event listeners except those of screen events, so listeners that outlive the race
// must register again.
void YxGameMaster::OnDestroy()
{
    m_Pause.OnForcedPause(false);
    Quality::Now().frameRate = 60;    // the menus' frame rate, whatever the race used
    YxEventManager::Init().EventAllRemove();
    if (DeveloperConsole* const console = DeveloperConsole::Get())
        console->Object().SetActive(true);
}

// The argument is ignored. PauseIfInBackground asks the engine whether the application is in the
// background, so a call on the player's return pauses nothing.
void YxGameMaster::OnApplicationPause(bool)
{
    PauseIfInBackground();
}

void YxGameMaster::PauseIfInBackground()
{
    // A race of a room goes on without this player, so it is never paused here. The last test
    // avoids a second request while the race is already paused.
    if (!World::Get().IsInBackground() || !IsOnGame() || IsRaceOfRoom() || IsPause())
        return;
    YxLog::Nor("the race is paused because the player has left the application");
    PauseRequested.Send();
}

void YxGameMaster::RecordStartLog()
{
    YxRealTime::m_strTimeRaceStartNowRealTime = YxRealTime::GetCurrentTime();
    YxRealTime::m_strTimeRaceStartDateTimeNow =
        YxRealTime::GetDateTimeNowFromHourToMilliSecToString();
}

bool YxGameMaster::PuzzlePrefsCheck()
{
    return YxPrefs::GetInt("PickUpPuzzleNum") == 0;
}

// --- states ---

void YxGameMaster::StartGame()
{
    // Must precede InstantiatePlayers, which works with the same m_Grid that the tutorial changes.
    if (m_IsTutorial)
        Start_TUTORIAL();
    else if (!YxGameGlobals::m_ScriptTrackM)
        YxLog::Error(YxLog::E_Category::None, "YxGameMaster - Start_",
                     IsTimeAttack()   ? "TimeAttack"
                     : IsSingleMode() ? "SINGLE"
                                      : ModePostfix(),
                     " : Track System is missing...");
    // The cars must exist before NextState, which starts the routine of CAMERA_TIME within the
    // call. Listeners of CarsPlacedOnGrid therefore hear of the cars after that state has been
    // entered.
    InstantiatePlayers();
    SetNextState(GameState::CAMERA_TIME);
    NextState();
    CarsPlacedOnGrid.Send(true);
}

// The tutorial's race has one lap and no opponents. Its lessons about skills expect the player in
// slot 0.
void YxGameMaster::Start_TUTORIAL()
{
    m_TotalLaps = 1;
    // Relies on the lap distance from OnStart and replaces the total that was computed there for
    // all laps.
    m_TotalDistance = m_LapDistance;
    m_Grid.m_AI_ID.clear();
    m_Grid.m_LocalSlotID = 0;
}

void YxGameMaster::InstantiatePlayers()
{
    // Time attack is tested first, so it uses its own grid even if the race also belongs to a
    // room.
    if (IsTimeAttack())
        m_Grid.IntantiatePlayersForTImeAttack();
    else if (IsRaceOfRoom())
        m_Grid.InstantiatePlayersByPlayerM();
    else
        m_Grid.IntantiatePlayersForStandAlone();
}

// Enters the state set with SetNextState. A listener or the state's new routine may enter yet
// another state during this call. In that case, only the routine of the newest state keeps running.
void YxGameMaster::NextState()
{
    // The number identifies this call. If this is entry 5 and a listener calls NextState, the
    // inner call becomes entry 6 and stores its routine; back here 5 differs from 6, so this call
    // starts nothing.
    const int entry = ++m_EnteredStateCount;
    m_RoutineCurrentState.Stop();
    // Reset before the event, so listeners already see the new state with an elapsed time of 0.
    m_StateElapsedTime = 0;
    GameStateChanged.Send(EnumName(m_eState));
    if (entry != m_EnteredStateCount)
        return;
    const RoutineHandle routine = StartStateRoutine();
    // The new routine runs at once up to its first wait and may itself enter a state. Then
    // m_RoutineCurrentState already holds the newer routine and must not be overwritten, so this
    // one is stopped instead.
    if (entry == m_EnteredStateCount)
        m_RoutineCurrentState = routine;
    else
        routine.Stop();
}

void YxGameMaster::Leave(GameState state, GameState next)
{
    // If other code has already set a different state, for example because the race was finished,
    // that state is kept. NextState is called in both cases, so the stored state is entered either
    // way.
    if (IsGameState(state))
        SetNextState(next);
    NextState();
}

std::string_view YxGameMaster::ModePostfix() const
{
    // The order of the tests decides when several apply: a team race is "ITEMTEAM" even if it is
    // also a speed race, and a single race in speed mode is "SPEED", not "STANDALONE".
    if (IsGameMode(eGameMode::NONE))
        return "";
    if (IsTimeAttack())
        return "TIMEATTACK";
    if (IsTeamMode())
        return "ITEMTEAM";
    if (IsSpeedMode())
        return "SPEED";
    return IsSingleMode() ? "STANDALONE" : "ITEM";
}

// Starts the state's routine for the current mode, such as ON_GAME_ITEM_STATE. If there is none,
// starts the state's general routine, such as ON_GAME_STATE. In races with a mode, the state NONE
// has no routine.
RoutineHandle YxGameMaster::StartStateRoutine()
{
    if (IsGameState(GameState::NONE) && !ModePostfix().empty())
        return {};
    const std::string state = EnumName(m_eState);
    // The specific name is tried first. With an empty postfix it becomes, for example,
    // ON_GAME__STATE with two underscores, so the general name ON_GAME_STATE is the one meant to
    // match.
    for (const std::string& name :
         {Format("{0}_{1}_STATE", state, ModePostfix()), Format("{0}_STATE", state)})
        if (NamedMethod(Class(), name))
            return Start(name);
    return {};
}

// --- cars ---

std::vector<YxVehicleRemoteController*> YxGameMaster::Cars() const
{
    // Cars that no longer exist are left out, so an index into the result need not be the car's
    // index in m_dicVehicles. The cast requires that every entry is a YxVehicleRemoteController.
    std::vector<YxVehicleRemoteController*> cars;
    for (const Handle<YxVehicleBase>& car : m_dicVehicles)
        if (car)
            cars.push_back(static_cast<YxVehicleRemoteController*>(car.Get()));
    return cars;
}

bool YxGameMaster::HasHumanRivals() const
{
    // The count includes the local player's own car: one person against seven computer drivers
    // gives 1 and thus false, two people give true.
    return std::ranges::count_if(Cars(), [](const auto* car) { return car->m_IsUserPlayer; }) > 1;
}

YxVehicleBase* YxGameMaster::GetGhostVehicle() const
{
    return m_GhostPlayer ? m_GhostPlayer->Get<YxVehicleBase>() : nullptr;
}

void YxGameMaster::AllEnablePhysics(bool enable)
{
    for (YxVehicleRemoteController* car : Cars())
        car->m_Stops.EnablePhysics(enable);
}

void YxGameMaster::StartState()
{
    m_Items.SetUpDriverSkills();
    AllEnablePhysics(false);
}

void YxGameMaster::WaitState()
{
    Start(&RaceItems::CoroutineShowUIPassiveIcon);
    AllEnablePhysics(false);
}

void YxGameMaster::AllPlayerStart()
{
    for (YxVehicleRemoteController* car : Cars())
        car->SetStart();
}

void YxGameMaster::ApplyTeamColor() const
{
    for (const auto& car : Vehicles())
        if (car && IsTeamMode())
            car->Looks().ApplyTeamColor();
}

void YxGameMaster::ApplyTeamColor(int slot) const
{
    // Outside team races the car is not even looked up; null then stands for both "no team race"
    // and "no such car".
    if (const YxVehicleBase* const car = IsTeamMode() ? GetVehicleFromPlayerSlotID(slot) : nullptr)
        car->Looks().ApplyTeamColor();
}

void YxGameMaster::PressAccelerator(bool isDown)
{
    // The drive is changed before the observers are notified, so they already find the new
    // accelerator state.
    if (YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL())
        local->m_Drive.SetAccel(isDown);
    NotifyLocal(isDown ? YxVehicleEvent::Type::ACCEL_ON : YxVehicleEvent::Type::ACCEL_OFF);
}

// --- item boxes ---

void YxGameMaster::DetermineItem()
{
    YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
    // The rank is logged only if an item was really given.
    if (local && GiveRandomItem(*local))
        YxLog::Nor("m_RankCurrent - ", local->m_Progress->m_RankCurrent);
}

void YxGameMaster::DetermineItemAI(YxVehicleBase& car)
{
    GiveRandomItem(car);
}

// --- notifications ---

void YxGameMaster::NotifyLocal(YxVehicleEvent::Type type, std::initializer_list<Value> values)
{
    if (YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL())
        local->Notify(type, values);
}
}    // namespace game
