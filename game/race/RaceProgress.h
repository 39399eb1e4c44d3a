// The race itself: counts the laps of all cars and sees who is home.
#pragma once

#include "engine/routine/Routine.h"
#include "game/context/YxGM.h"
#include "game/race/RaceTopic.h"

namespace game
{
class YxVehicleRemoteController;

class RaceProgress : public RaceTopic
{
    GROUP(RaceProgress)

public:
    using RaceTopic::RaceTopic;

    engine::Routine ON_GAME_STATE();

    // Each frame, also while the local car waits at the goal.
    void UpdateLaps(float seconds);

    int LapsLeft() const;    // of the local car

    // --- its steps, for modes that count in another way ---
    void LetGo();
    engine::Routine Race();
    void ShowTime(float seconds);
    YxGM::CarList CarsToCount(float seconds);         // who isn't home, if it is time for a look
    bool CountLap(YxVehicleBase& car);                // true if the local car has completed one
    bool HasDoneAllLaps(YxVehicleBase& car) const;    // any other car
    void CallOutLap() const;
    void GoOn(YxVehicleBase& car) const;                 // the local car, into its next lap
    static float LapTimeOf(const YxVehicleBase& car);    // the race's, when its latest lap was over

    int m_CurrentLap = 0;    // completed ones of the local car
    float m_Record = 0;      // race time at its last lap; after the goal its final time
    float m_BestLapTime = 0;
    std::vector<float> m_ListMylapTime;

private:
    void ShowFirstLap();
    void UpdateLocalLapCount(YxVehicleBase& car);
    void UpdateAICheckGoal(YxVehicleRemoteController& car);

    float m_LapTimer = 0;
    float m_UITimeTimer = 0;
    bool m_IsFirstLap = true;    // its banner is still to come
};
}    // namespace game
