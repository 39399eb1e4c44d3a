#include "game/app/Run.h"

#include "engine/object/World.h"

#include <gtest/gtest.h>

using namespace game;

TEST(LoneScene, TracksAndPartsOfTheGameNameTheWayThatLeadsThere)
{
    engine::World world;
    EXPECT_EQ(WhyNotAlone("Lobby"),
              "Lobby is a part of the whole game: start that, without --scene");
    EXPECT_NE(WhyNotAlone("Title"), "");
    for (const char* track : {"J_01", "J_02", "J_04", "J_05", "Short"})
        EXPECT_EQ(WhyNotAlone(track),
                  std::string(track) + " is only a track: --track " + track + " races there");
    for (const char* scene :
         {"PlayTool", "J_02_Flight", "J_02_View", "Showcase", "EffectPreview", "Effects", "Screens",
          "Widgets", "UITestChests", "UITestReward", "UITestChestOpen"})
        EXPECT_EQ(WhyNotAlone(scene), "");
}
