/*
 * Checks that a flag is on while a Hold keeps it, reports only real changes, and may be destroyed
 * before its holders.
 */
#include "engine/base/Hold.h"

#include <gtest/gtest.h>

#include <optional>
#include <vector>

using namespace engine;

TEST(HeldFlag, StaysOnUntilTheLastHolderReleasesIt)
{
    std::vector<bool> changes;
    HeldFlag flag([&](bool isOn) { changes.push_back(isOn); });
    Hold first = flag.Take();
    Hold second = flag.Take();
    first = {};
    first = {};    // has no effect, because this hold was released before
    EXPECT_TRUE(flag);
    Hold movedHold = std::move(second);
    second = {};
    EXPECT_TRUE(flag);
    // The new hold is taken before the old one is released, so the flag stays on and no change is
    // reported.
    movedHold = flag.Take();
    movedHold = {};
    EXPECT_FALSE(flag);
    EXPECT_EQ(changes, (std::vector{true, false}));
}

TEST(HeldFlag, CanBeDestroyedBeforeItsHolders)
{
    int changes = 0;
    std::optional<HeldFlag> flag(std::in_place, [&](bool) { ++changes; });
    {
        const Hold hold = flag->Take();
        flag.reset();
        EXPECT_FALSE(hold);
    }
    // Counts the Take; destroying a held flag reports nothing.
    EXPECT_EQ(changes, 1);
}
