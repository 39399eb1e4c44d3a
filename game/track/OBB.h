// An oriented bounding box, of a car or of a short piece of road.
#pragma once

#include "engine/math/Math.h"
#include "engine/object/Placement.h"
#include "engine/reflect/Describe.h"

#include <array>

namespace game
{
struct OBB
{
    RECORD(OBB)

    enum class obb_axis
    {
        x,
        y,
        z
    };

    OBB() = default;
    OBB(const engine::Placement& placement, const glm::vec3& sizeValue);
    OBB(const glm::vec3& position, const glm::quat& rotation, const glm::vec3& sizeValue);

    // Doubles the size of both boxes before the test, so that a car is found on a part of the road
    // shortly before it gets there.
    static bool OBBIntersection2(const OBB& a, const OBB& b);

    // Faster than OBBIntersection2, but only accurate for boxes that are nearly aligned with the
    // world axes.
    static bool OBBIntersection(const OBB& a, const OBB& b);
    static bool OBBIntersectionAxis(const OBB& a, const OBB& b, obb_axis axis);

    // Offsets from the centre to the corners: first the upper four (left front, left back, right
    // back, right front), then the lower four in the same order.
    static std::array<glm::vec3, 8> EvaluateBoundsOBB(const glm::vec3& right, const glm::vec3& up,
                                                      const glm::vec3& forward,
                                                      const glm::vec3& sizeValue);

    glm::vec3 pos{0};
    glm::quat rot = engine::NoRotation;
    glm::vec3 size{0};    // full lengths along right, up and forward
    std::array<glm::vec3, 8> bounds{};
    float len = 0;    // length of the box's diagonal
};
}    // namespace game
