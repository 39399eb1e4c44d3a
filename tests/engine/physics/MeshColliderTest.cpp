/*
 * Checks which triangles a mesh collider uses, and that rays find them from any of the tested
 * sides. Colliders get their triangles from a scene's text, from `SetTriangles` or from another
 * component of their object, for which `FakeRenderer` supplies a single triangle at height 2. Rays
 * then measure where the surface is; for invalid input, the log is checked as well.
 */
#include "engine/object/Template.h"
#include "tests/engine/physics/TestTrack.h"

using namespace engine;

namespace
{
class FakeRenderer : public Component, public TriangleSource
{
    COMPONENT(FakeRenderer, Component)

public:
    Triangles GetTriangles() const override
    {
        return {{{0, 2, 0}, {0, 2, 5}, {5, 2, 0}}, {0, 1, 2}};
    }
};
DESCRIBE(FakeRenderer)
}    // namespace

class MeshColliderTest : public TrackTest
{
protected:
    // The ray starts at height 5, so a distance of 3 means a surface at height 2.
    float DepthBelow(float x) { return m_Physics.Raycast({x, 5, 1}, {0, -1, 0}).distance; }
};

TEST_F(MeshColliderTest, TakesItsOwnTrianglesOrThoseThatItsObjectShows)
{
    const auto scene = Template::FromText(R"({ "name": "Track", "children": [
        { "name": "Shown", "components": [ { "type": "FakeRenderer" }, { "type": "MeshCollider" } ] },
        { "name": "Ramp", "position": [20, 0, 0], "components": [
            { "type": "MeshCollider", "triangles":
                { "points": [[0, 1, 0], [0, 1, 5], [5, 1, 0]], "corners": [0, 1, 2] } } ] },
        { "name": "Gate", "position": [20, 3, 0], "components": [
            { "type": "BoxCollider", "size": [4, 1, 2], "trigger": true } ] } ] })",
                                          "track");
    ASSERT_TRUE(Instantiate(scene));
    // The shown triangle lies at 2 and the ramp at 1, which gives 5 - 2 = 3 and 5 - 1 = 4. The
    // gate above the ramp is a trigger and must not shorten the second distance.
    EXPECT_NEAR(DepthBelow(1), 3, 1e-3f);
    EXPECT_NEAR(DepthBelow(21), 4, 1e-3f);
}

TEST_F(MeshColliderTest, IsHitAgainAfterItWasDisabled)
{
    SceneObject& shown = SceneObject::Create("Shown");
    shown.Add<FakeRenderer>();
    shown.Add<MeshCollider>();
    EXPECT_NEAR(DepthBelow(1), 3, 1e-3f);
    shown.SetActive(false);
    // No step runs in between: switching the object off and on has to affect the very next ray.
    EXPECT_FALSE(m_Physics.Raycast({1, 5, 1}, {0, -1, 0}));
    shown.SetActive(true);
    EXPECT_NEAR(DepthBelow(1), 3, 1e-3f);
}

TEST_F(MeshColliderTest, InvalidTrianglesAreLoggedAndLeftOut)
{
    const LogCapture log;
    // The corners name points 0, 1 and 2, but there is only point 0.
    SceneObject::Create("Torn").Add<MeshCollider>().SetTriangles({{{0, 0, 0}}, {0, 1, 2}});
    EXPECT_FALSE(m_Physics.Raycast({0, 1, 0}, {0, -1, 0}));
    EXPECT_TRUE(log.Has("refer to missing points"));
}

// A ray that hits a vertex or an edge could slip through between the boxes of the search tree.
TEST_F(MeshColliderTest, RaysFromAllSidesFindEachTriangleAndSlipThroughNoSeam)
{
    constexpr uint32_t Rows = 12;    // points per side
    Triangles hills;
    for (uint32_t x = 0; x < Rows; ++x)
        for (uint32_t z = 0; z < Rows; ++z)
        {
            // Heights cycle through 0, 0.25 and 0.5, so neighbouring triangles are tilted
            // differently.
            hills.points.emplace_back(4 * x, 0.25f * float(x * z % 3), 4 * z);
            // The last row and column of points start no cell. Any other point adds two triangles
            // that share a diagonal: point 0 gives 0, 1, 12 and 1, 13, 12.
            if (const uint32_t at = x * Rows + z; x + 1 < Rows && z + 1 < Rows)
                hills.corners.insert(hills.corners.end(),
                                     {at, at + 1, at + Rows, at + 1, at + Rows + 1, at + Rows});
        }
    SceneObject::Create("Hills").Add<MeshCollider>().SetTriangles(hills);

    // All four have length 1, so a start 3 lengths before the aim must give a distance of 3. Two
    // of them point upwards and hit the mesh from below.
    const glm::vec3 directions[] = {
        {0, -1, 0}, {0, 1, 0}, {0.6f, -0.8f, 0}, {-0.48f, 0.8f, -0.36f}};
    for (size_t i = 0; i < hills.corners.size(); i += 3)
    {
        const auto vertex = [&](size_t each) { return hills.points[hills.corners[i + each]]; };
        const glm::vec3 middle = (vertex(0) + vertex(1) + vertex(2)) / 3.0f;
        // The middle is the easy case; the corner and the middle of an edge are shared with other
        // triangles.
        for (const glm::vec3& aim : {middle, vertex(0), (vertex(0) + vertex(1)) / 2.0f})
        {
            if (std::min(aim.x, aim.z) == 0 || std::max(aim.x, aim.z) == 4 * (Rows - 1))
                continue;    // rays at the mesh's rim may miss it
            for (const glm::vec3& direction : directions)
            {
                const RaycastHit hit = m_Physics.Raycast(aim - direction * 3.0f, direction, 10);
                ASSERT_NEAR(hit.distance, 3, 1e-3f) << "triangle " << i / 3;
                // The normal faces the ray's start, whichever side was hit.
                ASSERT_LT(glm::dot(hit.normal, direction), 0);
                // A range of 2.99 ends just before the surface, so nothing may be found.
                ASSERT_FALSE(m_Physics.Raycast(aim - direction * 3.0f, direction, 2.99f));
            }
        }
    }
}
