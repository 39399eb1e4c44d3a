/*
 * Checks how command line options become Arguments: which scene or race they choose, and which
 * combinations are refused. The tests call one helper that passes the texts on and returns an
 * empty optional when they are refused. The reason is then left in a variable shared by all tests,
 * so it must be checked before the next call.
 */
#include "game/app/Arguments.h"

#include <gtest/gtest.h>

using namespace game;

static std::string s_Mistake;

static std::optional<Arguments> Read(std::vector<std::string> texts)
{
    // ReadArguments takes pointers to writable text, like those of main. They point into the
    // by-value parameter, so they are valid only during this call.
    std::vector<char*> pointers;
    for (std::string& text : texts)
        pointers.push_back(text.data());
    return ReadArguments(pointers, s_Mistake);
}

TEST(Arguments, StartTheWholeGameUnlessTheyAskForARaceOrAScene)
{
    EXPECT_EQ(Read({})->scene, "Global");
    EXPECT_EQ(Read({"--size", "640x360", "--data", "other"})->scene, "Global");
    // An empty scene name means that a race was asked for instead.
    EXPECT_EQ(Read({"--track", "J_04"})->scene, "");
    EXPECT_EQ(Read({"--mode", "ITEMTEAM"})->scene, "");
    EXPECT_EQ(Read({"--picture", "race.png"})->scene, "");
    EXPECT_EQ(Read({"--scene", "Widgets"})->scene, "Widgets");
}

TEST(Arguments, ChooseTheRace)
{
    const RaceSettings race =
        Read({"--mode", "ITEMTEAM", "--seed", "12", "--item", "7"}).value().race;
    EXPECT_EQ(race.mode, eGameMode::ITEMTEAM);
    EXPECT_EQ(race.seed, 12);
    EXPECT_EQ(race.item, 7);
    EXPECT_FALSE(Read({"--mode", "SOCCER"}));
    EXPECT_FALSE(Read({"--item", "banana"}));
}

TEST(Arguments, HelpIsTheOnlyOneWithoutAValue)
{
    EXPECT_TRUE(Read({"--help"}).value().wantsHelp);
    // Help wins even though the option after it lacks its value.
    EXPECT_TRUE(Read({"--at", "3", "--help", "--scene"}).value().wantsHelp);
    EXPECT_FALSE(Read({"--at", "3"}).value().wantsHelp);
    EXPECT_FALSE(Read({"--scene"}));
    EXPECT_EQ(s_Mistake, "--scene needs a value");
}

TEST(Arguments, OnlineOptionStartsOneComputerDrivenRaceWithoutAWindow)
{
    const Arguments read = Read({"--online", "ITEMTEAM"}).value();
    EXPECT_TRUE(read.race.isPlayerComputerDriven && !read.race.isShown &&
                !read.race.showsStartFilm);
    EXPECT_EQ(read.online->races, 1);
    // A computer driver alone doesn't hide the race; only going online does.
    EXPECT_TRUE(Read({"--driver", "computer"})->race.isShown);
    EXPECT_FALSE(Read({"--online", "SPEED", "--window", "on"}));
    EXPECT_FALSE(Read({"--online", "SPEED", "--script", "start.json"}));
    EXPECT_FALSE(Read({"--online", "TUTORIAL"}));
    EXPECT_FALSE(Read({"--online", "SPEED", "--races", "0"}));
}
