/*
 * Moves the camera towards a point that circles the target, and then aims it at the floor below
 * the target. The angle depends only on `rot`, which stands still while there is no target.
 */
#include "game/presentation/showcase/CarCamAround.h"

namespace game
{
DESCRIBE(CarCamAround, target, distance, heightDamping, rot)

void CarCamAround::LateFrame(float seconds)
{
    constexpr float Height = 1.25f;    // metres
    constexpr float StartAngle = -45, DegreesPerSecond = -30;
    if (!target)
        return;
    rot += seconds;
    // Starts at -45 degrees and reaches -135 after 3 seconds, so a full circle takes 12.
    const float wantedRotationAngle = StartAngle + rot * DegreesPerSecond;
    const glm::vec3 middle = target->Position();
    const glm::vec3 now = Object().Position();
    glm::vec3 targetPosition =
        middle - engine::AngleAxis(wantedRotationAngle, engine::Up) * engine::Forward * distance;
    // Height is eased here and again by the Lerp below: a frame of 0.02 s covers 4% and then 20%
    // of that, so 0.8% of the way.
    targetPosition.y = engine::Lerp(now.y, Height, heightDamping * seconds);
    Object().SetPosition(engine::Lerp(now, targetPosition, seconds * 10));
    Object().LookAt({middle.x, 0, middle.z});
}
}    // namespace game
