#pragma once

#include "engine/math/Math.h"

namespace engine
{
// All points p with dot(normal, p) + offset = 0.
struct Plane
{
    glm::vec3 normal{0, 1, 0};
    float offset = 0;

    static Plane Through(const glm::vec3& point, const glm::vec3& normal);
    // The normal points along (b - a) x (c - a).
    static Plane Through(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c);

    float DistanceTo(const glm::vec3& point) const { return glm::dot(normal, point) + offset; }
    bool IsInFront(const glm::vec3& point) const { return DistanceTo(point) > 0; }
};

// An axis-aligned box. It starts empty and grows.
struct Box
{
    glm::vec3 low{Infinity};
    glm::vec3 high{-Infinity};

    bool IsEmpty() const { return low.x > high.x; }
    void Grow(const glm::vec3& point);
    void Grow(const Box& other);
    bool Contains(const glm::vec3& point) const;
    bool Touches(const Box& other) const;
    glm::vec3 Centre() const { return (low + high) * 0.5f; }
    glm::vec3 Size() const { return IsEmpty() ? glm::vec3(0) : high - low; }
    Box Transformed(const glm::mat4& matrix) const;    // the bounds of the transformed box
};

struct OrientedBox
{
    glm::vec3 centre{0};
    glm::vec3 halfSize{0};
    glm::quat rotation = NoRotation;

    bool Contains(const glm::vec3& point) const;
    bool Touches(const OrientedBox& other) const;
};
}    // namespace engine
