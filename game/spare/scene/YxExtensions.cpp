/*
 * Changes single axes of a placement's vectors. Each one- or two-axis setter packs its arguments
 * into an Axes value and passes it to one of three helpers, for position, local position or scale.
 * The helper reads the current vector, replaces the given axes and writes the whole vector back.
 */
#include "game/spare/scene/YxExtensions.h"

#include <optional>

namespace game
{
namespace
{
// Axes without a value stay unchanged.
struct Axes
{
    // Optional rather than a plain float, because 0 is a valid coordinate and must differ from
    // "not given".
    std::optional<float> x = {}, y = {}, z = {};

    glm::vec3 AppliedTo(const glm::vec3& vector) const
    {
        // With only x set to 5, the vector (1, 2, 3) becomes (5, 2, 3).
        return {x.value_or(vector.x), y.value_or(vector.y), z.value_or(vector.z)};
    }
};

// Returns the vector it computed, without reading the position again after the write.
glm::vec3 SetPos(engine::Placement& object, const Axes& axes)
{
    const glm::vec3 vector = axes.AppliedTo(object.Position());
    object.SetPosition(vector);
    return vector;
}

// Works like SetPos, but reads and writes LocalPosition, so the axes that stay unchanged are local
// ones too.
glm::vec3 SetLocalPos(engine::Placement& object, const Axes& axes)
{
    const glm::vec3 vector = axes.AppliedTo(object.LocalPosition());
    object.SetLocalPosition(vector);
    return vector;
}

// Reads and writes the local scale. There is no variant for a scale in world space.
glm::vec3 SetScale(engine::Placement& object, const Axes& axes)
{
    const glm::vec3 vector = axes.AppliedTo(object.LocalScale());
    object.SetLocalScale(vector);
    return vector;
}
}    // namespace

glm::vec3 SetPosX(engine::Placement& object, float x)
{
    // The named initialiser fills only x. The other axes stay empty and so keep their current
    // values.
    return SetPos(object, {.x = x});
}
glm::vec3 SetPosY(engine::Placement& object, float y)
{
    return SetPos(object, {.y = y});
}
glm::vec3 SetPosZ(engine::Placement& object, float z)
{
    return SetPos(object, {.z = z});
}
// Both axes go into a single write, so the object never takes a position with only one of them
// changed.
glm::vec3 SetPosXY(engine::Placement& object, float x, float y)
{
    return SetPos(object, {.x = x, .y = y});
}
glm::vec3 SetPosXZ(engine::Placement& object, float x, float z)
{
    return SetPos(object, {.x = x, .z = z});
}
glm::vec3 SetPosYZ(engine::Placement& object, float y, float z)
{
    return SetPos(object, {.y = y, .z = z});
}

glm::vec3 SetLocalPosX(engine::Placement& object, float x)
{
    return SetLocalPos(object, {.x = x});
}
glm::vec3 SetLocalPosY(engine::Placement& object, float y)
{
    return SetLocalPos(object, {.y = y});
}
glm::vec3 SetLocalPosZ(engine::Placement& object, float z)
{
    return SetLocalPos(object, {.z = z});
}
glm::vec3 SetLocalPosXY(engine::Placement& object, float x, float y)
{
    return SetLocalPos(object, {.x = x, .y = y});
}
glm::vec3 SetLocalPosXZ(engine::Placement& object, float x, float z)
{
    return SetLocalPos(object, {.x = x, .z = z});
}
glm::vec3 SetLocalPosYZ(engine::Placement& object, float y, float z)
{
    return SetLocalPos(object, {.y = y, .z = z});
}

glm::vec3 SetScaleX(engine::Placement& object, float x)
{
    return SetScale(object, {.x = x});
}
glm::vec3 SetScaleY(engine::Placement& object, float y)
{
    return SetScale(object, {.y = y});
}
glm::vec3 SetScaleZ(engine::Placement& object, float z)
{
    return SetScale(object, {.z = z});
}
glm::vec3 SetScaleXY(engine::Placement& object, float x, float y)
{
    return SetScale(object, {.x = x, .y = y});
}
glm::vec3 SetScaleXZ(engine::Placement& object, float x, float z)
{
    return SetScale(object, {.x = x, .z = z});
}
glm::vec3 SetScaleYZ(engine::Placement& object, float y, float z)
{
    return SetScale(object, {.y = y, .z = z});
}

// Overwrites all axes of both values, so unlike the setters above it doesn't need to read the old
// ones.
void SetLocalPositionAndRotation(engine::Placement& object, const glm::vec3& position,
                                 const glm::vec3& eulerDegrees)
{
    object.SetLocalPosition(position);
    object.SetLocalEuler(eulerDegrees);
}
}    // namespace game
