#include "game/app/Arguments.h"

#include <gtest/gtest.h>

using namespace game;

TEST(Arguments, HelpIsTheOnlyOneWithoutAValue)
{
    std::string mistake;
    const auto read = [&](std::vector<std::string> texts)
    {
        std::vector<char*> pointers;
        for (std::string& text : texts)
            pointers.push_back(text.data());
        return ReadArguments(pointers, mistake);
    };
    EXPECT_TRUE(read({"--help"}).value().wantsHelp);
    EXPECT_TRUE(read({"--at", "3", "--help", "--scene"}).value().wantsHelp);
    EXPECT_FALSE(read({"--at", "3"}).value().wantsHelp);
    EXPECT_FALSE(read({"--scene"}));
    EXPECT_EQ(mistake, "--scene needs a value");
}
