// Pads that throw a car into the air, whatever its vertical speed was before.
#pragma once

#include "game/triggers/YxTrigger.h"

namespace game
{
class HbTriggerJump : public YxTrigger
{
    COMPONENT(HbTriggerJump, YxTrigger)

protected:
    void OnTriggerEnter(engine::Collider& other) override;
    // The car's horizontal velocity as it leaves the pad.
    virtual glm::vec3 HorizontalVelocity(const YxVehicleBase& car) const;

private:
    float m_JumpHeight = 5;    // metres, under a gravity of m_Grivity
    float m_Grivity = 30;
};

// A pad before a gap. It also pushes a slow car forward, so that the car gets across.
class HbTriggerJumpForce : public HbTriggerJump
{
    COMPONENT(HbTriggerJumpForce, HbTriggerJump)

protected:
    // Does nothing, because YxTrigger::OnStart would overwrite the effect timing set in the scene.
    void OnStart() override {}
    glm::vec3 HorizontalVelocity(const YxVehicleBase& car) const override;

private:
    float m_Force = 13;                        // extra m/s
    float m_ForceEnableSpeedKMPerHour = 40;    // km/h; faster cars aren't pushed
};
}    // namespace game
