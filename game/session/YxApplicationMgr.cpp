/*
 * Sets up logging, graphics, packages, options and language when the application starts, and later
 * connects application events to the rest of the game. Pausing, a missing track and a restart lead
 * to leaving the room or the servers through the network objects in YxGlobals, which may not exist
 * yet in some of these cases. Other systems follow pause, resume and restart through the listener
 * lists, which OnCreate fills for the layers below.
 */
#include "game/session/YxApplicationMgr.h"

#include "engine/base/Switch.h"
#include "engine/render/Quality.h"
#include "game/assets/manager/YxAssetManager.h"
#include "game/assets/packages/BundleMgr.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/YxPrefs.h"
#include "game/core/logs/Log.h"
#include "game/core/logs/LogManager.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/flow/YxSceneMgr.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/lobby/YxNetworkLobby.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/settings/HbSettingManager.h"
#include "game/settings/YxInGameOption.h"
#include "game/settings/YxServerTime.h"
#include "game/ui/fonts/FontLoader.h"

namespace game
{
DESCRIBE(YxApplicationMgr, BundleLoadType, DisableLogging, DestroyScreenConsole, m_CurrentLocale,
         WaitTiming, ExitRoutine)

namespace
{
engine::Switch s_WritesLog("log", "what the game does, in the lines of YxLog",
                           engine::Switch::Other);

void AskToLeaveRoom()
{
    if (YxGlobals::net_interface && YxGlobals::netLobby)
        YxGlobals::netLobby->RequestLeaveGameRoom();
}

// Needs `login` and `netLobby`. The logout packet must go out before CloseAll, since it needs the
// open connection. Afterwards the connection is initialized again and the flags are cleared, so
// that a new login starts from the beginning.
void LeaveGameServer(YxNetworkInterface& hub)
{
    YxGlobals::login->StopConnecting();
    YxGlobals::netLobby->ResetServerState();
    hub.SendPacket_GameLogout();
    hub.CloseAll();
    hub.StopUDP();
    hub.InitializeConnection();
    hub.m_DisconnectCheck = 0;
    YxGlobals::is_UdpConnected = YxGlobals::is_Ingame = false;
}
}    // namespace

// --- start ---

YxApplicationMgr& YxApplicationMgr::CreateStandalone()
{
    engine::SceneObject& object = engine::SceneObject::Create("YxApplicationMgr");
    engine::World::Get().KeepAcrossScenes(object);
    // The object stays inactive until the fields are set, because OnCreate reads both:
    // `m_IsStandalone` to skip the packages, and `m_CurrentLocale` to choose the language.
    object.SetActive(false);
    YxApplicationMgr& application = object.Add<YxApplicationMgr>();
    application.m_IsStandalone = true;
    application.m_CurrentLocale = YxLocale::EN;
    object.SetActive(true);
    Log::LoadLogConfig();
    return application;
}

void YxApplicationMgr::OnCreate()
{
    // Comes first, so that code called during the setup can already use Get().
    s_Instance = this;
    SetUpLogs();
    SetUpGraphics();
    if (!m_IsStandalone)
        SetUpPackages();
    YxOptions::Get();           // the first call reads the saved options
    HbSettingManager::Get();    // the first call saves the most important settings
    YxDataManager::Get().ClearAllData();
    // The player's choice wins; the locale of the component applies only while PlayerLocale is
    // Unknown.
    YxLocalization::StartLocale =
        PlayerLocale == YxLocale::Unknown ? m_CurrentLocale : PlayerLocale;
    FontLoader::FollowLanguage();

    // Lower layers can't add their listeners themselves.
    AppPauseListeners.Add([](float) { YxServerTime::Get().OnAppPause(); });
    AppResumeListeners.Add({&YxServerTime::Get(), &YxServerTime::OnAppResume});
    AppRestartListeners.Add({&YxDataManager::Get(), &YxDataManager::ClearAllData});
    AppRestartListeners.Add({&YxInventory::Get(), &YxInventory::ClearInventory});
    // This list is static and outlives the component, so OnDestroy must remove the same listener.
    // The lists above are members and disappear with it.
    YxSceneMgr::MissingTrackListeners.Add({this, &YxApplicationMgr::OnTrackMissing});
}

void YxApplicationMgr::SetUpLogs() const
{
    YxLog& log = Object().Add<YxLog>();
    YxLog::SetForceWriteLog(s_WritesLog);
    if (YxPrefs::GetInt("HandleEngineLog") != 0)
        log.HandleEngineLog();
    Log::DisableLogging = DisableLogging;
}

void YxApplicationMgr::SetUpGraphics() const
{
    // These values apply to all devices. A recommendation of Low changes neither of them; it is
    // only reported through LogManager.
    engine::Quality::Now().level = 6;
    engine::Quality::Now().frameRate = 60;
    if (RecommandQuality(engine::ThisDevice()) == GraphicsQuality::Low)
        LogManager::Get().SendLog(eLogIndex::FPS_LOW);
}

void YxApplicationMgr::SetUpPackages() const
{
    // The manager must exist before the roots are set through YxGlobals::AssetM below. Without a
    // login object, the CDN address and the roots stay as they are.
    YxAssetManager::CreateIfNotExist(Object());
    BundleMgr::ApplicationLoadType = BundleLoadType;
    if (const YxLogin* const login = YxGlobals::login.Get())
    {
        BundleMgr::CdnAddress = login->CdnAddress;
        YxGlobals::AssetM->urls.SetRoots(login->Settings());
    }
}

void YxApplicationMgr::OnStart()
{
    if (YxSceneMgr* const scenes = YxSceneMgr::Get())
        scenes->ChangeScene();
}

void YxApplicationMgr::OnDestroy()
{
    YxSceneMgr::MissingTrackListeners.Remove({this, &YxApplicationMgr::OnTrackMissing});
}

// --- leaving a room ---

void YxApplicationMgr::OnApplicationPause(bool paused)
{
    // The return to the game arrives in OnApplicationResume instead.
    if (!paused)
        return;
    AppPauseListeners(float(engine::World::Get().Time().RealTime()));
    LeaveOnlineRace();
}

// Leaves an online race if the player switches to another app before finishing, because the other
// players can't wait.
void YxApplicationMgr::LeaveOnlineRace() const
{
    // Applies only if the current race belongs to the active room, the room has at least begun
    // loading, and the game state isn't past ON_GAME. The comparisons with < and > rely on the
    // order of both enums, so new values must be inserted with care.
    YxRoomData* const room = YxPlayerManager::ActiveRoom();
    YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!room || !master || !master->IsRaceOfRoom() ||
        room->CurrentStatus() < YxRoomData::Status::LoadingGame ||
        master->GetGameState() > GameState::ON_GAME)
        return;
    // The race is marked as finished and the player as a leaver before the server is asked, so
    // both already hold when an answer arrives.
    master->m_IsGameFinish = true;
    room->SetLeaverStatus(true);
    AskToLeaveRoom();
}

