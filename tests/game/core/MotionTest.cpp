#include "game/core/motion/Chance.h"
#include "game/core/motion/Numbers.h"

#include <gtest/gtest.h>
#include <numeric>

using namespace game;

TEST(Numbers, WrapAndSplit)
{
    EXPECT_EQ(WrapNumber(-1, 5), 4);
    EXPECT_EQ(WrapNumber(-5, 5), 0);
    EXPECT_EQ(SplitNumber(305), (std::vector{3, 0, 5}));
    EXPECT_TRUE(SplitNumber(0).empty() && SplitNumber(-7).empty());
    EXPECT_FALSE(ApproximatelyEquals(1, 1.5f, 0.5f));
}

TEST(Chance, ASmallPercentageSucceedsAsRarelyAsItSays)
{
    engine::Random::Shared().Seed(1);
    int successes = 0;
    for (int i = 0; i < 100'000; ++i)
        successes += CheckSuccessOrFailByFloatPercent(0.1f);
    EXPECT_NEAR(successes, 100, 40);
}

TEST(Chance, AShuffleKeepsEveryItemAndTheGamesOwnDraws)
{
    std::vector<int> ordered(50);
    std::iota(ordered.begin(), ordered.end(), 0);
    std::vector<int> list = ordered;
    engine::Random untouched = engine::Random::Shared();
    const std::vector<int> shuffled = GetShuffleList(list);
    EXPECT_TRUE(list.empty());
    EXPECT_NE(shuffled, ordered);
    EXPECT_TRUE(std::ranges::is_permutation(shuffled, ordered));
    EXPECT_EQ(engine::Random::Shared().Share(), untouched.Share());
}
