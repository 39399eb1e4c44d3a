/*
 * Shows the best, lap and current times of a race, all formatted by the same function. SetTimeUI
 * chooses the rows for a mode, while the setters only replace text and leave the rows' visibility
 * alone.
 */
#include "game/hud/times/YxIngameUITimes.h"

#include "game/core/text/TimeUtil.h"

namespace game
{
DESCRIBE(YxIngameUITimes, obj_MyBestRecord, obj_LapRecord, obj_CurrentRecord, txt_best_time,
         txt_lap_time, txt_current_time, tbl_times)
REQUIRED(YxIngameUITimes, obj_MyBestRecord, obj_LapRecord, obj_CurrentRecord, txt_best_time,
         txt_lap_time, txt_current_time, tbl_times)

void YxIngameUITimes::SetTimeUI(eGameMode rows)
{
    obj_MyBestRecord->SetActive(rows != eGameMode::ITEM_TEAM);
    obj_LapRecord->SetActive(rows != eGameMode::ITEM_TEAM);
    obj_CurrentRecord->SetActive(true);
    // The layout must follow the changes above: it skips hidden rows, so in ITEM_TEAM the current
    // time takes up the table alone.
    tbl_times->m_SkipsHidden = true;
    tbl_times->LayOut();
}

void YxIngameUITimes::SetMyBestTime(float seconds)
{
    txt_best_time->SetText(TimeUtil::GetRaceTimeString(seconds));
}

void YxIngameUITimes::SetBestLapTime(float seconds)
{
    txt_lap_time->SetText(TimeUtil::GetRaceTimeString(seconds));
}

void YxIngameUITimes::SetCurrentTime(float seconds)
{
    txt_current_time->SetText(TimeUtil::GetRaceTimeString(seconds));
}
}    // namespace game
