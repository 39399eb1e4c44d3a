#include "game/app/StartUp.h"

#include "engine/object/World.h"
#include "game/core/YxPrefs.h"
#include "game/data/YxLocalization.h"

#include <gtest/gtest.h>

using namespace game;

TEST(StartUp, NamesTheLanguageWithoutMakingItThePlayersChoice)
{
    engine::World world;
    StartUp(world);
    EXPECT_EQ(YxLocalization::Get().Locale(), YxLocale::EN);
    EXPECT_FALSE(YxPrefs::HasKey("CURRENT_LANGUAGE"));
}
