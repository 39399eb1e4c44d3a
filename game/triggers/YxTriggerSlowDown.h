// A zone that brakes cars driving faster than their current top speed, for at most two seconds.
// Only m_SlowDownPerSec has an effect: cars ignore m_DurationTime, and store m_SlowDownPercent
// without using it.
#pragma once

#include "game/triggers/YxTrigger.h"
#include "game/vehicle/Boost.h"

namespace game
{
class YxTriggerSlowDown : public YxTrigger
{
    COMPONENT(YxTriggerSlowDown, YxTrigger)

public:
    using Parameter = SlowDownParameter;

protected:
    void OnCreate() override { m_TriggerType = TriggerType::TRIGGER_SLOWDOWN; }
    void OnTriggerEnter(engine::Collider& other) override;
    void OnContactBegin(const engine::Contact& contact) override;
    void OnTriggerExit(engine::Collider& other) override;
    void OnContactEnd(const engine::Contact& contact) override;

private:
    void Brake(YxVehicleBase& car, float percent) const;

    float m_SlowDownPercent = 0.5f;
    float m_DurationTime = 5;        // has no effect
    float m_SlowDownPerSec = 100;    // km/h per physics step, times the seconds since entry
};
}    // namespace game
