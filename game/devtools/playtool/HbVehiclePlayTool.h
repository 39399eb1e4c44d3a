// The play tool's kart. Nobody steers it: it rolls straight ahead at a fixed height, and boosts and
// drifts when a button is pressed.
#pragma once

#include "game/vehicle/YxVehicleBase.h"

namespace game
{
class HbVehiclePlayTool : public YxVehicleBase
{
    COMPONENT(HbVehiclePlayTool, YxVehicleBase)

public:
    void ToolOnInitialGaugeComplete(float fill);
    void ToolFireGaugeBooster() { Restart(&HbVehiclePlayTool::CoroutineToolActivateGaugeBooster); }
    // Starts or ends a drift; only for the player's kart.
    void ToolOnDriftRightPress(bool isPressed);
    void ToolDriftOut();

    void SetupStructure() override;
    void UpdateWheelGraphicsBase() override {}
    void FixedUpdateWheelGroundedBase() override;

protected:
    void OnStart() override;
    void Frame(float seconds) override {}
    void PhysicsStep(float seconds) override;

private:
    void StepDrift();
    engine::Routine CoroutineToolActivateGaugeBooster();
    engine::Routine ToolCoroutineDriftOut(float delay);

    bool m_HasStarted = false;
};
}    // namespace game
