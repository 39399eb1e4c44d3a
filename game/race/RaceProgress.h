// Counts every car's laps, and detects who has finished.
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

    // Called each frame, even after the local car has finished.
    void UpdateLaps(float seconds);

    int LapsLeft() const;    // for the local car

    // --- steps for modes that count laps differently ---
    void ReleaseCars();
    engine::Routine Race();
    void ShowTime(float seconds);
    // Returns the cars still racing if the next lap check is due, otherwise none.
    YxGM::CarList CarsDueForLapCheck(float seconds);
    bool CountLap(YxVehicleBase& car);    // true if the local car has completed a lap
    // Also updates the car's current lap. For the local car, call CountLap instead.
    bool HasDoneAllLaps(YxVehicleBase& car) const;
    void AnnounceLap() const;
    void StartNextLap(YxVehicleBase& car) const;    // call this only for the local car
    // Race time at the end of the car's latest lap.
    static float RaceTimeAfterLatestLap(const YxVehicleBase& car);

    int m_CurrentLap = 0;    // laps completed by the local car
    // Race time at the end of the local car's latest lap. After the last lap, this is the total
    // time.
    float m_Record = 0;
    float m_BestLapTime = 0;
    std::vector<float> m_ListMylapTime;

private:
    void ShowFirstLap();
    void UpdateLocalLapCount(YxVehicleBase& car);
    void UpdateAICheckGoal(YxVehicleRemoteController& car);

    float m_LapCheckTimer = 0;
    float m_UITimeTimer = 0;
    bool m_IsFirstLap = true;    // the first lap's banner hasn't been shown yet
};
}    // namespace game
