// Tweens that move, turn and scale a scene object. The object is their target.
#pragma once

#include "engine/math/Math.h"
#include "engine/tween/Tween.h"

namespace engine
{
class SceneObject;

Tween MoveTo(SceneObject& object, const glm::vec3& end, float seconds);    // in the world
Tween MoveLocallyTo(SceneObject& object, const glm::vec3& end, float seconds);
Tween ScaleTo(SceneObject& object, const glm::vec3& end, float seconds);

enum class RotationMode
{
    Shortest,       // each angle by at most half a turn
    Full,           // each angle as it is written: 720 is two turns
    AddInWorld,     // turns by the angles, about the axes of the world or the parent
    AddInOwnAxes    // turns by them about its own
};
DESCRIBE_ENUM(RotationMode, Shortest, Full, AddInWorld, AddInOwnAxes)

Tween TurnTo(SceneObject& object, const glm::vec3& degrees, float seconds,
             RotationMode mode = RotationMode::Shortest);
Tween TurnLocallyTo(SceneObject& object, const glm::vec3& degrees, float seconds,
                    RotationMode mode = RotationMode::Shortest);

// --- jolts: they end where they began, and their ease is Linear ---

enum class Jolted    // each in the parent's space
{
    Position,
    Rotation,    // in degrees
    Scale
};

// Strikes out by `punch` and swings back, `vibrato` times a second. With elasticity 0 it swings
// only back to its place, with 1 as far to the other side.
Tween Punch(SceneObject& object, Jolted what, const glm::vec3& punch, float seconds,
            int vibrato = 10, float elasticity = 1);
// Trembles by up to `strength` along each axis, ever less. Each swing goes against the one before,
// give or take `randomness` degrees.
Tween Shake(SceneObject& object, Jolted what, const glm::vec3& strength, float seconds,
            int vibrato = 10, float randomness = 90);

// --- paths ---

struct Path
{
    std::vector<glm::vec3> points;    // local positions; the first is the start
    bool isClosed = false;            // leads from the last point back to the first
    // Gets the number of each point that is reached, in order, from 0 at the start.
    Callback<int> onWaypoint = {};
};

// Along straight lines, at an even speed but for the ease. None for a path without points.
Tween FollowPath(SceneObject& object, Path path, float seconds);
}    // namespace engine
