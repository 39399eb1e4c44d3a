/*
 * Checks the advice for scenes that can't be started on their own. WhyNotStandalone returns a
 * message that names the option to use instead, or an empty string if the scene can start alone.
 */
#include "game/app/Run.h"

#include "engine/object/World.h"

#include <gtest/gtest.h>

using namespace game;

TEST(LoneScene, ScenesThatCantStartAloneNameTheRightOptions)
{
    engine::World world;
    EXPECT_EQ(WhyNotStandalone("Lobby"),
              "Lobby is part of the game: start the game without --scene");
    EXPECT_NE(WhyNotStandalone("Title"), "");
    for (const std::string track : {"J_01", "J_02", "J_04", "J_05", "Short"})
        EXPECT_EQ(WhyNotStandalone(track),
                  track + " is only a track: race on it with --track " + track);
    // J_02_Flight and J_02_View begin with a track's name but may start alone, so matching by
    // prefix would be wrong.
    for (const char* scene :
         {"PlayTool", "J_02_Flight", "J_02_View", "Showcase", "EffectPreview", "Effects", "Screens",
          "Widgets", "UITestChests", "UITestReward", "UITestChestOpen"})
        EXPECT_EQ(WhyNotStandalone(scene), "");
}
