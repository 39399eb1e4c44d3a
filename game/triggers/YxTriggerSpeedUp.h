// A speed pad. Cars far behind the leader gain more speed.
#pragma once

#include "game/triggers/YxTrigger.h"
#include "game/vehicle/Boost.h"

namespace game
{
class YxTriggerSpeedUp : public YxTrigger
{
    COMPONENT(YxTriggerSpeedUp, YxTrigger)

public:
    using Parameter = SpeedUpParameter;

protected:
    void OnStart() override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnContactBegin(const engine::Contact& contact) override;

private:
    // Extra km/h for cars far behind the leader.
    float CheckDistance(const YxVehicleBase& car) const;
    void Boost(YxVehicleBase& car, float bonus) const;

    float m_SpeedUpKMPerHour = 50;
    float m_DurationTime = 5;    // seconds
    bool m_IsDirectional = false;
    std::array<float, 3> m_DistanceSpeed{50, 80, 120};    // metres behind the leader
    // Percentages added to m_SpeedUpKMPerHour at the distances in m_DistanceSpeed.
    std::array<float, 3> m_AddSpeed{20, 25, 30};
};

// Metres of track between a car and the leader; 0 if there is no leader.
float DistanceBehindLeader(const YxVehicleBase& car);
}    // namespace game
