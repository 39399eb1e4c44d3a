// Handles a player's time attack: times the laps and stores the result.
#pragma once

#include "server/game/Client.h"

namespace server
{
class TimeTrial
{
public:
    TimeTrial(const ServerContext& context, const Client& client)
        : m_Context(context), m_Client(client)
    {
    }

    void HandleCommand(ETimeAttackModeCommand command, ByteView table);
    void Reset();

private:
    void Finish(ByteView table);
    // Returns the lap times that the game has sent if they fit its lap reports and the total,
    // otherwise an estimate. Empty if there were no laps.
    std::vector<int32_t> LapTimesFor(uint64_t total, const std::vector<uint32_t>& sentLaps) const;

    const ServerContext& m_Context;
    const Client& m_Client;
    int32_t m_Track = 0;
    std::vector<Instant> m_CrossingTimes;    // when the start and each lap were reported
};
}    // namespace server
