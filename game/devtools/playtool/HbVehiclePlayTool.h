// The play tool's kart. Nobody drives it: it rolls straight on at its own height, and boosts and
// drifts when a button says so.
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
    void ToolOnDriftRightPress(bool isPressed);    // begins a drift, or ends it; the player's alone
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
