/*
 * Runs the popup that ends a time attack. Initialize connects the buttons, sets the texts and
 * passes the lap times to timeAttackModeUI, which it opens as a separate UI. ShowUIInternal later
 * reveals the lobby button, and PreClose closes the nested UI again. One button leaves the race
 * for the lobby, the other quits the whole game.
 */
#include "game/results/times/GameResultPopupUI_TimeAttack.h"

#include "engine/object/World.h"
#include "engine/widget/control/Button.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/time/DeferUtil.h"
#include "game/data/YxGlobals.h"
#include "game/results/LeaveRace.h"
#include "game/results/times/TimeAttackModeResultUI.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(GameResultPopupUI_TimeAttack, lobbyButton, lobbyButtonLabel, exitButton, timeAttackModeUI,
         resultPopupTitleLabel, m_Celebration)
REQUIRED(GameResultPopupUI_TimeAttack, lobbyButton, lobbyButtonLabel, exitButton, timeAttackModeUI,
         resultPopupTitleLabel, m_Celebration)

void GameResultPopupUI_TimeAttack::Initialize(const BasePopupInfo* settings)
{
    // Without a PopupInfo the defaults apply: no laps, a total of 0 and the time attack mode, so
    // the mode check below still passes.
    const PopupInfo info = Read<PopupInfo>(settings).value_or(PopupInfo());
    lobbyButton->m_OnClick.Set({this, &GameResultPopupUI_TimeAttack::OnPressButton_GoLobby});
    // Stays hidden until the delay in ShowUIInternal has passed.
    lobbyButton->Object().SetActive(false);
    lobbyButtonLabel->SetText(LeaveRaceTextKey());
    exitButton->m_OnClick.Set({this, &GameResultPopupUI_TimeAttack::OnPressButton_ExitGame});
    resultPopupTitleLabel->SetText("Text_GameModeTimeAttack");
    // For another mode, only the buttons and texts are set up. The lap table is not opened and
    // m_Celebration keeps its state.
    if (info.resultType != eGameMode::TIMEATTACK)
        return;
    timeAttackModeUI->Initialize(info.laptimeList, info.resultLapTime);
    timeAttackModeUI->ShowUI();
    m_Celebration->SetActive(YxGlobals::PlayerM && YxGlobals::PlayerM->m_IsTimeAttackRankRenewal);
}

// The popup opens on the finish line, and the button appears where the drift button was. Players
// who are still drifting or boosting would press it before they have seen their time.
void GameResultPopupUI_TimeAttack::ShowUIInternal()
{
    constexpr float ShowButtonDelay = 1.5f;
    Run(DeferUtil::AfterSeconds(ShowButtonDelay,
                                [this] { lobbyButton->Object().SetActive(true); }));
}

void GameResultPopupUI_TimeAttack::OnPressButton_GoLobby()
{
    LeaveRaceForLobby();
}

void GameResultPopupUI_TimeAttack::OnPressButton_ExitGame()
{
    engine::World::Get().Quit();
}

void GameResultPopupUI_TimeAttack::PreClose()
{
    Super::PreClose();
    // Initialize opened this UI with its own ShowUI call, so it needs its own close.
    timeAttackModeUI->CloseUI();
}
}    // namespace game
