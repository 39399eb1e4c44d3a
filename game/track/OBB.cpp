/*
 * Describes a turned box by its centre, rotation and size, and tests two such boxes for overlap.
 * The constructors derive the corner offsets and the diagonal, which OBBIntersection reads, while
 * OBBIntersection2 works from the other three values alone. Both tests stop at the first
 * comparison that fails.
 */
#include "game/track/OBB.h"

#include <cmath>

namespace game
{
DESCRIBE(OBB, pos, rot, size, bounds, len)

OBB::OBB(const engine::Placement& placement, const glm::vec3& sizeValue)
    : OBB(placement.Position(), placement.Rotation(), sizeValue)
{
}

// The corner offsets and the diagonal are computed only here. Changing rot or size later leaves
// them as they were, while pos may change freely because bounds holds offsets.
OBB::OBB(const glm::vec3& position, const glm::quat& rotation, const glm::vec3& sizeValue)
    : pos(position),
      rot(rotation),
      size(sizeValue),
      bounds(EvaluateBoundsOBB(rotation * engine::Right, rotation * engine::Up,
                               rotation * engine::Forward, sizeValue)),
      len(glm::length(sizeValue))
{
}

std::array<glm::vec3, 8> OBB::EvaluateBoundsOBB(const glm::vec3& right, const glm::vec3& up,
                                                const glm::vec3& forward,
                                                const glm::vec3& sizeValue)
{
    const glm::vec3 r = right * (sizeValue.x / 2);
    const glm::vec3 u = up * (sizeValue.y / 2);
    const glm::vec3 f = forward * (sizeValue.z / 2);
    // OBBIntersectionAxis relies on this order through its table of indices. With the plain x, y
    // and z axes and a size of 2, 4, 6, the first corner is -1, 2, 3.
    return {-r + u + f, -r + u - f, r + u - f, r + u + f,
            -r - u + f, -r - u - f, r - u - f, r - u + f};
}

bool OBB::OBBIntersection2(const OBB& a, const OBB& b)
{
    const glm::mat3 rotationA = glm::mat3_cast(a.rot);
    const glm::mat3 rotationB = glm::mat3_cast(b.rot);
    const glm::vec3 apart = rotationA * (b.pos - a.pos);
    const glm::mat3 between = rotationB * glm::transpose(rotationA);
    float c[3][3];
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            c[row][column] = between[column][row];

    // Sizes enter whole, not halved. For unturned boxes 2 wide whose centres are 3.5 apart along
    // x, reach is 4, so this test passes although 1.5 lies between them.
    for (int i = 0; i < 3; ++i)
    {
        const float reach = a.size[i] + b.size[0] * std::abs(c[i][0]) +
                            b.size[1] * std::abs(c[i][1]) + b.size[2] * std::abs(c[i][2]);
        if (reach < std::abs(apart[i]))
            return false;
    }
    for (int j = 0; j < 3; ++j)
    {
        const float distance =
            std::abs(apart[0] * c[0][j] + apart[1] * c[1][j] + apart[2] * c[2][j]);
        const float reach = a.size[0] * std::abs(c[0][j]) + a.size[1] * std::abs(c[1][j]) +
                            a.size[2] * std::abs(c[2][j]) + b.size[j];
        if (distance > reach)
            return false;
    }
    // For unturned boxes, the tests with i = j give 0 for both values. The strict comparison lets
    // them pass.
    for (int i = 0; i < 3; ++i)
        for (int j = 0; j < 3; ++j)
        {
            const int i1 = (i + 1) % 3, i2 = (i + 2) % 3;
            const int j1 = (j + 1) % 3, j2 = (j + 2) % 3;
            const float distance = std::abs(apart[i2] * c[i1][j] - apart[i1] * c[i2][j]);
            const float reach = a.size[i1] * std::abs(c[i2][j]) + a.size[i2] * std::abs(c[i1][j]) +
                                b.size[j1] * std::abs(c[i][j2]) + b.size[j2] * std::abs(c[i][j1]);
            if (distance > reach)
                return false;
        }
    return true;
}

bool OBB::OBBIntersection(const OBB& a, const OBB& b)
{
    // Half the diagonal is the radius of a sphere around the box, so this cheap test rules out
    // distant boxes first: boxes of 2, 3, 6 have a diagonal of 7 and can't meet with centres 8
    // apart.
    return glm::distance(a.pos, b.pos) <= a.len / 2 + b.len / 2 &&
           OBBIntersectionAxis(a, b, obb_axis::x) && OBBIntersectionAxis(a, b, obb_axis::y) &&
           OBBIntersectionAxis(a, b, obb_axis::z);
}

bool OBB::OBBIntersectionAxis(const OBB& a, const OBB& b, obb_axis axis)
{
    // Indices into `bounds`: the corners of the right, left, top, bottom, front and back sides.
    static constexpr int sides[6][4] = {{2, 3, 6, 7}, {0, 1, 4, 5}, {0, 1, 2, 3},
                                        {4, 5, 6, 7}, {0, 3, 4, 7}, {1, 2, 5, 6}};
    const int k = static_cast<int>(axis);
    // With equal positions, b is the upper box.
    const OBB& upper = a.pos[k] > b.pos[k] ? a : b;
    const OBB& lower = a.pos[k] > b.pos[k] ? b : a;
    float top = -engine::Infinity;
    float bottom = engine::Infinity;
    for (int corner = 0; corner < 4; ++corner)
    {
        // Row 2k holds the side that faces up the axis, row 2k + 1 the opposite one, both by the
        // box's own directions.
        top = std::max(top, lower.bounds[sides[2 * k][corner]][k]);
        bottom = std::min(bottom, upper.bounds[sides[2 * k + 1][corner]][k]);
    }
    // Boxes 2 high at y 0 and 1.5 overlap, as 0 + 1 > 1.5 - 1. Boxes that only touch don't count.
    return lower.pos[k] + top > upper.pos[k] + bottom;
}
}    // namespace game
