/*
 * Checks number helpers, easing curves and chance functions by calling them directly, without a
 * world. The chance tests use the shared random generator: one seeds it to get a repeatable count,
 * the other compares it with a copy.
 */
#include "game/core/motion/Chance.h"
#include "game/core/motion/Numbers.h"
#include "game/core/motion/YxEasing.h"

#include <gtest/gtest.h>
#include <numeric>

using namespace game;

TEST(Numbers, WrapAndSplit)
{
    // The result is never negative here, unlike that of the % operator, which gives -1.
    EXPECT_EQ(WrapNumber(-1, 5), 4);
    EXPECT_EQ(WrapNumber(-5, 5), 0);
    EXPECT_EQ(SplitNumber(305), (std::vector{3, 0, 5}));
    EXPECT_TRUE(SplitNumber(0).empty() && SplitNumber(-7).empty());
    // A difference equal to the tolerance is already too large.
    EXPECT_FALSE(ApproximatelyEquals(1, 1.5f, 0.5f));
}

TEST(YxEasing, EachCurveBendsAsItsNameSays)
{
    using Type = YxEasing::Type;
    // At t = 0.25, EaseIn is t * t, EaseOut is 1 - 0.75 * 0.75 and EaseInOut is 2 * t * t.
    const std::pair<Type, float> quarters[] = {
        {Type::Linear, 0.25f},    {Type::EaseIn, 0.0625f},       {Type::EaseInSine, 0.076120f},
        {Type::EaseOut, 0.4375f}, {Type::EaseOutSine, 0.38268f}, {Type::EaseInOut, 0.125f}};
    for (const auto& [type, bent] : quarters)
    {
        EXPECT_NEAR(YxEasing::Interpolate(type, 0.25f), bent, 0.0001f);
        EXPECT_EQ(YxEasing::Interpolate(type, 7), 1);
    }
    // An unknown type returns its input unchanged.
    EXPECT_EQ(YxEasing::Interpolate(Type(9), 0.3f), 0.3f);
}

TEST(Chance, SmallPercentagesSucceedAtTheRightRate)
{
    engine::Random::Shared().Seed(1);
    int successCount = 0;
    for (int i = 0; i < 100'000; ++i)
        successCount += CheckSuccessOrFailByFloatPercent(0.1f);
    // 0.1 percent of 100,000 is 100, and 40 is about four standard deviations.
    EXPECT_NEAR(successCount, 100, 40);
}

TEST(Chance, AShuffleKeepsEveryItemAndTheSharedRandomSequence)
{
    std::vector<int> ordered(50);
    std::iota(ordered.begin(), ordered.end(), 0);
    std::vector<int> list = ordered;
    // This copy must be taken before the shuffle; equal next values then prove that the shuffle
    // drew nothing from the shared generator.
    engine::Random untouched = engine::Random::Shared();
    const std::vector<int> shuffled = GetShuffleList(list);
    EXPECT_TRUE(list.empty());
    EXPECT_NE(shuffled, ordered);
    EXPECT_TRUE(std::ranges::is_permutation(shuffled, ordered));
    EXPECT_EQ(engine::Random::Shared().Fraction(), untouched.Fraction());
}
