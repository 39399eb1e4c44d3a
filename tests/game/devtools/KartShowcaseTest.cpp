/*
 * Loads the kart showcase from its template, runs it for five seconds and compares the nodes'
 * places with those at the start.
 */
#include "engine/base/Log.h"
#include "engine/object/Template.h"
#include "game/context/YxGameGlobals.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(KartShowcase, UsesAllItsCamerasWithoutLogMessages)
{
    Content::SetFolder("content");
    World world;
    const LogCapture log;
    SceneObject& showcase = *Instantiate(Content::Load<Template>("VehicleEffect/Showcase"));
    const auto part = [&](const char* name) { return showcase.FindBelow(name); };
    // Taken before the first frame, because the check below measures how far the lens has
    // travelled since.
    const glm::vec3 lens = part("Lens")->Position();
    world.RunSeconds(5);

    EXPECT_EQ(log.Text(), "");
    EXPECT_EQ(showcase.FindAllBelowContaining("Aurora").size(), 1u);
    EXPECT_EQ(part("Shadow")->Parent(), part("KeyRoot"));
    EXPECT_GT(Distance(part("Lens")->Position(), lens), 1);
    EXPECT_LT(AngleBetween(part("Pointer")->ForwardDirection(), part("Circling")->Position()), 5);
    // Removes the showcase at once, without another frame, so its camera must already be gone in
    // the next line.
    showcase.DestroyNow();
    EXPECT_FALSE(game::YxGameGlobals::HasCamera());
}
