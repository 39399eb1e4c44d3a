// What the race camera does is cut by topic, as the car is: see VehicleTopic.h.
#pragma once

#include "engine/math/Math.h"
#include "engine/object/Component.h"

namespace game
{
class YxVehicleCamera;

struct CameraPose
{
    glm::vec3 position;
    glm::quat rotation;
};

class CameraTopic
{
public:
    explicit CameraTopic(YxVehicleCamera& camera) : m_Camera(camera) {}
    CameraTopic(const CameraTopic&) = delete;
    CameraTopic& operator=(const CameraTopic&) = delete;

protected:
    YxVehicleCamera& m_Camera;
};

// What shakes the picture changes nothing in the game: it takes no part in the game's random draws.
glm::vec3 RandomShift(const glm::vec3& least, const glm::vec3& most);
}    // namespace game
