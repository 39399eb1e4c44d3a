/*
 * Shows the progress of a search for opponents. Initialize sets the title and the cancel action,
 * and Show then turns each status into a display: a running timer from the request on, or a fixed
 * text once there is a match. The timer is a routine that rewrites progressLabel every second
 * until another step stops it.
 */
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
    // Without a PopupInfo, the title is that of the speed mode and the cancel button has no
    // action.
    const PopupInfo info = Read<PopupInfo>(settings).value_or(PopupInfo());
    m_Title->SetText(UtilEnum::GetString(info.gameMode));
    cancelButton->m_OnClick.Set(info.onCancel);
}

void MatchmakingProgressPopupUI::Show(YxRoomData::Status status)
{
    using enum YxRoomData::Status;
    // The search can be cancelled only while it is queued, not while the request is still under
    // way.
    cancelButton->SetUsable(status == MatchmakingQueued);
    // Queued, cancelled and failed leave the display alone, so the timer keeps counting when a
    // request becomes queued.
    if (status == MatchmakingRequested)
        ShowProgress();
    else if (status != MatchmakingQueued && status != MatchmakingCancelled &&
             status != MatchmakingFailed)
        ShowMatch();
}

void MatchmakingProgressPopupUI::ShowProgress()
{
    // Otherwise an earlier timer would go on and both would write to the label.
    StopAllRoutines();
    searchingImage->SetActive(true);
    Start(&MatchmakingProgressPopupUI::ShowElapsedTimeText);
}

void MatchmakingProgressPopupUI::ShowMatch()
{
    // The timer must stop first, or it would overwrite the text within a second.
    StopAllRoutines();
    searchingImage->SetActive(false);
    progressLabel->SetText("Msg_MatchmakingComplete");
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
}    // namespace game
