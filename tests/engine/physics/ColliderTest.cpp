/*
 * Checks what rays and overlap spheres find among boxes, hulls, capsules and the road. The tests
 * move, scale, disable or relayer colliders and ask again, mostly without a physics step in
 * between, so the queries themselves have to notice such changes. Expected distances follow from
 * the sizes and positions of the shapes.
 */
#include "engine/physics/CapsuleCollider.h"
#include "tests/engine/physics/TestTrack.h"

using namespace engine;

class ColliderTest : public TrackTest
{
};

TEST_F(ColliderTest, RaysFindTheNearestSolidOfTheirLayers)
{
    BuildRoad(60);
    BoxCollider& bridge = AddBox("Bridge", {0, 5, 20}, {10, 1, 10});
    BoxCollider& volume = AddBox("Volume", {0, 8, 20}, {10, 1, 10});
    volume.trigger = true;
    const glm::vec3 down(0, -1, 0);

    RaycastHit hit = m_Physics.Raycast({0, 20, 20}, down);
    EXPECT_EQ(hit.collider, &bridge);
    // The bridge's top is at 5.5, and 20 - 5.5 = 14.5. The trigger above it would have given 11.5,
    // but rays pass through triggers.
    EXPECT_NEAR(hit.distance, 14.5f, 1e-3f);
    EXPECT_EQ(hit.normal, glm::vec3(0, 1, 0));
    EXPECT_EQ(m_Physics.Raycast({0, 20, 20}, down, 100, 1 << RoadLayer).collider->Object().Name(),
              "Road");
    // The ray starts inside the bridge and ignores it.
    EXPECT_NEAR(m_Physics.Raycast({0, 5, 20}, down).distance, 5, 1e-3f);

    bridge.Object().SetPosition({30, 5, 20});
    EXPECT_NEAR(m_Physics.Raycast({0, 20, 20}, down).distance, 20, 1e-3f);
    // Rays without a layer argument leave out layer 2.
    bridge.Object().SetLayer(2);
    EXPECT_FALSE(m_Physics.Raycast({30, 20, 20}, down));

    hit = m_Physics.Raycast({0, 20, 20}, {0, 1, 0}, 7);
    EXPECT_FALSE(hit);
    // A miss reports the greatest distance that was asked for.
    EXPECT_EQ(hit.distance, 7);
}

TEST_F(ColliderTest, RaysFindMovedSceneryWithinOneStep)
{
    BoxCollider& wall = AddBox("Wall", {0, 0, 0}, {2, 2, 2});
    const auto isAt = [&](float x) { return bool(m_Physics.Raycast({x, 9, 0}, {0, -1, 0})); };
    // Once scenery has stood still for 50 physics steps, its next move only takes effect with the
    // following step. Calls of Bounds() don't count as steps, so here the wall is found at once.
    for (int asked = 0; asked < 100; ++asked)
        wall.Bounds();
    wall.Object().SetPosition({-10, 0, 0});
    EXPECT_TRUE(isAt(-10));

    // Longer than the 50 steps after which scenery counts as standing still, so the next move
    // needs the one step below.
    Steps(100);
    wall.Object().SetPosition({10, 0, 0});
    Steps(1);
    EXPECT_TRUE(isAt(10));
    // If scenery has moved recently, its next move takes effect at once, without a physics step.
    wall.Object().SetPosition({20, 0, 0});
    EXPECT_TRUE(isAt(20));
}

TEST_F(ColliderTest, OverlapSphereFindsCollidersOnTheGivenLayers)
{
    using Found = std::vector<Collider*>;
    BuildRoad(60);
    BoxCollider& crate = AddBox("Crate", {0, 5, 20}, {2, 2, 2});
    crate.Object().Add<RigidBody>().SetKinematic(true);
    BoxCollider& volume = AddBox("Volume", {6, 5, 20}, {2, 2, 2});
    volume.trigger = true;

    // The crate ends at x = 1 and the volume begins at 5, both 2 units from the centre. So 1.9
    // finds neither and 2.1 finds both, as spheres include triggers.
    EXPECT_EQ(m_Physics.OverlapSphere({3, 5, 20}, 1.9f), Found());
    EXPECT_EQ(m_Physics.OverlapSphere({3, 5, 20}, 2.1f), Found({&crate, &volume}));
    EXPECT_EQ(m_Physics.OverlapSphere({0, 5, 20}, 0.1f), Found({&crate}));
    // The road lies 5 units below the centre, between the two radii.
    EXPECT_EQ(m_Physics.OverlapSphere({0, 5, 20}, 4.5f, 1 << RoadLayer).size(), 0u);
    EXPECT_EQ(m_Physics.OverlapSphere({0, 5, 20}, 5.5f, 1 << RoadLayer).size(), 1u);
}

TEST_F(ColliderTest, CollidersFollowTheirObjectsPositionAndScale)
{
    SceneObject& body = SceneObject::Create("Body");
    body.Add<RigidBody>().SetKinematic(true);
    body.SetPosition({100, 0, 0});
    SceneObject& part = SceneObject::Create("Part", &body);
    ConvexCollider& hull = part.Add<ConvexCollider>();
    hull.SetPoints({{-1, 0, -1}, {1, 0, -1}, {-1, 0, 1}, {1, 0, 1}, {-1, 1, 0}, {1, 1, 0}});
    // Height of the topmost surface at the body's centre line, measured by a ray from y = 20.
    const auto height = [&] { return 20 - m_Physics.Raycast({100, 20, 0}, {0, -1, 0}).distance; };
    EXPECT_NEAR(height(), 1, 0.06f);
    part.SetLocalScale({1.2f, 1.63f, 1.2f});
    EXPECT_NEAR(height(), 1.63f, 0.06f);
    EXPECT_NEAR(hull.Bounds().Size().x, 2.4f, 0.01f);
    part.SetLocalPosition({0, 2, 0});
    // The part's offset of 2 adds to the scaled height of 1.63. The body's own move then adds 1
    // more.
    EXPECT_NEAR(height(), 3.63f, 0.06f);
    body.SetPosition({100, 1, 0});
    EXPECT_NEAR(height(), 4.63f, 0.06f);

    // A second collider becomes part of the same body.
    CapsuleCollider& post = body.Add<CapsuleCollider>();
    post.height = 12;
    // The capsule is centred on the body at y = 1 and reaches half its height of 12 above that,
    // over the hull's 4.63.
    EXPECT_NEAR(height(), 7, 0.06f);
    EXPECT_EQ(m_Physics.Raycast({100, 20, 0}, {0, -1, 0}).collider, &post);
    post.SetEnabled(false);
    EXPECT_EQ(m_Physics.Raycast({100, 20, 0}, {0, -1, 0}).collider, &hull);
}
