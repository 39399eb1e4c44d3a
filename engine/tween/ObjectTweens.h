// Tweens that move, rotate and scale a scene object, which is their target.
#pragma once

#include "engine/math/Math.h"
#include "engine/tween/Tween.h"

namespace engine
{
class SceneObject;

Tween MoveTo(SceneObject& object, const glm::vec3& end, float seconds);    // in world space
Tween MoveLocallyTo(SceneObject& object, const glm::vec3& end, float seconds);
Tween ScaleTo(SceneObject& object, const glm::vec3& end, float seconds);

enum class RotationMode
{
    Shortest,       // each angle changes by at most half a turn
    Full,           // each angle as given: 720 is two turns
    AddInWorld,     // adds a rotation about the world's axes (TurnLocallyTo: the parent's axes)
    AddInOwnAxes    // adds a rotation about the object's own axes
};
DESCRIBE_ENUM(RotationMode, Shortest, Full, AddInWorld, AddInOwnAxes)

Tween TurnTo(SceneObject& object, const glm::vec3& degrees, float seconds,
             RotationMode mode = RotationMode::Shortest);
Tween TurnLocallyTo(SceneObject& object, const glm::vec3& degrees, float seconds,
                    RotationMode mode = RotationMode::Shortest);

// --- jolts: they end where they began, and their ease is Linear ---

enum class JoltTarget    // what a jolt changes, relative to the object's parent
{
    Position,
    Rotation,    // in degrees
    Scale
};

// Jolts the object by `punch` and lets it swing back, with `vibrato` swings a second and decreasing
// strength. With an elasticity of 0, it only returns to its place; with 1, it swings equally far to
// the other side.
Tween Punch(SceneObject& object, JoltTarget target, const glm::vec3& punch, float seconds,
            int vibrato = 10, float elasticity = 1);
// Shakes the object by up to `strength` along each axis, with decreasing strength. Each swing goes
// in the opposite direction to the last one, varied by up to `randomness` degrees.
Tween Shake(SceneObject& object, JoltTarget target, const glm::vec3& strength, float seconds,
            int vibrato = 10, float randomness = 90);

// --- paths ---

struct Path
{
    std::vector<glm::vec3> points;    // local positions; the first is the start
    bool isClosed = false;            // returns from the last point to the first
    // Called with the index of each point when it is reached.
    Callback<int> onWaypoint = {};
};

// Follows straight lines from point to point; the ease applies to the path as a whole. Null if the
// path has no points.
Tween FollowPath(SceneObject& object, Path path, float seconds);
}    // namespace engine
