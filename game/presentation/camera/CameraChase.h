// The camera's way behind the car.
#pragma once

#include "game/presentation/camera/CameraTopic.h"

namespace game
{
class CameraChase : public CameraTopic
{
    GROUP(CameraChase)

public:
    using CameraTopic::CameraTopic;

    // Once a physics step. After endless seconds everything has settled: the camera is where it
    // would come to rest.
    void Follow(float seconds);

private:
    void SetState(float seconds);
    void Move(float seconds);
    void Roll(float seconds);
    void Look(float seconds);

    float Height = 0;                           // metres above the car's camera target
    float dis = 0;                              // metres, negative
    glm::vec3 DirectNor{0};                     // from the car to what it drives toward
    glm::vec3 m_vAim{0};                        // the same, straight ahead for a slow car
    glm::quat m_qSlerp = engine::NoRotation;    // how the camera stands to the car
    glm::vec3 m_vVehicleUp{0, 1, 0};
    glm::vec3 m_transUpPrev{0, 1, 0};
    glm::vec3 m_vCameraForward{0, 0, 1};
    float m_ZAxisRot = 0;    // degrees that it leans into a drift
};
}    // namespace game
