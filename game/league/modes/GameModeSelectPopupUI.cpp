/*
 * Takes the player from a mode's card to its menu, after asking a server first. EnterLeague
 * remembers the chosen league and sends the question, and OnResponseEnterGameMode then opens the
 * league's menu or says that it is closed. If the answer contradicts the cached hours, new hours
 * are requested, and their arrival calls Refresh through the subscription made in OnEnable. Time
 * attack follows the same pattern of request and response, but without opening hours.
 */
#include "game/league/modes/GameModeSelectPopupUI.h"

#include "engine/widget/control/Button.h"
#include "game/core/logs/LogManager.h"
#include "game/league/matchmaking/LeagueModeMenuUI.h"
#include "game/league/modes/GameModeButtonUI.h"
#include "game/league/modes/GameModeInfoPopupUI.h"
#include "game/league/timeattack/TimeAttackModeMenuUI.h"
#include "game/player/YxDataManager.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
DESCRIBE(GameModeSelectPopupUI, timeAttackButton, speedModeButton, itemModeButton, battleModeButton,
         gameModeInfoButton, closeButton)
REQUIRED(GameModeSelectPopupUI, timeAttackButton, speedModeButton, itemModeButton, battleModeButton,
         gameModeInfoButton, closeButton)

void GameModeSelectPopupUI::Initialize(const BasePopupInfo* settings)
{
    // Without readable settings the popup works with an empty PopupInfo, so there is no callback.
    m_Info = Read<PopupInfo>(settings).value_or(PopupInfo());
    Refresh();
    RegisterButtonEvents();
}

void GameModeSelectPopupUI::RefreshAndShowUI()
{
    // Refresh also restarts the opening check of a locked card, which stops whenever the card is
    // disabled.
    ShowUI();
    Refresh();
}

void GameModeSelectPopupUI::OnEnable()
{
    Super::OnEnable();
    m_Subscriptions.Add(ServerWait::WebClient(), &Web::OnResponseUpdateLeagueOpenShareDataListeners,
                        {this, &GameModeSelectPopupUI::Refresh});
}

void GameModeSelectPopupUI::PreClose()
{
    Super::PreClose();
    // OnEnable subscribes again the next time, so without this the listener would be added twice.
    m_Subscriptions.Clear();
    m_Wait.End();
}

bool GameModeSelectPopupUI::HandleBackButton()
{
    // The callback is taken out before the call, so going back again can't call it a second time.
    // The close button comes through here too.
    std::exchange(m_Info.onDestroyCallback, {})();
    return Super::HandleBackButton();
}

void GameModeSelectPopupUI::Refresh()
{
    const YxDataManager& cache = YxDataManager::Get();
    // Null means no opening hours, so this card is never locked.
    timeAttackButton->Initialize(nullptr);
    speedModeButton->Initialize(cache.GetGameModeOpenTimeData(eGameMode::SPEED));
    itemModeButton->Initialize(cache.GetGameModeOpenTimeData(eGameMode::ITEMTEAM));
    battleModeButton->Initialize(nullptr);
}

void GameModeSelectPopupUI::RegisterButtonEvents()
{
    using Self = GameModeSelectPopupUI;
    // The battle card gets no handler, so pressing it does nothing.
    timeAttackButton->button->m_OnClick.Set({this, &Self::OnPressButton_TimeAttackMode});
    speedModeButton->button->m_OnClick.Set({this, &Self::OnPressButton_SpeedMode});
    itemModeButton->button->m_OnClick.Set({this, &Self::OnPressButton_ItemMode});
    gameModeInfoButton->m_OnClick.Set({this, &Self::OnPressButton_GameModeInfo});
    closeButton->m_OnClick.Set({this, &Self::OnPressButton_Close});
}

void GameModeSelectPopupUI::OnPressButton_GameModeInfo()
{
    YxUIMgr::Get()->ShowPopup<GameModeInfoPopupUI>(nullptr);
}

// --- time attack ---

void GameModeSelectPopupUI::OnPressButton_TimeAttackMode()
{
    // The listener is in place before the request is sent. If no server is returned, nothing is
    // sent and the popup stays open.
    if (auto* const server =
            m_Wait.ForGameServer(&YxNetworkLobby::OnResponseCreateTimeAttackModeListeners,
                                 {this, &GameModeSelectPopupUI::OnResponseCreateTimeAttackMode}))
        server->RequestCreateTimeAttackMode();
}

void GameModeSelectPopupUI::OnResponseCreateTimeAttackMode()
{
    CloseUI();
    YxUIMgr::Get()->ShowMenu<TimeAttackModeMenuUI>();
}

// --- leagues ---

const GameModeButtonUI& GameModeSelectPopupUI::ButtonOfLeague(eGameMode mode) const
{
    // Every mode except SPEED gets the item card, so pass only the two league modes.
    return mode == eGameMode::SPEED ? *speedModeButton : *itemModeButton;
}

void GameModeSelectPopupUI::EnterLeague(eGameMode mode)
{
    // The first press asks the server even if the card is locked, because the cached hours may be
    // out of date.
    if (ButtonOfLeague(mode).IsLocked() && m_IsOpenTimeChecked)
        return ShowGameModeClosedPopup();
    if (Web* const web = m_Wait.ForWeb(&Web::OnResponseGetLeagueOpenListeners,
                                       {this, &GameModeSelectPopupUI::OnResponseEnterGameMode}))
    {
        m_IsOpenTimeChecked = true;
        // The response only says whether the league is open, not which one was meant.
        m_SelectedGameMode = mode;
        web->GetLeagueOpen(mode == eGameMode::SPEED);
    }
}

void GameModeSelectPopupUI::OnResponseEnterGameMode(std::optional<bool> isOpen)
{
    // Cleared before the checks below, so that a failed request leaves no selection behind.
    const eGameMode mode = std::exchange(m_SelectedGameMode, eGameMode::NONE);
    if (!isOpen.has_value())    // the web client has already shown the error
        return;
    // One value means open and the other means locked, so they contradict each other when they are
    // equal. If the server says open (true) and the card is locked (true), the hours are stale.
    // Open (true) and unlocked (false) agree.
    const bool areHoursStale = *isOpen == ButtonOfLeague(mode).IsLocked();
    if (Web* const web = ServerWait::WebClient(); web && areHoursStale)
        web->UpdateLeagueOpenShareData();
    // The selection popup stays open behind the message, so the player can pick another mode.
    if (!*isOpen)
        return ShowGameModeClosedPopup();

    CloseUI();
    LeagueModeMenuUI::Open(mode);
    LogManager::Get().SendLog(mode == eGameMode::SPEED ? eLogIndex::LEAGUE_SPEED_MENU_OPEN
                                                       : eLogIndex::LEAGUE_ITEM_MENU_OPEN);
}

void GameModeSelectPopupUI::ShowGameModeClosedPopup()
{
    BasicPopupUI::PopupInfo info;
    info.mainText = "Msg_IsNotOpenedGameModeTime";
    YxUIMgr::Get()->ShowPopup<BasicPopupUI>(std::move(info));
}
}    // namespace game
