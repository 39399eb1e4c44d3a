/*
 * Fills the result popup and handles its buttons. The game mode selects one of two panels, which
 * receives the ranked cars and is shown, while the other is closed. The next button closes the
 * popup if a reward popup waits behind it, and otherwise leaves the race. The settings are kept in
 * m_Info, because the button handlers read them long after Initialize has returned.
 */
#include "game/results/places/GameResultPopupUI.h"

#include "engine/object/World.h"
#include "engine/widget/control/Button.h"
#include "game/results/LeaveRace.h"
#include "game/ui/widgets/UILocalizedLabel.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(GameResultPopupUI, nextButton, restartButton, exitButton, nextButtonLabel, itemModeUI,
         speedModeUI, resultPopupTitleLabel, m_Celebration)
REQUIRED(GameResultPopupUI, nextButton, restartButton, exitButton, nextButtonLabel, itemModeUI,
         speedModeUI, resultPopupTitleLabel, m_Celebration)

void GameResultPopupUI::Initialize(const BasePopupInfo* settings)
{
    m_Info = Read<PopupInfo>(settings).value_or(PopupInfo());
    // Has to happen before ShowModePanel, because the panels dereference each handle in the list.
    std::erase(m_Info.rankedList, nullptr);    // cars destroyed while the popup was queued
    // The label tests the same flag as OnPressButton_Next, so change both together.
    nextButtonLabel->SetText(m_Info.showRewardPopupAfter ? "Text_Next" : LeaveRaceTextKey());
    RegisterUIEvents();
    exitButton->Object().SetActive(false);
    restartButton->Object().SetActive(false);
    SetTitleText();
    ShowModePanel();
    m_Celebration->SetActive(m_Info.isWinner);
}

void GameResultPopupUI::RegisterUIEvents()
{
    nextButton->m_OnClick.Set({this, &GameResultPopupUI::OnPressButton_Next});
    restartButton->m_OnClick.Set({this, &GameResultPopupUI::OnPressButton_Restart});
    exitButton->m_OnClick.Set({this, &GameResultPopupUI::OnPressButton_ExitGame});
}

void GameResultPopupUI::SetTitleText()
{
    // Every mode other than ITEMTEAM gets the speed title, and likewise the individual panel.
    resultPopupTitleLabel->SetText(IsTeamRace() ? "Text_GameModeItem" : "Text_GameModeSpeed");
}

void GameResultPopupUI::ShowModePanel()
{
    if (IsTeamRace())
    {
        // The panel gets its rows before it is shown. The team on top is passed separately from
        // whether it has won, since a race can end without a winning team.
        itemModeUI->Initialize(m_Info.rankedList, m_Info.teamOnTop, m_Info.hasWinningTeam);
        itemModeUI->ShowUI();
        speedModeUI->CloseUI();
    }
    else
    {
        speedModeUI->Initialize(m_Info.rankedList);
        speedModeUI->ShowUI();
        itemModeUI->CloseUI();
    }
}

void GameResultPopupUI::OnPressButton_Next()
{
    // DestroyUI makes room for the reward popup; leaving the race here would skip it.
    if (m_Info.showRewardPopupAfter)
        DestroyUI();
    else
        LeaveRaceForLobby();
}

void GameResultPopupUI::OnPressButton_ExitGame()
{
    engine::World::Get().Quit();
}

void GameResultPopupUI::PreClose()
{
    Super::PreClose();
    // Closes both panels, whichever was shown, so the mode needn't be checked again.
    itemModeUI->CloseUI();
    speedModeUI->CloseUI();
}
}    // namespace game
