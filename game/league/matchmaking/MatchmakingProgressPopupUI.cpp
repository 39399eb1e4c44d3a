#include "game/league/matchmaking/MatchmakingProgressPopupUI.h"

#include "engine/widget/control/Button.h"
#include "game/core/text/UtilEnum.h"
#include "game/data/TimeTexts.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(MatchmakingProgressPopupUI, cancelButton, searchingImage, progressLabel, m_Title,
         ShowElapsedTimeText)
REQUIRED(MatchmakingProgressPopupUI, cancelButton, searchingImage, progressLabel, m_Title)

void MatchmakingProgressPopupUI::Initialize(const BasePopupInfo* settings)
{
    using Self = MatchmakingProgressPopupUI;
    m_Info = Read<PopupInfo>(settings).value_or(PopupInfo());
    m_Title->SetText(UtilEnum::GetString(m_Info.gameMode));
    cancelButton->m_OnClick.Set({this, &Self::RequestCancel});

    YxNetworkLobby* const server = ServerWait::GameServer();
    m_Subscriptions.Add(server, &YxNetworkLobby::OnResponseStartMatchmakingListeners,
                        {this, &Self::OnResponseStartMatchmaking});
    m_Subscriptions.Add(server, &YxNetworkLobby::OnReceiveMatchmakingCompleteListeners,
                        {this, &Self::OnResponseMatchmakingComplete});
    ShowProgress();
}

void MatchmakingProgressPopupUI::PreClose()
{
    Super::PreClose();
    m_Subscriptions.Clear();
    m_Wait.End();
}

void MatchmakingProgressPopupUI::ShowProgress()
{
    StopAllRoutines();
    searchingImage->SetActive(true);
    cancelButton->SetUsable(false);
    Start(&MatchmakingProgressPopupUI::ShowElapsedTimeText);
}

engine::Routine MatchmakingProgressPopupUI::ShowElapsedTimeText()
{
    static const TimeUtil::TimeStringKeys keys{.minutes = "FText_Min_Sec",
                                               .hours = "FText_Hour_Min",
                                               .days = "FText_Days_Hour",
                                               .overMonth = "Text_MonthsAgo"};
    for (int seconds = 1;; ++seconds)
    {
        progressLabel->SetRawText(TimeUtil::GetTimeString(seconds, keys));
        co_await engine::Seconds(1);
    }
}

void MatchmakingProgressPopupUI::OnResponseStartMatchmaking()
{
    cancelButton->SetUsable(true);
}

void MatchmakingProgressPopupUI::RequestCancel()
{
    if (auto* const server = m_Wait.ForGameServer(
            &YxNetworkLobby::OnResponseCancelMatchmakingListeners, {}, m_Info.onCancelUnanswered))
        server->RequestCancelMatchmaking();
}

void MatchmakingProgressPopupUI::OnResponseMatchmakingComplete()
{
    searchingImage->SetActive(false);
    cancelButton->SetUsable(false);
    StopAllRoutines();
    progressLabel->SetText("Msg_MatchmakingComplete");
}
}    // namespace game
