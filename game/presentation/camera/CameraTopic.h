// Base of the race camera's parts. The camera is split by topic, like the car: see VehicleTopic.h.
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

// Returns a random offset between `min` and `max`. Doesn't use the game's random generator,
// because camera shakes mustn't change the race.
glm::vec3 RandomShift(const glm::vec3& min, const glm::vec3& max);
}    // namespace game
