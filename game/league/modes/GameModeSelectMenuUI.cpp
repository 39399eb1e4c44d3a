/*
 * Leads from each button to the popup or menu of its mode. RefreshUI works out which buttons can
 * be used from IsMatchmaking and the login's offline mode. It isn't called when either of these
 * changes, so code that sets IsMatchmaking has to call it afterwards, as CancelMatching does.
 */
#include "game/league/modes/GameModeSelectMenuUI.h"

#include "engine/widget/control/Button.h"
#include "game/data/YxGlobals.h"
#include "game/league/matchmaking/LeagueModeMenuUI.h"
#include "game/league/modes/SinglePlayModePopupUI.h"
#include "game/league/timeattack/TimeAttackModeMenuUI.h"
#include "game/net/login/YxLogin.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(GameModeSelectMenuUI, singlePlayButton, speedModePlayButton, itemModePlayButton,
         TimeAttackPlayButton, cancelMatchingButton)
REQUIRED(GameModeSelectMenuUI, singlePlayButton, speedModePlayButton, itemModePlayButton,
         TimeAttackPlayButton, cancelMatchingButton)

void GameModeSelectMenuUI::OnCreate()
{
    using Self = GameModeSelectMenuUI;
    Super::OnCreate();
    s_Instance = this;
    singlePlayButton->m_OnClick.Set({this, &Self::OnPressButton_SinglePlay});
    speedModePlayButton->m_OnClick.Set({this, &Self::OnPressButton_TeamSpeedMode});
    itemModePlayButton->m_OnClick.Set({this, &Self::OnPressButton_TeamItemMode});
    TimeAttackPlayButton->m_OnClick.Set({this, &Self::OnPressButton_TimeAttackPlay});
    cancelMatchingButton->m_OnClick.Set({this, &Self::CancelMatching});
    if (YxGlobals::DisplayModelController)
        YxGlobals::DisplayModelController->OnUpdateDisplayModels(YxDisplayModelInfo::Disable);
}

void GameModeSelectMenuUI::Initialize()
{
    Super::Initialize();
    // Clears a leftover IsMatchmaking and also does the first refresh of the buttons.
    CancelMatching();
}

void GameModeSelectMenuUI::RefreshUI()
{
    // Without a login object the game counts as online.
    const bool isOffline = YxGlobals::login && YxGlobals::login->m_OfflineMode;
    singlePlayButton->SetUsable(!IsMatchmaking);
    // The leagues also need a connection. Offline and with IsMatchmaking false, single play can be
    // used but neither league can. The time attack button isn't changed here.
    speedModePlayButton->SetUsable(!IsMatchmaking && !isOffline);
    itemModePlayButton->SetUsable(!IsMatchmaking && !isOffline);
    // Matches HandleBackButton, which swallows the back key during matchmaking.
    UIServices::taskBar->ShowBackButton(!IsMatchmaking);
    cancelMatchingButton->Object().SetActive(false);
}

void GameModeSelectMenuUI::CancelMatching()
{
    IsMatchmaking = false;
    RefreshUI();
}

void GameModeSelectMenuUI::DoClose()
{
    // No refresh is needed while closing, because Initialize does one.
    IsMatchmaking = false;
    Super::DoClose();
}

void GameModeSelectMenuUI::OnPressButton_SinglePlay()
{
    YxUIMgr::Get()->ShowPopup<SinglePlayModePopupUI>(nullptr);
}

void GameModeSelectMenuUI::OnPressButton_TeamSpeedMode()
{
    LeagueModeMenuUI::Open(eGameMode::SPEED);
}

void GameModeSelectMenuUI::OnPressButton_TeamItemMode()
{
    LeagueModeMenuUI::Open(eGameMode::ITEMTEAM);
}

void GameModeSelectMenuUI::OnPressButton_TimeAttackPlay()
{
    YxUIMgr::Get()->ShowMenu<TimeAttackModeMenuUI>();
}
}    // namespace game
