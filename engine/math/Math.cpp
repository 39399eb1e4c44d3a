/*
 * Implements interpolation, angle, vector and rotation helpers on top of GLM. Fractions pass
 * through ClampFraction and angles through WrapDegrees, so the public functions share the same
 * limits. Normalise returns an exact zero vector for very short input, and the rotation functions
 * compare against that to detect a missing direction before they build a quaternion.
 */
#include "engine/math/Math.h"

#include <cmath>

namespace engine
{
namespace
{
constexpr float NearZero = 1e-5f;

float ClampFraction(float fraction)
{
    return fraction > 0 ? std::min(fraction, 1.0f) : 0.0f;    // NaN counts as 0
}

float WrapDegrees(float degrees)
{
    // fmod keeps the sign of its first argument, so -30 stays -30 here and becomes 330 below.
    const float wrapped = std::fmod(degrees, 360.0f);
    return wrapped < 0 ? wrapped + 360.0f : wrapped;
}

glm::vec3 AnyPerpendicular(const glm::vec3& direction)
{
    // The cross product with a parallel vector is zero, so a direction close to vertical is
    // crossed with Right instead of Up. The 0.9 limit assumes a unit vector.
    return Normalise(glm::cross(direction, std::abs(direction.y) < 0.9f ? Up : Right));
}
}    // namespace

float Lerp(float from, float to, float fraction)
{
    return from + (to - from) * ClampFraction(fraction);
}

glm::vec3 Lerp(const glm::vec3& from, const glm::vec3& to, float fraction)
{
    return from + (to - from) * ClampFraction(fraction);
}

Colour Lerp(const Colour& from, const Colour& to, float fraction)
{
    return {Lerp(from.r, to.r, fraction), Lerp(from.g, to.g, fraction),
            Lerp(from.b, to.b, fraction), Lerp(from.a, to.a, fraction)};
}

float InverseLerp(float from, float to, float value)
{
    if (from == to)
        return value > to ? 1.0f : 0.0f;
    // Also works for a descending range: from 10 to 0, the value 2.5 gives -7.5 / -10 = 0.75.
    return ClampFraction((value - from) / (to - from));
}

float DeltaAngle(float from, float to)
{
    // From 350 to 10 the difference -340 wraps to 20. From 10 to 350 it is 340, which becomes -20
    // below.
    const float angle = WrapDegrees(to - from);
    return angle > 180 ? angle - 360 : angle;
}

float LerpAngle(float from, float to, float fraction)
{
    // The result isn't wrapped: going from 350 to 10 ends at 370.
    return from + DeltaAngle(from, to) * ClampFraction(fraction);
}

float MoveTowards(float from, float to, float maxChange)
{
    return std::abs(to - from) <= maxChange ? to : from + std::copysign(maxChange, to - from);
}

glm::vec3 MoveTowards(const glm::vec3& from, const glm::vec3& to, float maxChange)
{
    const float distance = Distance(from, to);
    return distance <= maxChange || distance == 0 ? to
                                                  : from + (to - from) * (maxChange / distance);
}

glm::vec3 Normalise(const glm::vec3& vector)
{
    const float length = Length(vector);
    return length > NearZero ? vector / length : glm::vec3(0);
}

float Length(const glm::vec3& vector)
{
    return std::sqrt(glm::dot(vector, vector));
}

float Distance(const glm::vec3& a, const glm::vec3& b)
{
    return Length(a - b);
}

glm::vec3 Slerp(const glm::vec3& from, const glm::vec3& to, float fraction)
{
    const float fromLength = Length(from);
    const float toLength = Length(to);
    // A vector this short has no usable direction to turn, so the components are blended instead.
    if (fromLength < NearZero || toLength < NearZero)
        return Lerp(from, to, fraction);
    const glm::vec3 start = from / fromLength;
    const glm::vec3 end = to / toLength;
    const float angle = AngleBetween(start, end) * ClampFraction(fraction);
    // The cross product vanishes for parallel vectors. If they are opposite, any perpendicular
    // axis gives a valid half turn; if they are the same, the angle is about 0 and the axis hardly
    // matters.
    glm::vec3 axis = Normalise(glm::cross(start, end));
    if (axis == glm::vec3(0))
        axis = AnyPerpendicular(start);
    return AngleAxis(angle, axis) * start * Lerp(fromLength, toLength, fraction);
}

float AngleBetween(const glm::vec3& a, const glm::vec3& b)
{
    // atan2 stays accurate for nearly parallel vectors, unlike acos.
    return glm::degrees(std::atan2(Length(glm::cross(a, b)), glm::dot(a, b)));
}

float SignedAngle(const glm::vec3& a, const glm::vec3& b, const glm::vec3& axis)
{
    // The axis decides only the sign. The size is the full angle between the vectors, not the
    // angle as seen along the axis.
    const float angle = AngleBetween(a, b);
    return glm::dot(axis, glm::cross(a, b)) < 0 ? -angle : angle;
}

glm::vec3 ProjectOnVector(const glm::vec3& vector, const glm::vec3& onto)
{
    const float square = glm::dot(onto, onto);
    // Dividing by the squared length means `onto` needn't be a unit vector: (3, 4, 0) onto (2, 0,
    // 0) is 2 * 6 / 4 = 3 along x.
    return square > 0 ? onto * (glm::dot(vector, onto) / square) : glm::vec3(0);
}

glm::vec3 ProjectOnPlane(const glm::vec3& vector, const glm::vec3& planeNormal)
{
    return vector - ProjectOnVector(vector, planeNormal);
}

glm::quat LookRotation(const glm::vec3& forward, const glm::vec3& up)
{
    const glm::vec3 ahead = Normalise(forward);
    if (ahead == glm::vec3(0))
        return NoRotation;
    // The order of the factors matters: up x forward is right in these axes, and swapping them
    // would mirror the matrix below.
    glm::vec3 right = Normalise(glm::cross(up, ahead));
    if (right == glm::vec3(0))
        right = AnyPerpendicular(ahead);
    return glm::normalize(glm::quat_cast(glm::mat3(right, glm::cross(ahead, right), ahead)));
}

glm::quat AngleAxis(float degrees, const glm::vec3& axis)
{
    const glm::vec3 direction = Normalise(axis);
    return direction == glm::vec3(0) ? NoRotation
                                     : glm::angleAxis(glm::radians(degrees), direction);
}

glm::quat FromToRotation(const glm::vec3& from, const glm::vec3& to)
{
    const glm::vec3 start = Normalise(from);
    const glm::vec3 end = Normalise(to);
    if (start == glm::vec3(0) || end == glm::vec3(0))
        return NoRotation;
    const float cosine = glm::dot(start, end);
    // For opposite vectors, both 1 + cosine and the cross product approach zero, leaving nothing
    // to normalise.
    if (cosine < -0.99999f)
        return AngleAxis(180, AnyPerpendicular(start));
    const glm::vec3 axis = glm::cross(start, end);
    // Adding 1 to the cosine halves the angle, as a quaternion needs. At 90 degrees, w is 1 and
    // the axis has length 1, so w normalises to 0.707, the cosine of 45.
    return glm::normalize(glm::quat(1 + cosine, axis.x, axis.y, axis.z));
}

glm::quat FromEuler(const glm::vec3& degrees)
{
    return AngleAxis(degrees.y, Up) * AngleAxis(degrees.x, Right) * AngleAxis(degrees.z, Forward);
}

glm::vec3 ToEuler(const glm::quat& rotation)
{
    const glm::mat3 axes = glm::mat3_cast(rotation);
    // axes[2] is where forward ends up. Its y is negated because a positive pitch looks down;
    // looking up by 30 degrees is returned as 330.
    const float pitch = std::atan2(-axes[2].y, std::hypot(axes[2].x, axes[2].z));
    float yaw = 0;
    float roll = 0;
    // If the object looks straight up or down, yaw and roll turn it about the same axis.
    if (std::abs(axes[2].y) > 0.99999f)
    {
        // Roll stays 0 and yaw takes the whole turn, read from the right axis because forward has
        // almost no horizontal part here.
        yaw = std::atan2(-axes[0].z, axes[0].x);
    }
    else
    {
        yaw = std::atan2(axes[2].x, axes[2].z);
        roll = std::atan2(axes[0].y, axes[1].y);
    }
    return {WrapDegrees(glm::degrees(pitch)), WrapDegrees(glm::degrees(yaw)),
            WrapDegrees(glm::degrees(roll))};
}

glm::quat Slerp(const glm::quat& from, const glm::quat& to, float fraction)
{
    return glm::normalize(glm::slerp(from, to, ClampFraction(fraction)));
}

glm::quat Nlerp(const glm::quat& from, const glm::quat& to, float fraction)
{
    // A quaternion and its negative are the same rotation; choosing the one nearer to `from` gives
    // the shorter arc.
    const glm::quat near = glm::dot(from, to) < 0 ? -to : to;
    return glm::normalize(from + (near + -from) * ClampFraction(fraction));
}

float AngleBetween(const glm::quat& a, const glm::quat& b)
{
    const glm::quat rotation = glm::conjugate(a) * b;
    const float sine = Length({rotation.x, rotation.y, rotation.z});
    // The absolute value treats a quaternion and its negative alike, which keeps the angle within
    // 0 to 180.
    return glm::degrees(2 * std::atan2(sine, std::abs(rotation.w)));
}

glm::quat RotateTowards(const glm::quat& from, const glm::quat& to, float maxDegrees)
{
    const float angle = AngleBetween(from, to);
    // Equal rotations take the first branch if maxDegrees is 0 or more, so the division never sees
    // a zero angle there.
    return angle <= maxDegrees ? to : Slerp(from, to, maxDegrees / angle);
}

glm::vec3 RotateAbout(const glm::vec3& point, const glm::vec3& pivot, const glm::vec3& axis,
                      float degrees)
{
    return pivot + AngleAxis(degrees, axis) * (point - pivot);
}

int32_t ToInt(float value)
{
    if (std::isnan(value))
        return 0;
    // Converting an out-of-range float to an integer is undefined in C++. The limit is 2^31
    // because a float can't hold 2^31 - 1; the next float below is 2147483520, which fits.
    if (value >= 2147483648.0f)
        return std::numeric_limits<int32_t>::max();
    if (value <= -2147483648.0f)
        return std::numeric_limits<int32_t>::min();
    return static_cast<int32_t>(value);
}
}    // namespace engine
