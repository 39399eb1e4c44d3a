/*
 * Runs the menu from the choice of a track to the start of the race. Initialize makes sure that a
 * time attack room exists, fills the track list and asks for the ranking. The room holds the
 * chosen track, so the request and start methods read it again instead of keeping a copy. A
 * RankListChanged event leads to a new request, and the play button asks the game server before
 * the scene changes.
 */
#include "game/league/timeattack/TimeAttackModeMenuUI.h"

#include "engine/widget/control/Button.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/YxEventManager.h"
#include "game/core/logs/LogManager.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/flow/YxSceneMgr.h"
#include "game/league/timeattack/TimeAttackEvents.h"
#include "game/league/timeattack/TimeAttackRankingInfoUI.h"
#include "game/league/timeattack/TimeAttackTrackScrollView.h"
#include "game/player/YxInventory.h"

namespace game
{
DESCRIBE(TimeAttackModeMenuUI, playButton, trackListScrollView, m_TimeAttackRankingInfoUI)
REQUIRED(TimeAttackModeMenuUI, playButton)

void TimeAttackModeMenuUI::Initialize()
{
    Super::Initialize();
    playButton->m_OnClick.Set({this, &TimeAttackModeMenuUI::OnPressButton_Play});
    // A room that is already in time attack mode is kept, and with it the track chosen earlier.
    if (YxPlayerManager* const players = YxGlobals::PlayerM.Get())
        if (const YxRoomData* const room = players->GameRoomData();
            !room || room->CurrentGameMode() != eGameMode::TIMEATTACK)
            players->CreateGameRoom(eGameMode::TIMEATTACK);
    // Comes before the play button and the ranking, because the list picks the first track if the
    // room has none.
    ShowTrackList();
    playButton->SetUsable(ChosenTimeAttackTrack() != nullptr);
    RefreshTimeAttackRankList();

    StopListening();    // in case Initialize is called again while the menu is open
    m_Subscriptions.Add(YxGlobals::netLobby.Get(),
                        &YxNetworkLobby::OnTimeAttackRankingInitListeners,
                        {this, &TimeAttackModeMenuUI::OnTimeAttackRankingInit});
    RankListChanged.Subscribe(*this, &TimeAttackModeMenuUI::RefreshTimeAttackRankList);
}

void TimeAttackModeMenuUI::ShowTrackList()
{
    if (trackListScrollView)
        trackListScrollView->Initialize();
}

bool TimeAttackModeMenuUI::HandleBackButton()
{
    // Without a connection the server isn't told, but the local room is still removed.
    if (YxNetworkLobby* const server = ServerWait::GameServer())
        server->RequestLeaveTimeAttackMode();
    if (YxGlobals::PlayerM)
        YxGlobals::PlayerM->RemoveGameRoom();
    return Super::HandleBackButton();
}

void TimeAttackModeMenuUI::PreClose()
{
    Super::PreClose();
    StopListening();
}

void TimeAttackModeMenuUI::StopListening()
{
    // The lobby callback and the RankListChanged event are registered in different places, so both
    // have to be cleared.
    m_Subscriptions.Clear();
    YxEventManager::Init().RemoveEventListener(*this);
}

// --- the ranking ---

void TimeAttackModeMenuUI::RefreshTimeAttackRankList()
{
    const YxTrackData* const track = ChosenTimeAttackTrack();
    if (!track || !ServerWait::WebClient())
        return OnTimeAttackRankingInit(0);    // shows the cached ranking without a request
    YxLog::Nor("RefreshTimeAttackRankList ", track->Index());
    // While connected, choosing track 12 twice in a row sends one request; going from 12 to 15 and
    // back sends three.
    if (track->Index() == m_prevReqTrackIndex)
        return;

    // The callback is empty, because OnTimeAttackRankingInit handles the responses. m_Wait only
    // shows a spinner until the first one arrives.
    if (Web* const web = m_Wait.ForWeb(&Web::OnUTimeAttackRankingInit, [](int32_t) {}))
    {
        YxLog::Nor("2.wainting text");
        // Set only once there is a connection, so that a later call can try again, and before the
        // request, so that a failure can reset it.
        m_prevReqTrackIndex = track->Index();
        m_Wait.AlsoEndOn(&Web::OnTimeAttackRankingFailed,
                         {this, &TimeAttackModeMenuUI::OnRankingFailed});
        web->RequestTimeAttackRankingList(track->Index());
    }
}

void TimeAttackModeMenuUI::OnRankingFailed()
{
    // Lets the same track be requested again.
    m_prevReqTrackIndex = 0;
}

// Ignores the index, which can be that of an earlier track, and shows the selected track's rows.
void TimeAttackModeMenuUI::OnTimeAttackRankingInit(int32_t)
{
    if (m_TimeAttackRankingInfoUI)
        m_TimeAttackRankingInfoUI->Initialize();
    else
        YxLog::Err("m_TimeAttackRankingInfoUI null");
}

// --- the start ---

void TimeAttackModeMenuUI::OnPressButton_Play()
{
    const YxTrackData* const track = ChosenTimeAttackTrack();
    if (!track)
        return;
    // The scene changes only in the response handler, so nothing starts without a connection.
    if (YxNetworkLobby* const server =
            m_Wait.ForGameServer(&YxNetworkLobby::OnResponseTimeAttackModeStartListeners,
                                 {this, &TimeAttackModeMenuUI::OnResponseTimeAttackModeStart}))
        server->RequestTimeAttackModeStart(track->Index());
}

void TimeAttackModeMenuUI::OnResponseTimeAttackModeStart()
{
    // Read again, because the room or its track can have changed during the wait.
    const YxTrackData* const track = ChosenTimeAttackTrack();
    if (!track)
        return;
    const YxInventory& inventory = YxInventory::Get();
    if (const InvenItem body = inventory.GetEquippedItem(eRESOURCE_INDEX::CAR))
        LogManager::Get().SendLog(eLogIndex::TIME_ATTACK_VEHICLE,
                                  std::to_string(body->ItemDataIndex()));
    if (const InvenItem driver = inventory.GetEquippedCharacterItem())
        LogManager::Get().SendLog(eLogIndex::TIME_ATTACK_CHARACTER,
                                  std::to_string(driver->ItemDataIndex()));
    YxGlobals::is_Ingame = true;
    // The track's scene is named first, as ChangeScene is given only the type Ingame.
    YxSceneMgr::Get()->SetIngameSceneName(track->SceneName());
    YxSceneMgr::Get()->ChangeScene(SceneType::Ingame, true);
}
}    // namespace game
