// Drives the car automatically along a stretch of track, from a start to a target.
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

struct AutoDriveState
{
    bool m_OnAutoDrive = false;
};

class AutoDrive : public VehicleTopic<AutoDriveState>
{
    GROUP(AutoDrive)

public:
    using VehicleTopic::VehicleTopic;

    void CoroutineAutoDrive(const AutoDriveParameter& request);
    engine::Routine CommandAutoDrive(AutoDriveParameter request);
    void CancelAutoDrive();
};
}    // namespace game
