// After the race: the cars coast to a stop, and the ranking is shown.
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

    engine::Routine ShowRaceEnd();    // runs until "race over" is announced
    void AnnounceRaceOver();
    void WriteRaceResults();    // sorts the cars into the final order

    // --- an online race that has lost its server ---
    // Returns whether the connection to the server is lost. If it is, and the local car has
    // finished, also ends the race.
    bool CheckOffLineMode();
    void EndOffLineRace();
    engine::Routine ENDING_Off_STATE();    // shows the result without waiting for the server
    engine::Routine RECORD_Off_STATE();
    engine::Routine CoroutineOffLineResultProcess();

    // Delays in seconds: before "race over" is announced, then before the result is shown, and in
    // some modes before the music stops.
    static constexpr float m_ConstEndRaceTime = 0.5f;
    float m_StateEndRaceTime = 5;
    float m_StateRecordTime = 6;

private:
    void StopLocalCar();
    void CheckShowResult();
};
}    // namespace game
