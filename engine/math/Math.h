// The mathematics of the world: metres, seconds, degrees. x is right, y up, z forward, and a
// positive angle about up turns forward toward right.
#pragma once

#include "engine/math/Glm.h"

#include <cstdint>
#include <limits>

namespace engine
{
inline constexpr glm::vec3 Right{1, 0, 0};
inline constexpr glm::vec3 Up{0, 1, 0};
inline constexpr glm::vec3 Forward{0, 0, 1};
inline constexpr glm::quat NoRotation{1, 0, 0, 0};
inline constexpr float Infinity = std::numeric_limits<float>::infinity();

// Red, green, blue and alpha, 0 to 1.
struct Colour
{
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Colour&) const = default;
    operator glm::vec4() const { return {r, g, b, a}; }
};

// Lower left corner and size.
struct Rect
{
    float x = 0, y = 0, width = 0, height = 0;

    bool operator==(const Rect&) const = default;
};

// The lower bound is applied first, so a range turned round gives its upper bound.
template <class T> constexpr T Clamp(T value, T low, T high)
{
    value = value < low ? low : value;
    return value > high ? high : value;
}

// The share is held between 0 and 1; callers pass more and rely on it.
float Lerp(float from, float to, float share);
glm::vec3 Lerp(const glm::vec3& from, const glm::vec3& to, float share);
Colour Lerp(const Colour& from, const Colour& to, float share);

// Where value stands between from and to, 0 to 1. An empty range counts as passed, or as not, by
// the value's side.
float InverseLerp(float from, float to, float value);

// Between degrees, the short way round.
float LerpAngle(float from, float to, float share);
float DeltaAngle(float from, float to);    // -180 to 180

float MoveTowards(float from, float to, float most);
glm::vec3 MoveTowards(const glm::vec3& from, const glm::vec3& to, float most);

// The zero vector for one that is as good as zero.
glm::vec3 Normalise(const glm::vec3& vector);
float Length(const glm::vec3& vector);
float Distance(const glm::vec3& a, const glm::vec3& b);

// The direction goes along the arc, the length changes evenly.
glm::vec3 Slerp(const glm::vec3& from, const glm::vec3& to, float share);

// 0 to 180 degrees.
float AngleBetween(const glm::vec3& a, const glm::vec3& b);
// -180 to 180, positive when going from a to b turns about the axis.
float SignedAngle(const glm::vec3& a, const glm::vec3& b, const glm::vec3& axis);

glm::vec3 ProjectOnVector(const glm::vec3& vector, const glm::vec3& onto);
glm::vec3 ProjectOnPlane(const glm::vec3& vector, const glm::vec3& planeNormal);

// Forward is met exactly, up as near as possible. No direction gives no rotation.
glm::quat LookRotation(const glm::vec3& forward, const glm::vec3& up = Up);
glm::quat AngleAxis(float degrees, const glm::vec3& axis);
glm::quat FromToRotation(const glm::vec3& from, const glm::vec3& to);

// Pitch (x), yaw (y) and roll (z) in degrees: roll comes first, then pitch, then yaw. Pitch 90
// looks straight down.
glm::quat FromEuler(const glm::vec3& degrees);
glm::vec3 ToEuler(const glm::quat& rotation);    // each 0 to 360

// Both along the shorter arc, the share held between 0 and 1.
glm::quat Slerp(const glm::quat& from, const glm::quat& to, float share);
glm::quat Nlerp(const glm::quat& from, const glm::quat& to, float share);
glm::quat RotateTowards(const glm::quat& from, const glm::quat& to, float mostDegrees);
float AngleBetween(const glm::quat& a, const glm::quat& b);

glm::vec3 RotateAbout(const glm::vec3& point, const glm::vec3& pivot, const glm::vec3& axis,
                      float degrees);

// Cuts toward zero; what doesn't fit gives the nearest that does, no number gives 0.
int32_t ToInt(float value);
}    // namespace engine