void YxApplicationMgr::OnTrackMissing()
{
    // A room whose server number is 0 is left alone, so no request is sent for it.
    if (const YxRoomData* const room = YxPlayerManager::ActiveRoom();
        room && room->ServerRoomNumber() != 0)
        AskToLeaveRoom();
}

// --- restart and exit ---

void YxApplicationMgr::Restart()
{
    // Without a login object there is no session to end, and nothing happens, not even the change
    // to the title.
    if (!YxGlobals::login)
        return;
    YxNetwork::YxNetworkLoadData& web = *YxGlobals::login->m_LoadData;
    YxGlobals::is_logined = YxGlobals::isNoticePopupShown = false;
    web.m_IsSuccessConnectSDK = false;
    YxGlobals::PlayerM->RemoveGameRoom();
    LeaveGameServer(*YxGlobals::net_interface);
    web.RequestWebLogout();
    // Clears the player's data and inventory through the listeners added in OnCreate. This comes
    // after leaving the servers and before the title is requested, so the title doesn't start with
    // the old player's data.
    AppRestartListeners();
    if (YxSceneMgr* const scenes = YxSceneMgr::Get())
        scenes->ChangeSceneWhenFree(SceneType::Title);
}

engine::Routine YxApplicationMgr::WaitTiming()
{
    co_await engine::RealSeconds(1);
    Restart();
}

void YxApplicationMgr::Exit()
{
    // Set before Quit, so that code running during the shutdown can see it through IsExiting().
    m_IsExiting = true;
    engine::World::Get().Quit();
}

void YxApplicationMgr::ExitAfterWait()
{
    // Set at once rather than after the wait, so IsExiting() is already true during that second.
    // Exit sets it again, which changes nothing.
    m_IsExiting = true;
    Start(&YxApplicationMgr::ExitRoutine);
}

engine::Routine YxApplicationMgr::ExitRoutine()
{
    co_await engine::RealSeconds(1);
    Exit();
}
}    // namespace game
