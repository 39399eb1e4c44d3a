// Slows the local player's car to a given speed while it is inside, and stops it from rolling
// backwards. Other cars aren't affected.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbSlowVolume : public engine::Component
{
    COMPONENT(HbSlowVolume, engine::Component)

protected:
    void OnTriggerStay(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;
    void PhysicsStep(float seconds) override;

private:
    float m_TargetSpeedPerHour = 50;
    float m_DecreasePerHour = 500;    // km/h per second
    bool m_Activated = false;         // the player's car is inside
};
}    // namespace game
