// The frames and steps of a car that nobody drives on this device: another player's, or a ghost.
// Between the states that it receives it rolls on by its own physics.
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
    void Goal_Remote();    // the race master has given it its rank and its time

    // Tells those who watch the car that a received boost has begun or ended.
    void UpdateBoosterEffect_Remote();

private:
    void SetUpGhost();

    YxVehicleRemoteController& m_Controller;    // m_Car, as what it is
    bool m_OnBoostStatePrev = false;
};
}    // namespace game
