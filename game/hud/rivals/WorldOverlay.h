// A UI element positioned over something in the world. Its LateFrame runs after the camera has
// moved.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
class Camera;
}

namespace game
{
class WorldOverlay : public engine::Component
{
    COMPONENT(WorldOverlay, engine::Component)

protected:
    WorldOverlay() { SetHookOrder(1000); }

    // The interpolated position at which an object is drawn.
    static glm::vec3 DrawnPosition(const engine::SceneObject& object);

    // x and y in UI units from the centre of the screen; z in metres, negative behind the camera.
    glm::vec3 ScreenPositionOf(const engine::Camera& camera, const glm::vec3& point) const;
    glm::vec2 HalfScreenSize() const;
};
}    // namespace game
