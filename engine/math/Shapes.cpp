/*
 * Builds planes and tests boxes for containment and contact. Boundaries count as inside, so boxes
 * that share only a face touch. An empty Box has infinite, inverted bounds, which lets Grow work
 * without a special case.
 */
#include "engine/math/Shapes.h"

namespace engine
{
Plane Plane::Through(const glm::vec3& point, const glm::vec3& normal)
{
    const glm::vec3 direction = Normalise(normal);
    return {direction, -glm::dot(direction, point)};
}

Plane Plane::Through(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c)
{
    // Points on one line give a zero normal, and so a plane with offset 0.
    return Through(a, glm::cross(b - a, c - a));
}

void Box::Grow(const glm::vec3& point)
{
    // On an empty box, the first point replaces both infinities and becomes both corners.
    low = glm::min(low, point);
    high = glm::max(high, point);
}

void Box::Grow(const Box& other)
{
    low = glm::min(low, other.low);
    high = glm::max(high, other.high);
}

bool Box::Contains(const glm::vec3& point) const
{
    return point.x >= low.x && point.y >= low.y && point.z >= low.z && point.x <= high.x &&
           point.y <= high.y && point.z <= high.z;
}

bool Box::Touches(const Box& other) const
{
    return low.x <= other.high.x && low.y <= other.high.y && low.z <= other.high.z &&
           high.x >= other.low.x && high.y >= other.low.y && high.z >= other.low.z;
}

Box Box::Transformed(const glm::mat4& matrix) const
{
    // The centre of an empty box would be infinity minus infinity, which is NaN.
    if (IsEmpty())
        return {};
    const glm::vec3 centre(matrix * glm::vec4(Centre(), 1));
    const glm::vec3 half = Size() * 0.5f;
    // Each matrix column is the image of one box axis, and the absolute values add up its reach in
    // either direction. A unit cube turned 45 degrees about y reaches 0.5 * 0.707 * 2 = 0.707
    // along x.
    const glm::vec3 extent = glm::abs(glm::vec3(matrix[0])) * half.x +
                             glm::abs(glm::vec3(matrix[1])) * half.y +
                             glm::abs(glm::vec3(matrix[2])) * half.z;
    return {centre - extent, centre + extent};
}

bool OrientedBox::Contains(const glm::vec3& point) const
{
    // The conjugate undoes a unit rotation, bringing the point into the box's own axes.
    const glm::vec3 local = glm::abs(glm::conjugate(rotation) * (point - centre));
    return local.x <= halfSize.x && local.y <= halfSize.y && local.z <= halfSize.z;
}

// Separating axis test: the boxes are apart if their projections are apart on one of 15 axes, the
// face normals of both and the cross products of their edges.
bool OrientedBox::Touches(const OrientedBox& other) const
{
    const glm::mat3 mine = glm::mat3_cast(rotation);
    const glm::mat3 theirs = glm::mat3_cast(other.rotation);
    const glm::vec3 between = other.centre - centre;

    const auto extent = [](const glm::mat3& axes, const glm::vec3& half, const glm::vec3& axis)
    {
        return std::abs(glm::dot(axes[0], axis)) * half.x +
               std::abs(glm::dot(axes[1], axis)) * half.y +
               std::abs(glm::dot(axes[2], axis)) * half.z;
    };
    const auto apart = [&](const glm::vec3& axis)
    {
        // Axes needn't have unit length, since both sides scale alike. Parallel edges give a cross
        // product near zero, and the margin keeps rounding errors from passing for a gap there.
        return std::abs(glm::dot(between, axis)) >
               extent(mine, halfSize, axis) + extent(theirs, other.halfSize, axis) + 1e-6f;
    };
    for (int i = 0; i < 3; ++i)
    {
        if (apart(mine[i]) || apart(theirs[i]))
            return false;
        for (int k = 0; k < 3; ++k)
            if (apart(glm::cross(mine[i], theirs[k])))
                return false;
    }
    return true;
}
}    // namespace engine
