// The play tool's buttons, and the timer that shows how long ago one of them was pressed.
#pragma once

#include "game/devtools/playtool/HbVehiclePlayTool.h"

namespace game
{
class PlayToolPanel
{
public:
    using Cars = std::span<const engine::Handle<HbVehiclePlayTool>>;

    void Show(Cars cars);    // in each frame

    void ResetTimeCount();    // unless a car is being timed
    void StartTimeCount(HbVehiclePlayTool& car);
    void StopPlayToolTimeCount() { m_targetVehicle = nullptr; }

private:
    using Action = std::function<void(HbVehiclePlayTool&)>;

    void ShowTimer();
    void VehicleEffect();
    void ItemEffect();
    void AuroraEffect();
    // So far from the right and from the top. It acts on all cars that this device moves.
    void CarButton(const std::string& caption, float fromRight, float top, const Action& action,
                   bool isGreen = false, float width = 100);

    Cars m_Cars;    // while it is shown
    engine::Handle<HbVehiclePlayTool> m_targetVehicle;
    bool m_bShowTimeCount = false;
    double m_fTimeCountStartTime = 0;
    double m_fTimeCount = 0;
    bool m_TestUpgradeItem = false;
};
}    // namespace game
