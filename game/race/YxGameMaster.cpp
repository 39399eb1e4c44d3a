#include "game/race/YxGameMaster.h"

#include "game/assets/ResourceLoader.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/HbNotificationCenter.h"
#include "game/core/YxEventManager.h"
#include "game/data/YxGlobals.h"
#include "game/data/YxTrackData.h"
#include "game/settings/YxInGameOption.h"
#include "game/sound/RaceSoundPlayer.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleRemoteController.h"

using namespace engine;

namespace game
{
DESCRIBE(YxGameMaster, m_Grid, m_Begin, m_Progress, m_Goal, m_End, m_Pause, m_PrefabRaceCamera,
         m_PrefabActorLight)

// The record of the track that the room has chosen or the active scene holds; none for a track
// without one.
static std::optional<YxTrackData> FindTrackRecord()
{
    if (YxPlayerManager* const players = YxGlobals::PlayerM.Get();
        players && players->IsGameRoomActive() && players->GameRoomData()->TrackData())
        return players->GameRoomData()->TrackData();
    for (YxTrackData& track : YxTrackData::LoadLocal())
        if (track.SceneName() == World::Get().ActiveScene().Name())
            return std::move(track);
    return std::nullopt;
}

// --- life ---

void YxGameMaster::OnCreate()
{
    YxGameGlobals::m_ScriptGM = this;
    YxCSVDataPool::Init().LoadAllData();
    HbItemDB::Instance().Load();
    if (const std::optional<YxTrackData> track = FindTrackRecord())
        m_TotalLaps = track->LapCount();
    if (YxPlayerManager* const players = YxGlobals::PlayerM.Get();
        players && players->IsGameRoomActive())
        m_GameMode = players->GameRoomData()->CurrentGameMode();
    YxInGameOption::Get().SetType();
    YxInGameOption::Get().CheckTrackParticle();
}

void YxGameMaster::OnEnable()
{
    YxEventManager::Init().AddListener(*this, "OnForcedPause");
}

void YxGameMaster::OnStart()
{
    if (m_IsShown)
    {
        SceneObject& instances = SceneObject::Create("@INSTANCE");
        Instantiate(m_PrefabRaceCamera, &instances);
        Instantiate(m_PrefabActorLight);
        instances.Add<RaceSoundPlayer>();
        PlayIngameBgm();
    }
    m_Grid.FindStartPoints();
    if (const YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get())
    {
        m_LapDistance = track->GetLapDistance();
        m_TotalDistance = float(m_TotalLaps) * m_LapDistance;
    }
    else
        LogError("YxGameMaster - Start_SINGLE : Track System is missing...");
    YxCSVDataPool::Init().IfRandomBoxItemList.Create(m_GameMode);
}

void YxGameMaster::PlayIngameBgm()
{
    const std::optional<YxTrackData> track = FindTrackRecord();
    std::string scene = World::Get().ActiveScene().Name();
    std::erase(scene, '_');
    YxGameGlobals::Sound().PlayMAINBGM(track ? track->TrackBgmName() : "YX_BGM_" + scene);
}

void YxGameMaster::Frame(float seconds)
{
    m_StateElapsedTime += seconds;
}

// Whatever outlives the race registers again for the next.
void YxGameMaster::OnDestroy()
{
    m_Pause.OnForcedPause(false);
    YxEventManager::Init().EventAllRemove();
}

void YxGameMaster::OnApplicationPause(bool paused)
{
    if (paused && IsOnGame() && IsSingleMode() && !IsPause())
        YxEventManager::Init().Broadcast("PressButton_Pause");
}

// --- states ---

void YxGameMaster::StartGame()
{
    if (m_IsShown)
        ResourceLoader::Instantiate("@UIIngame");
    YxGameGlobals::Hud().ShowUI(false);
    if (m_IsTutorial)
        m_TotalLaps = 1;
    m_Grid.InstantiateOfflinePlayers();
    AllEnablePhysics(false);
    if (Mode().cameraReady == RaceMode::Ready::AtOnce)
        YxGameGlobals::Camera().SetGameReadyState(true);
    SetNextState(GameState::CAMERA_TIME);
    NextState();
    YxEventManager::Init().Broadcast("YxIngameUIMiniMap_Init", true);
}

void YxGameMaster::NextState()
{
    m_RoutineCurrentState.Stop();
    YxEventManager::Init().Broadcast("ChangeGameState", EnumName(m_eState));
    m_StateElapsedTime = 0;
    m_RoutineCurrentState = StartStateRoutine();
}

RoutineHandle YxGameMaster::StartStateRoutine()
{
    switch (m_eState)
    {
    case GameState::CAMERA_TIME:
        return Start(&StartSequence::CAMERA_TIME_STATE);
    case GameState::WAITING:
        return Start(&StartSequence::WAITING_STATE);
    case GameState::START_COUNT:
        return Start(&StartSequence::START_COUNT_STATE);
    case GameState::ON_GAME:
        return Start(&RaceProgress::ON_GAME_STATE);
    case GameState::GOAL_IN:
        return Start(&RaceGoal::GOAL_IN_STATE);
    case GameState::ENDING:
        return Start(&RaceEnd::ENDING_STATE);
    case GameState::RECORD_TIME:
        return Start(&RaceEnd::RECORD_TIME_STATE);
    default:
        return {};
    }
}

// --- cars ---

std::vector<YxVehicleRemoteController*> YxGameMaster::Cars() const
{
    std::vector<YxVehicleRemoteController*> cars;
    for (const Handle<YxVehicleBase>& car : m_dicVehicles)
        if (car)
            cars.push_back(static_cast<YxVehicleRemoteController*>(car.Get()));
    return cars;
}

void YxGameMaster::AllEnablePhysics(bool enable)
{
    for (YxVehicleRemoteController* car : Cars())
        car->EnablePhysics(enable);
}

// --- whom it tells ---

void YxGameMaster::TellLocal(YxVehicleEvent::Type type, std::initializer_list<Value> values)
{
    if (YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL())
        local->Notify(type, values);
}

template <class T> static void Tell(const RaceMode& mode, std::string_view name, T value)
{
    if (mode.tellsCentre)
        HbNotificationCenter::instance().PostNotification(name, value);
    else
        YxEventManager::Init().Broadcast(name, value);
}

void YxGameMaster::TellUI(std::string_view name, bool value)
{
    Tell(Mode(), name, value);
}
void YxGameMaster::TellUI(std::string_view name, int32_t value)
{
    Tell(Mode(), name, value);
}
void YxGameMaster::TellUI(std::string_view name, float value)
{
    Tell(Mode(), name, value);
}
}    // namespace game
