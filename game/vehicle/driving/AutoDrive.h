// A stretch of track on which the car drives itself from a start to a target.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct AutoDriveParameter
{
    float InSpeed = 100;    // km/h
    glm::vec3 InStartDiretion{0};
    glm::vec3 InStart{0};
    glm::vec3 InTarget{0};
};

class AutoDrive : public VehicleTopic
{
    GROUP(AutoDrive)

public:
    using VehicleTopic::VehicleTopic;

    engine::Routine CommandAutoDrive(AutoDriveParameter request);
    void CancelAutoDrive();

    bool m_OnAutoDrive = false;
};
}    // namespace game
