// A solo run against the track's record. The game server is notified of each lap, and stores the
// result.
#pragma once

#include "engine/routine/Routine.h"
#include "game/context/RaceNetwork.h"
#include "game/protocol/ciphers/Bytes.h"
#include "game/race/RaceTopic.h"

namespace game
{
class TimeAttack : public RaceTopic
{
    GROUP(TimeAttack)

public:
    using RaceTopic::RaceTopic;

    // --- in the order of a run; without a server nothing is sent ---
    void SendTimeAttackUpdatePlayingNow() const;
    void CompleteLap();    // reports the lap and, after the last one, the finish
    void SendTimeAttackUpdateLapTime() const;
    void SendTimeAttackFinish(TimeAttackEndReason end, uint64_t milliseconds) const;
    void OnTimeAttackFinish(const Bytes& body);

    static bool HasRecordForLaps(int laps);
    // Seconds behind the record if `laps` laps took `seconds`; negative if ahead, 0 if there is no
    // record.
    static float CheckBestLapTime(int laps, float seconds);

    // --- another way to report laps, one by one as the server answers. Unused ---
    engine::Routine CoroutineSendLapTime(int lap);    // only logs the lap
    void OnNETReveiveLapTime(int slot, int lap);
    // Checks every five seconds whether a completed lap still has to be sent, and if so starts
    // CoroutineSendLapTime for it.
    engine::Routine CoroutineCheckLapState();

    int m_ReveiveLap = 0;    // the last lap that was answered or passed to CoroutineSendLapTime
    bool m_OnTrySendLapTime = false;

private:
    std::vector<uint32_t> LapsInMilliseconds() const;
    void SendNextMissingLap();
};
}    // namespace game
