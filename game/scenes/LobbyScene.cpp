#include "game/scenes/LobbyScene.h"

#include "engine/render/Quality.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/logs/LogManager.h"
#include "game/data/YxGlobals.h"
#include "game/flow/YxSceneMgr.h"
#include "game/garage/MyRoomMenuUI.h"
#include "game/league/matchmaking/LeagueModeMenuUI.h"
#include "game/league/timeattack/TimeAttackModeMenuUI.h"
#include "game/lobby/LobbyMenuUI.h"
#include "game/lobby/TaskBarUI.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/lobby/YxNetworkLobby.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/player/YxUserInfo.h"
#include "game/screens/ServerWait.h"
#include "game/settings/YxInGameOption.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/sound/YxSoundMgr.h"
#include "game/tutorial/TutorialManager.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/overlays/NoticeMessageUI.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
using engine::Routine;

DESCRIBE(LobbyScene, displayModelController, ProcessPreviousStates, RequestMyLeagueInfo,
         RequestCreateTimeAttackMode)
REQUIRED(LobbyScene, displayModelController)

static bool CanAskServers()
{
    return YxGlobals::is_logined && !YxGlobals::login->m_OfflineMode;
}

void LobbyScene::OnCreate()
{
    Super::OnCreate();
    YxInGameOption::Get().SetType();
    engine::Quality::Now().level = 6;
    NoticeMessageUI::Get();
    NoticeMessageUI::Hide();
}

Routine LobbyScene::StartSceneLoad()
{
    YxGlobals::is_Ingame = false;
    displayModelController->Initialize();
    co_await engine::NextFrame();

    YxInventory::Get().RevertEquipmentIndex();
    TaskBarUI::Get();
    m_LobbyMenuUI = YxUIMgr::Get()->ShowMenu<LobbyMenuUI>();
    YxSoundMgr::Get()->CancelReadyBgm();
    co_await ProcessPreviousStates();
    NotifySceneLoadComplete();
}

void LobbyScene::OnChangeSceneComplete()
{
    YxUIMgr::Get()->CheckBgm();    // after a single-player race, nothing else has requested music
    if (YxGlobals::net_interface->m_IsCheckOnce)
        YxGlobals::net_interface->ShowNetworkDisconnectPopup();
    if (YxGlobals::net_interface->IsClosed())
        return;
    if (std::exchange(m_IsLeaver, false))
    {
        BasicPopupUI::PopupInfo info;
        info.mainText = "Msg_LeaveGameRoomPenalty";
        YxUIMgr::Get()->ShowPopup<BasicPopupUI>(std::move(info), true);
    }
    const bool beginsTutorial =
        TutorialManager::instance && TutorialManager::instance->StartAfterSignIn();
    // The tour of the menus begins with the reward, even if the player closed the game before it.
    if (beginsTutorial && TutorialLink::Get().CheckingEvent())
        ProcessTutorialState();
    if (!YxGlobals::isNoticePopupShown && YxGlobals::login->UseYxSdk && !m_WasTutorial &&
        !beginsTutorial)
        ShowNoticePage();
}

void LobbyScene::ShowNoticePage()
{
    YxUIMgr::Get()->ShowWebviewPopup(YxGlobals::noticePopupUrl, true);
    YxGlobals::isNoticePopupShown = true;
}

// --- where the player came from ---

Routine LobbyScene::ProcessPreviousStates()
{
    if (TutorialLink::Get().IsUnderWay() && TutorialLink::Get().CheckingEvent())
        co_return ProcessTutorialState();
    if (!YxGlobals::PlayerM->IsGameRoomActive())
    {
        YxUIMgr::Get()->CheckBgm();
        co_await RequestMyLeagueInfo();
        co_return;
    }

    // Single-player rooms can also have a league mode, but they have no server room number.
    const YxRoomData& room = *YxGlobals::PlayerM->GameRoomData();
    const eGameMode mode = room.CurrentGameMode();
    if ((mode == eGameMode::SPEED || mode == eGameMode::ITEMTEAM) && room.ServerRoomNumber() != 0)
        co_await ReturnToLeague(mode);
    else if (mode == eGameMode::TIMEATTACK)
    {
        co_await RequestCreateTimeAttackMode();
        YxUIMgr::Get()->ShowMenu<TimeAttackModeMenuUI>();
    }
}

