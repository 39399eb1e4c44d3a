/*
 * Checks the iteration order and lookups of OrderedMap, and the same kind of lookups in TwoKeyMap,
 * where each first key leads to a map of its own.
 */
#include "engine/base/OrderedMap.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(OrderedMap, IteratesInInsertionOrder)
{
    OrderedMap<std::string, int> map{{"b", 1}, {"a", 2}, {"c", 3}};
    map.Set("a", 20);    // the key keeps its position
    map.Remove("b");
    // A removed key loses its place, so "b" now comes last.
    map["b"] = 4;
    OrderedMap<std::string, int> copy = map;
    // The copy must keep its entries when the original is cleared.
    map.Clear();
    std::string walked;
    for (const auto& [key, value] : copy)
        walked += key + std::to_string(value) + ' ';
    EXPECT_EQ(walked, "a20 c3 b4 ");
    copy.Set("c", 5);
    EXPECT_EQ(*copy.Find("c"), 5);
    EXPECT_FALSE(copy.Find("d") || copy.Remove("d") || map.Has("a"));
}

TEST(OrderedMap, FindsValuesUnderTwoKeys)
{
    TwoKeyMap<int, std::string, float> map;
    map.Set(2, "x", 1);
    map.Set(1, "x", 2);
    map.Set(2, "y", 3);
    EXPECT_EQ(*map.Find(2, "y"), 3);
    EXPECT_EQ(map.Find(2)->Count(), 2u);
    EXPECT_FALSE(map.Find(1, "y") || map.Find(3, "x"));

    EXPECT_TRUE(map.Has(1, "x"));
    EXPECT_TRUE(map.Remove(1, "x"));
    EXPECT_FALSE(map.Has(1, "x") || map.Remove(1, "x") || map.Remove(3, "x"));
    // Key 1 is still there, although its last value was removed.
    EXPECT_TRUE(map.Has(1) && map.Has(2, "x"));
    EXPECT_FALSE(map.Has(3)) << "a lookup must not add a key";
}
