// Updates a car that isn't driven on this device: another player's car or a ghost. Between received
// states, the car keeps moving by its own physics.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
class YxVehicleRemoteController;

class RemoteDriver : public VehicleTopic<>
{
public:
    explicit RemoteDriver(YxVehicleRemoteController& controller);

    void StartRemote();
    void UpdateRemote();
    void FixedUpdateRemote();
    void Goal_Remote();    // call this after the race master has set the car's rank and time

    // Notifies the car's listeners when a received boost begins or ends.
    void UpdateBoosterEffect_Remote();

private:
    void SetUpGhost();

    YxVehicleRemoteController& m_Controller;    // the same object as m_Car
    bool m_OnBoostStatePrev = false;
};
}    // namespace game
