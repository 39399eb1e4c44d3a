/*
 * Checks that the parser accepts nesting up to its limit, refuses one level more with one logged
 * line, and ignores brackets inside strings.
 */
#include "engine/reflect/Json.h"

#include "engine/base/Log.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Json, RejectsTextThatIsNestedTooDeeply)
{
    const auto nested = [](size_t levels)
    { return std::string(levels, '[') + std::string(levels, ']'); };
    const LogCapture log;
    EXPECT_TRUE(Json::Parse(nested(Json::MaxDepth), "reply"));
    EXPECT_TRUE(Json::Parse(R"(["\")" + nested(50'000) + R"("])", "reply"))
        << "brackets in a string don't count";
    EXPECT_EQ(log.Lines(), 0);

    EXPECT_FALSE(Json::Parse(nested(Json::MaxDepth + 1), "reply"));
    // The key ends with an escaped backslash, so the quote after it does close the string, and the
    // brackets count.
    EXPECT_FALSE(Json::Parse(R"({"a\\": )" + nested(50'000) + R"(, "b": 1})", "reply"));
    EXPECT_EQ(log.Lines(), 2);
    EXPECT_TRUE(log.Has("reply: nested"));
}