void LobbyScene::ProcessTutorialState()
{
    MyRoomMenuUI* const garage = YxUIMgr::Get()->ShowMenu<MyRoomMenuUI>();
    if (!garage)
        return;
    m_WasTutorial = true;
    garage->CloseCompleteListeners.Add({this, &LobbyScene::OnTutorialRewardClosed});
    garage->SetMyRoomViewMode(MyRoomMenuUI::RoomType::Type_RewardGetView);
}

void LobbyScene::OnTutorialRewardClosed()
{
    if (!YxSceneMgr::IsChangingScene())    // a scene change also closes the garage
        ShowNoticePage();
    m_WasTutorial = false;
}

Routine LobbyScene::ReturnToLeague(eGameMode mode)
{
    // After a finished race, the result screen has already loaded the new rating. Check for a
    // promotion before RequestMyLeagueInfo, because its reply overwrites the previous rating. After
    // any other race, the new rating only arrives with that reply.
    YxRoomData& room = *YxGlobals::PlayerM->GameRoomData();
    YxUserLeagueInfo& league = YxUserInfo::Get().League();
    const bool wasFinished =
        !room.IsLeaver() && room.CurrentStatus() == YxRoomData::Status::GameStarted;
    LeagueClass promotedTo = wasFinished ? league.GetPromotedLeagueClass(mode) : LeagueClass::None;
    const LeagueClass previousClass = league.GetUserLeagueClass(mode);
    co_await RequestMyLeagueInfo();
    if (league.GetUserLeagueClass(mode) > previousClass)
        promotedTo = league.GetUserLeagueClass(mode);

    if (promotedTo != LeagueClass::None)
        LogManager::Get().SendLog(mode == eGameMode::ITEMTEAM ? eLogIndex::LEAGUE_ITEM_PROMOTED
                                                              : eLogIndex::LEAGUE_SPEED_PROMOTED,
                                  engine::EnumName(promotedTo));
    // If the player left during a race, the HUD has already shown the message about the penalty.
    m_IsLeaver = room.IsLeaver() && room.CurrentStatus() < YxRoomData::Status::LoadingGame;
    if (IsGameModeOpenedAfterGame(mode))
        LeagueModeMenuUI::Open(mode);
    else if (m_LobbyMenuUI)
        m_LobbyMenuUI->OnPressButton_Play();
    room.Reset();
}

bool LobbyScene::IsGameModeOpenedAfterGame(eGameMode mode)
{
    return YxDataManager::Get().IsOpenNow(mode);
}

// --- asking the servers ---

Routine LobbyScene::RequestMyLeagueInfo()
{
    if (!CanAskServers())
        co_return;
    Web* const web = YxGlobals::login->m_LoadData.Get();
    Subscriptions subscriptions;
    subscriptions.Add(web, &Web::OnResponseLeagueInfoListeners,
                      {this, &LobbyScene::OnResponseMyLeagueInfo});
    m_AwaitedReplyCount = 2;
    web->RequestMyProfileInfo();
    web->RequestLeagueRankingList();
    co_await AwaitReplies();
}

void LobbyScene::OnResponseMyLeagueInfo(bool hasArrived)
{
    m_AwaitedReplyCount = hasArrived ? m_AwaitedReplyCount - 1 : 0;
}

Routine LobbyScene::RequestCreateTimeAttackMode()
{
    if (!CanAskServers())
        co_return;
    Subscriptions subscriptions;
    subscriptions.Add(YxGlobals::netLobby.Get(),
                      &YxNetworkLobby::OnResponseCreateTimeAttackModeListeners,
                      {this, &LobbyScene::OnResponseCreateTimeAttackMode});
    m_AwaitedReplyCount = 1;
    YxGlobals::netLobby->RequestCreateTimeAttackMode();
    co_await AwaitReplies();
}

// Waits for all replies, but at most MaxSecondsForReplies. Returns early if the game restarts or
// the connection is lost, because no more replies will arrive.
Routine LobbyScene::AwaitReplies()
{
    const auto isOver = [this] {
        return m_AwaitedReplyCount <= 0 || !CanAskServers() || YxGlobals::net_interface->IsClosed();
    };
    co_await engine::Until(isOver, MaxSecondsForReplies);
}
}    // namespace game
