// The race itself: counts the laps of all cars and sees who is home.
#pragma once

#include "engine/routine/Routine.h"
#include "game/race/RaceTopic.h"

#include <vector>

namespace game
{
class YxVehicleBase;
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

    int m_CurrentLap = 0;    // completed ones of the local car
    float m_Record = 0;      // race time at its last lap; after the goal its final time
    float m_BestLapTime = 0;
    std::vector<float> m_ListMylapTime;

private:
    void UpdateLocalLapCount(YxVehicleBase& car);
    void UpdateAICheckGoal(YxVehicleRemoteController& car);
    void LetGo();
    void ShowTime(float seconds);

    float m_LapTimer = 0;
    float m_UITimeTimer = 0;
    bool m_IsFirstLap = true;    // its banner is still to come
};
}    // namespace game
