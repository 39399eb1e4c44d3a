// Rough ground that brakes cars and shakes the player's camera. Such areas may overlap: the effect
// lasts until a car has left the last of them.
#pragma once

#include "game/triggers/YxTrigger.h"

namespace game
{
class HbTriggerBumpyAndSlowDownArea : public YxTrigger
{
    COMPONENT(HbTriggerBumpyAndSlowDownArea, YxTrigger)

protected:
    void OnCreate() override { m_TriggerType = TriggerType::TRIGGER_BUMPY_AND_SLOWDOW_AREA; }
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;
    void OnContactBegin(const engine::Contact& contact) override;
    void OnContactStay(const engine::Contact& contact) override;
    void OnContactEnd(const engine::Contact& contact) override;

private:
    // Both return true if they have changed anything.
    bool OnStartBumpyAndSlowDownAreaEffect(YxVehicleBase* car);
    bool OnEndBumpyAndSlowDownAreaEffect(YxVehicleBase* car);

    float m_SlowDownPercent = 0.5f;
    float m_SlowDownPerSec = 100;    // km/h per second
    float m_MinSlowDownSpeed = 5;    // km/h
};
}    // namespace game
