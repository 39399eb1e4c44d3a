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

    engine::Routine RollOut();    // until "race over" is said
    void SayRaceOver();
    void WriteRaceResults();    // into the order of the cars

    // --- an online race that has lost its server ---
    bool CheckOffLineMode();    // true if it has; who is at the goal ends the race then
    void EndOffLineRace();
    engine::Routine ENDING_Off_STATE();    // beside the mode's own ending
    engine::Routine RECORD_Off_STATE();
    engine::Routine CoroutineOffLineResultProcess();

    // Seconds: until "race over" is said, from then to the result, and until the music stops.
    static constexpr float m_ConstEndRaceTime = 0.5f;
    float m_StateEndRaceTime = 5;
    float m_StateRecordTime = 6;

private:
    void StopLocalCar();
    void CheckShowResult();
};
}    // namespace game
