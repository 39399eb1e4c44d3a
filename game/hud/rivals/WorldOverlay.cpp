/*
 * Projects points of the world into UI units for the elements that derive from this class.
 */
#include "game/hud/rivals/WorldOverlay.h"

#include "engine/render/Camera.h"
#include "engine/widget/InterfaceRoot.h"

namespace game
{
DESCRIBE(WorldOverlay)

glm::vec3 WorldOverlay::DrawnPosition(const engine::SceneObject& object)
{
    return object.InterpolatedMatrix()[3];
}

glm::vec3 WorldOverlay::ScreenPositionOf(const engine::Camera& camera, const glm::vec3& point) const
{
    const engine::View view = camera.DrawnView();
    const glm::vec4 clip = view.WorldToClip() * glm::vec4(point, 1);
    // Dividing by w gives -1 to 1 across the screen, so 0.5 with a half width of 640 becomes x =
    // 320. A w of 0 yields the centre instead of a division by zero.
    return {clip.w != 0 ? glm::vec2(clip) / clip.w * HalfScreenSize() : glm::vec2(0),
            view.DepthOf(point)};
}

glm::vec2 WorldOverlay::HalfScreenSize() const
{
    return engine::InterfaceRoot::ScreenSizeFor(Object()) / 2.0f;
}
}    // namespace game
