// Adds to the drift gauge after two seconds close behind a fast car. Switched off by default.
#pragma once

#include "game/vehicle/VehicleTopic.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
struct SlipStreamingState
{
    bool m_OnOptionSlipSteam = false;     // slipstreams are switched on
    bool m_InSlipStreamSpace = false;     // close behind another car, but not yet for long enough
    bool m_OnSlipStreamActive = false;    // active: the car was behind another one for long enough
    float m_SlipStreamDuration = 3;       // how long a slipstream stays active, in seconds
    // m_SlipStreamDuration plus any bonus from the skills of the car's parts.
    float m_SlipStreamDurationMastery = 3;
    float m_PassiveValueSlipStreamDurationRatio = 1;
    engine::Handle<YxVehicleBase> m_SlipStreamTarget;    // the car ahead
};

class SlipStreaming : public VehicleTopic<SlipStreamingState>
{
    GROUP(SlipStreaming)

public:
    using VehicleTopic::VehicleTopic;

    void SetOption(bool isOn) { m_OnOptionSlipSteam = isOn; }

    // --- for the car and its other VehicleTopics ---
    void InitMastery();
    void UpdateSlipStreamBase();
    bool IsInSlipStreamCondition(const glm::vec3& position) const;    // called on the car ahead

private:
    YxVehicleBase* FindCarAhead() const;
    void Activate(float now);
    void Leave();
    void Notify(YxVehicleEvent::Type type);

    float m_SlipStreamActiveTimeCondition = 2;      // seconds
    float m_SlipStreamActiveSpeedCondition = 75;    // km/h, minimum speed of both cars
    // Half width, half height and length of the space behind a car, in metres.
    glm::vec3 m_SlipStreamSpaceCondition{3, 3, 20};
    float m_SlipStreamGaugeCompensation_Speed = 0.1f;
    float m_SlipStreamInTime = 0;
    float m_SlipStreamStartTime = 0;
};
}    // namespace game
