/*
 * Plays the widgets scene by script, once in full and once through an extreme change of window
 * size, and expects an empty log.
 */
#include "engine/base/Log.h"
#include "tests/game/script/ScriptFixture.h"

using WidgetsSceneTest = ScriptedTest;

TEST_F(WidgetsSceneTest, ItsScriptShowsEverythingWithoutLogMessages)
{
    const engine::LogCapture log;
    EXPECT_TRUE(PlayFile("scripts/widgets.json"));
    EXPECT_EQ(log.Text(), "");
}

TEST_F(WidgetsSceneTest, ItSurvivesAWindowOfOnePixel)
{
    const engine::LogCapture log;
    // The tap after the return to 1280 x 720 shows that the list still scrolls.
    EXPECT_TRUE(Play(R"({ "scene": "Widgets", "steps": [ { "tap": "Ranking" }, { "size": [1, 1] },
        { "wait": 1 }, { "size": [1280, 720] }, { "tap": "ToMe" }, { "shown": "Rank", "text": "5000" } ] })"));
    EXPECT_EQ(log.Text(), "");
}
