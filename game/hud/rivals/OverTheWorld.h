// An element that stands on the screen where something of the race is seen. Its late hook runs when
// the camera has moved.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
class Camera;
}

namespace game
{
class OverTheWorld : public engine::Component
{
    COMPONENT(OverTheWorld, engine::Component)

protected:
    OverTheWorld() { SetHookOrder(1000); }

    // Where an object is drawn, which may lie between two physics steps.
    static glm::vec3 DrawnPosition(const engine::SceneObject& object);

    // x and y in units from the middle of the screen; z in metres, negative behind the camera.
    glm::vec3 OnScreen(const engine::Camera& camera, const glm::vec3& point) const;
    glm::vec2 HalfScreen() const;
};
}    // namespace game
