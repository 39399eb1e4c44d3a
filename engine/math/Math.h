// Maths helpers, in metres, seconds and degrees. x is right, y up, z forward. A positive angle
// about the up axis turns forward towards right.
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

// Red, green, blue and alpha, each 0 to 1.
struct Colour
{
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Colour&) const = default;
    operator glm::vec4() const { return {r, g, b, a}; }
};

// x and y are the lower left corner.
struct Rect
{
    float x = 0, y = 0, width = 0, height = 0;

    bool operator==(const Rect&) const = default;
};

// Applies the lower bound first: if low > high, the result is high.
template <class T> constexpr T Clamp(T value, T low, T high)
{
    value = value < low ? low : value;
    return value > high ? high : value;
}

// `fraction` is clamped to 0..1, and callers rely on that.
float Lerp(float from, float to, float fraction);
glm::vec3 Lerp(const glm::vec3& from, const glm::vec3& to, float fraction);
Colour Lerp(const Colour& from, const Colour& to, float fraction);

// The position of `value` between from and to, clamped to 0..1. If from and to are equal, 1 for
// larger values, otherwise 0.
float InverseLerp(float from, float to, float value);

// Interpolates between two angles, the short way round.
float LerpAngle(float from, float to, float fraction);
float DeltaAngle(float from, float to);    // -180 to 180

float MoveTowards(float from, float to, float maxChange);
glm::vec3 MoveTowards(const glm::vec3& from, const glm::vec3& to, float maxChange);

glm::vec3 Normalise(const glm::vec3& vector);    // zero if the vector is nearly zero
float Length(const glm::vec3& vector);
float Distance(const glm::vec3& a, const glm::vec3& b);

// Interpolates the direction along the arc, and the length linearly.
glm::vec3 Slerp(const glm::vec3& from, const glm::vec3& to, float fraction);

// 0 to 180 degrees.
float AngleBetween(const glm::vec3& a, const glm::vec3& b);
// -180 to 180. Positive if the turn from a to b is positive about the axis.
float SignedAngle(const glm::vec3& a, const glm::vec3& b, const glm::vec3& axis);

glm::vec3 ProjectOnVector(const glm::vec3& vector, const glm::vec3& onto);
glm::vec3 ProjectOnPlane(const glm::vec3& vector, const glm::vec3& planeNormal);

// Looks exactly along `forward`, with `up` as close as possible. A zero direction gives no
// rotation.
glm::quat LookRotation(const glm::vec3& forward, const glm::vec3& up = Up);
glm::quat AngleAxis(float degrees, const glm::vec3& axis);
glm::quat FromToRotation(const glm::vec3& from, const glm::vec3& to);

// Pitch (x), yaw (y) and roll (z) in degrees, applied in the order roll, pitch, yaw. Pitch 90 looks
// straight down.
glm::quat FromEuler(const glm::vec3& degrees);
glm::vec3 ToEuler(const glm::quat& rotation);    // each 0 to 360

// Slerp and Nlerp take the shorter arc and clamp `fraction` to 0..1.
glm::quat Slerp(const glm::quat& from, const glm::quat& to, float fraction);
glm::quat Nlerp(const glm::quat& from, const glm::quat& to, float fraction);
glm::quat RotateTowards(const glm::quat& from, const glm::quat& to, float maxDegrees);
float AngleBetween(const glm::quat& a, const glm::quat& b);

glm::vec3 RotateAbout(const glm::vec3& point, const glm::vec3& pivot, const glm::vec3& axis,
                      float degrees);

// Truncates. Out-of-range values are clamped, NaN gives 0.
int32_t ToInt(float value);
}    // namespace engine
