// After the goal, once the car has slowed down, the camera circles round it.
#pragma once

#include "game/presentation/camera/CameraTopic.h"

namespace game
{
class FinishCamera : public CameraTopic
{
    GROUP(FinishCamera)

public:
    using CameraTopic::CameraTopic;

    void EnableFinishCamera(bool enable) { m_EnableFinishCamera = enable; }
    bool IsItsTurn() const;
    void Circle(float seconds);    // in place of the chase

private:
    glm::vec3 AboveRoad(glm::vec3 wanted);
    glm::vec3 BeforeFence(const glm::vec3& wanted) const;

    bool m_EnableFinishCamera = false;
    float m_fFinishDistance = 0;          // metres above the road, as it was first measured
    bool m_UseRayCastCollision = true;    // stays on the car's side of fences
    float m_RayCastSubtractionDistance = 0.2f;
};
}    // namespace game
