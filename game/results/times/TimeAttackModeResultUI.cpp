/*
 * Fills a table with the player's laps beside those of the track's record, and shows the gap
 * between the totals. RecordOfTrack converts the record to seconds, so that both runs are TimedRun
 * values and ShowLap can fill the cells of either. Without a record, the player's own run fills
 * both columns and the gap is not updated.
 */
#include "game/results/times/TimeAttackModeResultUI.h"

#include "game/core/logs/YxLog.h"
#include "game/player/YxDataManager.h"

namespace game
{
DESCRIBE(TimeAttackModeResultUI, m_LabelMyRecord1Lap, m_LabelMyRecord2Lap, m_LabelMyRecord3Lap,
         m_LabelMyRecordTotalLap, m_Label1stRecord1Lap, m_Label1stRecord2Lap, m_Label1stRecord3Lap,
         m_Label1stRecordTotalLap, m_UITimeGap, m_Obj2ndRecordSet, m_Obj3rdRecordSet)
REQUIRED(TimeAttackModeResultUI, m_LabelMyRecord1Lap, m_LabelMyRecord2Lap, m_LabelMyRecord3Lap,
         m_LabelMyRecordTotalLap, m_Label1stRecord1Lap, m_Label1stRecord2Lap, m_Label1stRecord3Lap,
         m_Label1stRecordTotalLap, m_UITimeGap, m_Obj2ndRecordSet, m_Obj3rdRecordSet)

namespace
{
// Holds seconds. The total is stored as given, not summed from the laps.
struct TimedRun
{
    std::vector<float> laps;
    float total = 0;
};

std::optional<TimedRun> RecordOfTrack()
{
    const YxNetwork::TrackOneTimes& top = YxDataManager::Get().GetTimeAttackTopRankData();
    // A record without lap times counts as no record, whatever its total says.
    if (top.track_on_times.empty())
        return std::nullopt;
    // Milliseconds become seconds: 83450 gives 83.45.
    TimedRun record{{}, float(top.play_lap_time) / 1000};
    for (const int64_t milliseconds : top.track_on_times)
        record.laps.push_back(float(milliseconds) / 1000);
    return record;
}

// The record can have fewer laps than the player's run. Its missing laps show the placeholder
// instead of reading past the end.
void ShowLap(YxIngameUILabelTime& label, const TimedRun& run, size_t lap)
{
    if (lap < run.laps.size())
        label.UI_SET_TIME(run.laps[lap]);
    else
        label.ShowNoTime();
}
}    // namespace

void TimeAttackModeResultUI::Initialize(const std::vector<float>& lapTimes, float total)
{
    const std::array ownLabels{m_LabelMyRecord1Lap, m_LabelMyRecord2Lap, m_LabelMyRecord3Lap};
    const std::array topLabels{m_Label1stRecord1Lap, m_Label1stRecord2Lap, m_Label1stRecord3Lap};
    const size_t laps = lapTimes.size();
    m_LabelMyRecordTotalLap->UI_SET_TIME(total);
    // The table has three rows. With no laps or more than three, only the player's total is
    // updated, and the other labels, the rows and the gap stay as they were.
    if (laps == 0 || laps > ownLabels.size())
        return;

    // In a race of one lap, the total stands in for the lap time, so the lap and total cells
    // always agree.
    const TimedRun own{laps == 1 ? std::vector{total} : lapTimes, total};
    const std::optional<TimedRun> record = RecordOfTrack();
    // Refers to one of the two locals above without a copy, so both must live until the labels are
    // filled.
    const TimedRun& top = record ? *record : own;
    for (size_t lap = 0; lap < laps; ++lap)
    {
        ShowLap(*ownLabels[lap], own, lap);
        ShowLap(*topLabels[lap], top, lap);
    }
    m_Label1stRecordTotalLap->UI_SET_TIME(top.total);
    // At least one lap is certain here, so the first row needs no switch. Two laps show the second
    // row and hide the third.
    m_Obj2ndRecordSet->SetActive(laps >= 2);
    m_Obj3rdRecordSet->SetActive(laps >= 3);
    if (record)
        ShowGap(total, record->total);
}

void TimeAttackModeResultUI::ShowGap(float total, float recordTotal)
{
    const float gap = total - recordTotal;
    YxLog::Nor("top laptime ", recordTotal);
    YxLog::Nor("result laptime ", total);
    YxLog::Nor(gap > 0 ? "over " : gap < 0 ? "reduction " : "", "timeGap : ", gap);
    // The sign travels separately as the first argument: 65.5 against a record of 64 gives over
    // with a gap of 1.5. An equal time counts as not over. The last argument keeps the gap on
    // screen.
    m_UITimeGap->SetState(gap > 0, std::abs(gap), false);
}
}    // namespace game
