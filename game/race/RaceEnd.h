// The race is over: everybody rolls out, and the ranking is shown.
#pragma once

#include "engine/routine/Routine.h"
#include "game/race/RaceTopic.h"

namespace game
{
class RaceEnd : public RaceTopic
{
    GROUP(RaceEnd)

public:
    using RaceTopic::RaceTopic;

    engine::Routine ENDING_STATE();
    engine::Routine RECORD_TIME_STATE();

private:
    void WriteRaceResults();

    float m_RecordServer = 0;    // the local car's time as it counts
    float m_RecordError = 0;     // by how much this device was wrong
};
}    // namespace game
