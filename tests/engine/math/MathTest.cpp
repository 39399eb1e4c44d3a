/*
 * Pins down the conventions of the maths code: handedness, the order of rotations, and what empty,
 * zero or infinite input gives. Rotations are mostly checked by the direction they turn a vector
 * to, since a quaternion and its negative are the same rotation.
 */
#include "engine/math/Curve.h"
#include "engine/math/Random.h"
#include "engine/math/Shapes.h"

#include <gtest/gtest.h>

using namespace engine;

namespace
{
void ExpectNear(const glm::vec3& found, const glm::vec3& expected)
{
    EXPECT_LT(Distance(found, expected), 1e-4f)
        << found.x << ' ' << found.y << ' ' << found.z << " is not " << expected.x << ' '
        << expected.y << ' ' << expected.z;
}
}    // namespace

TEST(Math, TheWorldIsLeftHanded)
{
    ExpectNear(AngleAxis(90, Up) * Forward, Right);
    ExpectNear(FromEuler({90, 0, 0}) * Forward, -Up);    // pitch 90 looks down
    ExpectNear(FromEuler({0, 90, 0}) * Forward, Right);
    // The pitch is applied first and the yaw after it.
    ExpectNear(FromEuler({10, 90, 0}) * Forward,
               AngleAxis(90, Up) * (AngleAxis(10, Right) * Forward));
    ExpectNear(LookRotation(Right) * Forward, Right);
    // The up direction isn't perpendicular to the view, so just its perpendicular part counts.
    ExpectNear(LookRotation(Right, {1, 1, 0}) * Up, Up);
    ExpectNear(Plane::Through({0, 0, 0}, {0, 0, 1}, {1, 0, 0}).normal, Up);
    // At pitch 90 yaw and roll turn around the same axis, so many angles fit. The expected answer
    // has roll 0.
    for (const glm::vec3 degrees : {glm::vec3(10, 200, 300), glm::vec3(90, 30, 0)})
        ExpectNear(ToEuler(FromEuler(degrees)), degrees);
}

TEST(Math, ZeroAndInfiniteInputsGiveFiniteResults)
{
    ExpectNear(Normalise({1e-9f, 0, 0}), {0, 0, 0});
    ExpectNear(LookRotation({0, 0, 0}) * Forward, Forward);
    ExpectNear(AngleAxis(90, {0, 0, 0}) * Forward, Forward);
    ExpectNear(LookRotation(Up) * Forward, Up);
    // The range is empty, and dividing by its length would fail. Its start gives 0, and a value
    // above it gives 1.
    EXPECT_EQ(InverseLerp(2, 2, 2), 0);
    EXPECT_EQ(InverseLerp(2, 2, 3), 1);
    EXPECT_EQ(ProjectOnVector(Up, {0, 0, 0}), glm::vec3(0));
    EXPECT_EQ(ToInt(Infinity), std::numeric_limits<int32_t>::max());
    EXPECT_EQ(ToInt(-1.9f), -1);
    EXPECT_EQ(ToInt(std::nanf("")), 0);
    // When the limits are swapped, the upper one wins.
    EXPECT_EQ(Clamp(5, 8, 3), 3);
}

TEST(Math, InterpolationIsClampedAndRotatesTheShortWay)
{
    EXPECT_EQ(Lerp(2, 4, 1.5f), 4);
    EXPECT_EQ(Lerp(2, 4, -1.0f), 2);
    // The short way from 350 to 10 is 20 degrees forwards. The result isn't wrapped back to 0.
    EXPECT_EQ(LerpAngle(350, 10, 0.5f), 360);
    // Direction and length are blended separately: halfway between the lengths 1 and 3 is 2, at 45
    // degrees.
    ExpectNear(Slerp(Forward, Right * 3.0f, 0.5f),
               glm::vec3(std::sqrt(0.5f), 0, std::sqrt(0.5f)) * 2.0f);
    ExpectNear(Slerp(Forward, -Forward, 1), -Forward);
    const glm::quat turned = AngleAxis(350, Up);
    ExpectNear(Slerp(NoRotation, turned, 0.5f) * Forward, AngleAxis(-5, Up) * Forward);
    // The negated quaternion is the same rotation, so the path must still be the short one, half
    // of -10 degrees.
    ExpectNear(Nlerp(NoRotation, -turned, 0.5f) * Forward, AngleAxis(-5, Up) * Forward);
    EXPECT_NEAR(AngleBetween(NoRotation, turned), 10, 1e-3f);
}

TEST(Math, OrientedBoxesTouchUnlessAnAxisSeparatesThem)
{
    const OrientedBox flat{{0, 0, 0}, {2, 0.5f, 2}, NoRotation};
    const auto turned = [](float x) {
        return OrientedBox{{x, 0, 0}, {1, 1, 1}, AngleAxis(45, Up)};
    };
    // Sizes are measured from the centre. The turned box reaches its corner at √2, about 1.41, and
    // the flat one reaches 2, so they touch up to a distance of about 3.41.
    EXPECT_TRUE(flat.Touches(turned(3.4f)));
    EXPECT_FALSE(flat.Touches(turned(3.5f)));
    EXPECT_TRUE(turned(0).Contains({1.4f, 0, 0}));
    EXPECT_FALSE(turned(0).Contains({1.1f, 0, 1.1f}));
    Box box;
    EXPECT_TRUE(box.IsEmpty());
    box.Grow({1, 2, 3});
    // An empty box takes the first point as it is. If it started at the origin, the depth here
    // would be 3 and not 0.
    box.Grow({-1, 0, 3});
    EXPECT_EQ(box.Size(), glm::vec3(2, 2, 0));
}

TEST(Random, RangeIsInclusiveAndSeedsAreReproducible)
{
    Random a(7);
    Random b(7);
    bool low = false;
    bool high = false;
    for (int i = 0; i < 200; ++i)
    {
        const int drawn = a.Range(-2, 3);
        ASSERT_EQ(drawn, b.Range(-2, 3));
        ASSERT_TRUE(drawn >= -2 && drawn <= 3);
        low = low || drawn == -2;
        high = high || drawn == 3;
    }
    EXPECT_TRUE(low && high);
    // This range has 2^32 values, a count that doesn't fit into 32 bits. The call just has to
    // return.
    a.Range(std::numeric_limits<int32_t>::min(), std::numeric_limits<int32_t>::max());
}

TEST(Curve, GoesThroughItsKeys)
{
    // The keys are given out of order and must be sorted by time. Outside them the curve keeps its
    // end values.
    const Curve line = Curve::Through({{2, 10}, {0, 0}, {3, 0}});
    EXPECT_EQ(line.At(-1), 0);
    EXPECT_FLOAT_EQ(line.At(0.5f), 2.5f);
    EXPECT_FLOAT_EQ(line.At(2.25f), 7.5f);
    EXPECT_EQ(line.At(9), 0);
    // Each key holds time, value, incoming slope and outgoing slope. With flat slopes, 0.25 gives
    // 3 * 0.0625 - 2 * 0.015625 = 0.15625. The infinite slope makes a step: the value stays 1
    // until time 2 and is 5 from there.
    const Curve curve({{0, 0, 0, 0}, {1, 1, 0, Infinity}, {2, 5, 0, 0}});
    EXPECT_FLOAT_EQ(curve.At(0.25f), 0.15625f);
    EXPECT_EQ(curve.At(1.99f), 1);
    EXPECT_EQ(curve.At(2), 5);
    EXPECT_EQ(Curve().At(1), 0);
}
