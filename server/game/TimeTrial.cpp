/*
 * Times a run by the moments at which the game's commands arrive. A start request selects the
 * track, the playing-now command begins the list of crossing times, and lap reports extend it. The
 * finish request turns that list, the reported total and the game's own lap times into laps,
 * stores them, and answers with the track's leading entry and the player's result.
 */
#include "server/game/TimeTrial.h"

#include "engine/base/Log.h"
#include "game/wire/Results.h"
#include "game/wire/Table.h"
#include "game/wire/schema/TimeAttack.h"
#include "server/Limits.h"
#include "server/rules/TimeAttack.h"

#include <numeric>

namespace server
{
namespace
{
namespace Schema = TRVNetwork::TimeAttackMode;
using enum ETimeAttackModeCommand;

constexpr double MaxDelay = 1;    // seconds by which a report can be late
}    // namespace

void TimeTrial::Reset()
{
    m_Track = 0;
    m_CrossingTimes.clear();
}

void TimeTrial::HandleCommand(ETimeAttackModeCommand command, ByteView table)
{
    switch (command)
    {
    case ETimeAttackModeCommandStartReq:
        Reset();
        // A request that fails verification leaves the track at 0, but is still acknowledged.
        if (const VerifiedTable<Schema::RequestStart> request{table})
            m_Track = request->MapIndex();
        return m_Client.Send(ETimeAttackModeCommandStartAck);
    case ETimeAttackModeCommandPlayingNowReq:
        // Replaces the whole list, so a repeated command restarts the timing.
        m_CrossingTimes = {m_Context.Now()};
        return;
    case ETimeAttackModeCommandUpdateLapCountReq:
        // Reports before the start are acknowledged but not timed. The first entry is the start,
        // so the list never exceeds MaxLaps + 1 entries.
        if (!m_CrossingTimes.empty() && m_CrossingTimes.size() <= Limits::MaxLaps)
            m_CrossingTimes.push_back(m_Context.Now());
        return m_Client.Send(ETimeAttackModeCommandUpdateLapCountAck);
    case ETimeAttackModeCommandFinishReq:
        return Finish(table);
    default:
        return;
    }
}

void TimeTrial::Finish(ByteView table)
{
    const VerifiedTable<Schema::RequestFinish> request(table);
    const uint64_t total = request ? request->LapTime() : 0;
    const bool hasFinished =
        request && request->FinishType() ==
                       uint8_t(ETimeAttackModeFinishType::ETimeAttackModeFinishType_GoalIn);
    std::vector<int32_t> laps =
        hasFinished ? LapTimesFor(total, NumbersOf(request->Laps())) : std::vector<int32_t>();
    // From here on, another finish request yields no laps until a new run has begun.
    m_CrossingTimes.clear();

    TimeAttack records(m_Context.store);
    // Stays Impossible if RecordRun throws, because the assignment is then never reached.
    TimeAttack::Outcome outcome = TimeAttack::Outcome::Impossible;
    engine::CallGuarded("storing a run",
                        [&] { outcome = records.RecordRun(m_Client.player.uuid, m_Track, laps); });
    const auto ranking = records.Ranking(m_Track).rank_list;

    TableBuilder builder;
    const std::vector users{ranking.empty() ? Schema::CreateUser(builder)
                                            : Schema::CreateUser(builder, uint64_t(ranking[0].uuid),
                                                                 uint64_t(ranking[0].lap_time)),
                            Schema::CreateUser(builder, uint64_t(m_Client.player.uuid), total)};
    // The reply has three lap fields. Missing laps become 0 and further ones are cut off, which is
    // harmless only because the run has been stored already.
    laps.resize(3);
    m_Client.Send({ETimeAttackModeCommandFinishAck,
                   builder.Finish(Schema::CreateResponseFinishDirect(
                       builder, outcome != TimeAttack::Outcome::Impossible,
                       outcome == TimeAttack::Outcome::NewOwnBest, &users, uint32_t(laps[0]),
                       uint32_t(laps[1]), uint32_t(laps[2])))});
}

// Without usable lap times from the game, the run's total is split into laps according to when the
// lap reports arrived. The total excludes pauses, so their length is subtracted from the longest
// lap, which most likely contains them.
std::vector<int32_t> TimeTrial::LapTimesFor(uint64_t total,
                                            const std::vector<uint32_t>& sentLaps) const
{
    // A start without laps has equal front and back. Leaving here also prevents a division by zero
    // below, and totals that don't fit into int32_t.
    if (m_CrossingTimes.empty() || m_CrossingTimes.back() == m_CrossingTimes.front() ||
        total > INT32_MAX)
        return {};
    // The sum has 64 bits, so large values can't wrap round to the right total. A match also means
    // that each lap fits into int32_t.
    if (sentLaps.size() == m_CrossingTimes.size() - 1 && !std::ranges::count(sentLaps, 0u) &&
        std::accumulate(sentLaps.begin(), sentLaps.end(), uint64_t(0)) == total)
        return {sentLaps.begin(), sentLaps.end()};

    std::vector<double> lapSeconds;
    for (size_t i = 1; i < m_CrossingTimes.size(); ++i)
        lapSeconds.push_back(
            std::chrono::duration<double>(m_CrossingTimes[i] - m_CrossingTimes[i - 1]).count());
    double totalSeconds =
        std::chrono::duration<double>(m_CrossingTimes.back() - m_CrossingTimes.front()).count();
    double& longest = *std::ranges::max_element(lapSeconds);
    const double shortest = *std::ranges::min_element(lapSeconds);
    // For laps of 40, 55 and 40 s and a total of 120000 ms, the pause is 15 s. The longest lap
    // keeps 40 s, more than half of the shortest, so all three become 40 s.
    if (const double pause = totalSeconds - double(total) / 1000;
        // If subtracting the pause would leave little of the longest lap, there were probably
        // several pauses. Then nothing is subtracted.
        pause > MaxDelay && longest - pause > shortest / 2)
    {
        longest -= pause;
        totalSeconds -= pause;
    }

    std::vector<int32_t> laps;
    double secondsSinceStart = 0;
    int32_t before = 0;
    for (const double lap : lapSeconds)
    {
        secondsSinceStart += lap;
        // Rounds the time since the start, not each lap, so that the laps add up to the total.
        // Three equal laps in 100 ms give splits of 33, 67 and 100, thus laps of 33, 34 and 33.
        const auto split = int32_t(std::llround(secondsSinceStart / totalSeconds * double(total)));
        laps.push_back(split - std::exchange(before, split));
    }
    return laps;
}
}    // namespace server
