// Pads that throw a car straight up, whatever its rise was before.
#pragma once

#include "game/triggers/YxTrigger.h"

namespace game
{
class HbTriggerJump : public YxTrigger
{
    COMPONENT(HbTriggerJump, YxTrigger)

protected:
    void OnTriggerEnter(engine::Collider& other) override;
    // Over the ground, as it leaves the pad.
    virtual glm::vec3 LevelVelocity(const YxVehicleBase& car) const;

private:
    float m_JumpHeight = 5;    // metres that it would rise under this gravity
    float m_Grivity = 30;
};

// Before a gap: a slow car is also pushed forward, so that it gets across.
class HbTriggerJumpForce : public HbTriggerJump
{
    COMPONENT(HbTriggerJumpForce, HbTriggerJump)

protected:
    void OnStart() override {}    // its effects keep the timing that the scene gives them
    glm::vec3 LevelVelocity(const YxVehicleBase& car) const override;

private:
    float m_Force = 13;                        // m/s more
    float m_ForceEnableSpeedKMPerHour = 40;    // for cars up to this speed
};
}    // namespace game
