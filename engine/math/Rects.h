/*
 * Builds and compares rectangles through their corner points, with y pointing up.
 */
#pragma once

#include "engine/math/Math.h"

namespace engine
{
inline glm::vec2 SizeOf(const Rect& rect)
{
    return {rect.width, rect.height};
}

// `fraction` (0, 0) is the lower left corner, (1, 1) the upper right.
inline glm::vec2 PointOf(const Rect& rect, const glm::vec2& fraction)
{
    return glm::vec2(rect.x, rect.y) + SizeOf(rect) * fraction;
}

inline glm::vec2 CentreOf(const Rect& rect)
{
    return PointOf(rect, {0.5f, 0.5f});
}

inline Rect RectBetween(const glm::vec2& low, const glm::vec2& high)
{
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

inline Rect RectAround(const glm::vec2& centre, const glm::vec2& size)
{
    return {centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y};
}

inline bool Contains(const Rect& rect, const glm::vec2& point)
{
    // All four edges count as inside, so a point on a border shared by two rectangles is in both.
    return point.x >= rect.x && point.x <= rect.x + rect.width && point.y >= rect.y &&
           point.y <= rect.y + rect.height;
}

inline bool Overlap(const Rect& a, const Rect& b)
{
    // Unlike in Contains, the comparisons are strict: rectangles that only share an edge don't
    // overlap.
    return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height &&
           b.y < a.y + a.height;
}

// Empty if the rectangles don't overlap.
inline Rect Intersection(const Rect& a, const Rect& b)
{
    const glm::vec2 low = glm::max(PointOf(a, {0, 0}), PointOf(b, {0, 0}));
    // The outer max prevents a negative size. For x ranges 0..2 and 5..8, low is 5 and the smaller
    // upper end 2 is raised to 5, so the width is 0.
    return RectBetween(low, glm::max(low, glm::min(PointOf(a, {1, 1}), PointOf(b, {1, 1}))));
}
}    // namespace engine
