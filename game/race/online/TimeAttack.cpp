/*
 * Compares each completed lap with the track's stored record, shows the gap and reports the lap to
 * the server. After the last lap the total and the single laps are sent, and the server's answer
 * fills the result display and ends the mode. A second way to report laps uses m_ReveiveLap and
 * m_OnTrySendLapTime to pass on one lap at a time.
 */
#include "game/race/online/TimeAttack.h"

#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/player/YxDataManager.h"
#include "game/race/YxGameMaster.h"
#include "game/race/online/Notice.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/wire/schema/TimeAttack.h"

#include <numeric>

namespace game
{
DESCRIBE(TimeAttack, CoroutineSendLapTime, CoroutineCheckLapState)

void TimeAttack::SendTimeAttackUpdatePlayingNow() const
{
    if (YxGameGlobals::OnMultiPlay())
        YxGameGlobals::Network().SendPacket_ReqTimeAttackCommandPlayingNow();
}

void TimeAttack::SendTimeAttackUpdateLapTime() const
{
    if (YxGameGlobals::OnMultiPlay())
        YxGameGlobals::Network().SendPacket_ReqTimeAttackCommandUpdateLapCount();
}

void TimeAttack::SendTimeAttackFinish(TimeAttackEndReason end, uint64_t milliseconds) const
{
    // Without multiplayer, the time isn't logged either.
    if (!YxGameGlobals::OnMultiPlay())
        return;
    YxGameGlobals::Network().SendPacket_ReqTimeAttackCommandFinish(end, milliseconds,
                                                                   LapsInMilliseconds());
    YxLog::Nor("goal laptime : ", milliseconds);
}

// Rounds the race time at the end of each lap instead of the laps themselves, and counts back from
// the total time, so that the laps add up to it.
std::vector<uint32_t> TimeAttack::LapsInMilliseconds() const
{
    const std::vector<float>& laps = m_Master.m_Progress.m_ListMylapTime;
    std::vector<uint32_t> milliseconds(laps.size());
    float raceTime = m_Master.m_Progress.m_Record;
    // The record must be the sum of the laps. Three laps of 1.0004 s give race times of 1000, 2001
    // and 3001 ms, and so laps of 1000, 1001 and 1000, which add up to 3001. Rounded separately
    // they would give 3000.
    for (size_t lap = laps.size(); lap-- > 0; raceTime -= laps[lap])
        milliseconds[lap] = MillisecondsOf(raceTime);
    // Turns race times into laps in place. The first entry stays as it is, because the first lap
    // starts at zero.
    std::adjacent_difference(milliseconds.begin(), milliseconds.end(), milliseconds.begin());
    return milliseconds;
}

void TimeAttack::CompleteLap()
{
    // The finished lap must already be in the progress: its time is read from the end of the list,
    // which can't be empty, and m_Record must include it.
    const RaceProgress& progress = m_Master.m_Progress;
    YxLog::Nor("CurrentLap ", progress.m_CurrentLap, " ", progress.m_ListMylapTime.back());
    const float gap = CheckBestLapTime(progress.m_CurrentLap, progress.m_Record);
    // A gap of 0 can mean a tie or a missing record, so the record is checked separately before
    // the gap is shown.
    if (HasRecordForLaps(progress.m_CurrentLap))
        YxGameGlobals::Hud().ShowTimeAttackTimeGuide(gap > 0, std::abs(gap));
    YxLog::Nor(gap > 0 ? "over " : gap < 0 ? "reduction " : "", "timeGap : ", gap);

    SendTimeAttackUpdateLapTime();
    // The finish is sent after the update for the last lap, so the server is told of the laps
    // first.
    if (progress.LapsLeft() == 0)
        SendTimeAttackFinish(TimeAttackEndReason::GoalIn, MillisecondsOf(progress.m_Record));
}

static const std::vector<int64_t>& LapTimesOfRecord()
{
    return YxDataManager::Get().GetTimeAttackTopRankData().track_on_times;
}

bool TimeAttack::HasRecordForLaps(int laps)
{
    // Testing for a positive number first keeps a negative one from turning into a huge size_t.
    return laps > 0 && size_t(laps) <= LapTimesOfRecord().size();
}

float TimeAttack::CheckBestLapTime(int laps, float seconds)
{
    float gap = 0;
    if (HasRecordForLaps(laps))
    {
        gap = seconds;
        // Subtracts the record's first laps, which are in milliseconds. With record laps of 30000
        // and 31000 and a time of 60.5 s after two laps, the gap is -0.5, half a second ahead.
        // HasRecordForLaps guarantees that there are enough laps for first().
        for (const int64_t lap : std::span(LapTimesOfRecord()).first(size_t(laps)))
            gap -= float(lap) / 1000;
    }
    YxLog::Nor("CheckBestLapTime : ", gap);
    return gap;
}

void TimeAttack::OnTimeAttackFinish(const Bytes& body)
{
    const auto answer =
        ReadNotice<TRVNetwork::TimeAttackMode::ResponseFinish>(body, "OnTimeAttackFinish");
    if (!answer)
        return;
    YxLog::Nor(answer->IsSuccess() ? "기록 갱신 성공" : "기록 갱신 실패");
    YxLog::Nor("Renewal : ", answer->Renewal());
    if (YxGlobals::PlayerM)
        YxGlobals::PlayerM->m_IsTimeAttackRankRenewal = answer->Renewal();

    // The first user is the holder of the track's record, the second is the player.
    const size_t users = answer->Users() ? answer->Users()->size() : 0;
    // Only logged. The result is still shown, with a total time of 0.
    if (users < 2)
        YxLog::Err("Wrong userlength ", users);
    for (size_t user = 0; user < users; ++user)
    {
        YxLog::Nor("Uuid : ", answer->Users()->Get(user)->Uuid());
        YxLog::Nor("LapTime : ", answer->Users()->Get(user)->LapTime());
    }
    const float seconds = users < 2 ? 0 : ToSeconds(answer->Users()->Get(1)->LapTime());
    const std::vector<float> laps = {ToSeconds(answer->TrackLapTime1()),
                                     ToSeconds(answer->TrackLapTime2()),
                                     ToSeconds(answer->TrackLapTime3())};
    for (size_t lap = 0; lap < laps.size(); ++lap)
        YxLog::Nor("TrackLapTime", lap + 1, " : ", laps[lap]);
    YxGameGlobals::Hud().ShowTimeAttackResult(laps, seconds);
    YxGameGlobals::Hud().BestTime_TimeAttack(seconds);
    if (const YxRoomData* const room = YxPlayerManager::ActiveRoom(); room && room->TrackData())
        YxLog::Nor("OnTimeAttackFinish ", room->TrackData()->Index());
    YxGameGlobals::Network().RequestLeaveTimeAttackMode();
}

// --- laps that are answered one by one ---

engine::Routine TimeAttack::CoroutineSendLapTime(int lap)
{
    // Returns before the flag is set, so nothing is left to clear.
    if (m_Master.IsDailyTrackMode())
        co_return;
    // While this is set, SendNextMissingLap starts no further lap.
    m_OnTrySendLapTime = true;
    if (const YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
        local && YxGameGlobals::OnMultiPlay() && !m_Master.m_Online.IsOnTryReconnect())
        YxLog::Err("Send Lap Time - ", lap, " : ", local->m_PlayerSlot);
    co_await engine::Seconds(0.1f);
    m_OnTrySendLapTime = false;
}

void TimeAttack::OnNETReveiveLapTime(int, int lap)
{
    m_ReveiveLap = lap;
    // The stopped routine can no longer clear its flag, so that is done here. Otherwise
    // SendNextMissingLap would stay blocked.
    m_Master.Stop(&TimeAttack::CoroutineSendLapTime);
    m_OnTrySendLapTime = false;
    YxLog::Err("Receive Lap Time - ", lap, " Current Lap - ", m_Master.m_Progress.m_CurrentLap);
    SendNextMissingLap();
}

engine::Routine TimeAttack::CoroutineCheckLapState()
{
    for (;;)
    {
        // The loop has no end of its own, so the routine runs until it is stopped.
        co_await engine::Seconds(5);
        SendNextMissingLap();
    }
}

void TimeAttack::SendNextMissingLap()
{
    // Counts the lap as soon as it is passed on. With m_ReveiveLap at 1 and the current lap at 3,
    // lap 2 is started; its answer starts lap 3, and then nothing is missing.
    if (!m_OnTrySendLapTime && m_ReveiveLap < m_Master.m_Progress.m_CurrentLap)
        m_Master.Start(&TimeAttack::CoroutineSendLapTime, ++m_ReveiveLap);
}
}    // namespace game
