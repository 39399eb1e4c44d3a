/*
 * Checks that a lightning link is drawn from its own object to its target, follows the target when
 * it moves and vanishes with it.
 */
#include "engine/particles/LightningLink.h"

#include "tests/engine/object/WorldFixture.h"

using namespace engine;

class LightningLinkTest : public WorldTest
{
protected:
    // Measures what would reach the screen from a camera at the origin. If nothing transparent is
    // drawn, the box never grows and stays empty.
    static Box DrawnBounds()
    {
        DrawList list(View(glm::mat4(1), PerspectiveProjection(60, 1, 0.1f, 100), ~0u));
        Renderer::DrawAll(list);
        list.Sort();
        Box drawn;
        for (const DrawList::Item& item : list.TransparentItems())
            for (const Batch::Vertex& vertex : item.batch->vertices)
                drawn.Grow(vertex.position);
        return drawn;
    }
};

TEST_F(LightningLinkTest, ReachesItsTargetForAsLongAsThereIsOne)
{
    SceneObject& source = Add("Source");
    SceneObject& target = Add("Target");
    source.SetPosition({-2, 0, 10});
    source.Add<LightningLink>().SetTarget(&target);
    // The second position is nearer, so a link that kept its old end would still reach to 3.
    for (const float x : {3.0f, 1.0f})
    {
        target.SetPosition({x, 0, 10});
        Frame();
        EXPECT_NEAR(DrawnBounds().low.x, -2, 0.01f);
        EXPECT_NEAR(DrawnBounds().high.x, x, 0.01f);
        EXPECT_GT(DrawnBounds().Size().y, 0.31f) << "wider than a straight ribbon";
    }
    target.DestroyNow();
    Frame();
    EXPECT_TRUE(DrawnBounds().IsEmpty());
}
