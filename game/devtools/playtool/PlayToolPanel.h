// The play tool's buttons, and a timer that shows the time since the last press.
#pragma once

#include "game/devtools/playtool/HbVehiclePlayTool.h"

namespace game
{
class PlayToolPanel
{
public:
    using Cars = std::span<const engine::Handle<HbVehiclePlayTool>>;

    void Show(Cars cars);    // call this each frame

    void ResetTimeCount();    // ignored while a car is being timed
    void StartTimeCount(HbVehiclePlayTool& car);
    void StopPlayToolTimeCount() { m_targetVehicle = nullptr; }

private:
    using Action = std::function<void(HbVehiclePlayTool&)>;

    void ShowTimer();
    void VehicleEffect();
    void ItemEffect();
    void AuroraEffect();
    // Draws a button at these offsets from the right and top edges. Its action applies to every car
    // that this device moves.
    void CarButton(const std::string& caption, float fromRight, float top, const Action& action,
                   bool isGreen = false, float width = 100);

    Cars m_Cars;    // valid during Show
    engine::Handle<HbVehiclePlayTool> m_targetVehicle;
    bool m_bShowTimeCount = false;
    double m_fTimeCountStartTime = 0;
    double m_fTimeCount = 0;
    bool m_TestUpgradeItem = false;
};
}    // namespace game
