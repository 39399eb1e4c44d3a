// Handles a player's time attack: measures the laps, and stores the result.
#pragma once

#include "server/game/Visitor.h"

namespace server
{
class TimeTrial
{
public:
    TimeTrial(const House& house, const Visitor& visitor) : m_House(house), m_Visitor(visitor) {}

    void Obey(ETimeAttackModeCommand command, ByteView table);
    void Reset();

private:
    void Finish(ByteView table);
    std::vector<int32_t> LapsOf(uint64_t total) const;

    const House& m_House;
    const Visitor& m_Visitor;
    int32_t m_Track = 0;
    std::vector<Instant> m_Crossings;    // when the start and each lap were reported
};
}    // namespace server
