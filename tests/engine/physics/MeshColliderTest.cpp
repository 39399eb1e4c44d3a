#include "engine/object/Template.h"
#include "tests/engine/physics/TestTrack.h"

using namespace engine;

namespace
{
class Picture : public Component, public HasTriangles
{
    COMPONENT(Picture, Component)

public:
    Triangles GetTriangles() const override
    {
        return {{{0, 2, 0}, {0, 2, 5}, {5, 2, 0}}, {0, 1, 2}};
    }
};
DESCRIBE(Picture)
}    // namespace

class MeshColliderTest : public TrackTest
{
protected:
    float DepthBelow(float x) { return m_Physics.Raycast({x, 5, 1}, {0, -1, 0}).distance; }
};

TEST_F(MeshColliderTest, TakesItsOwnTrianglesOrThoseThatItsObjectShows)
{
    const auto scene = Template::FromText(R"({ "name": "Track", "children": [
        { "name": "Shown", "components": [ { "type": "Picture" }, { "type": "MeshCollider" } ] },
        { "name": "Ramp", "position": [20, 0, 0], "components": [
            { "type": "MeshCollider", "triangles":
                { "points": [[0, 1, 0], [0, 1, 5], [5, 1, 0]], "corners": [0, 1, 2] } } ] },
        { "name": "Gate", "position": [20, 3, 0], "components": [
            { "type": "BoxCollider", "size": [4, 1, 2], "trigger": true } ] } ] })",
                                          "track");
    ASSERT_TRUE(Instantiate(scene));
    EXPECT_NEAR(DepthBelow(1), 3, 1e-3f);
    EXPECT_NEAR(DepthBelow(21), 4, 1e-3f);
}

TEST_F(MeshColliderTest, TornTrianglesAreToldAndStayAway)
{
    const LogCapture log;
    SceneObject::Create("Torn").Add<MeshCollider>().SetTriangles({{{0, 0, 0}}, {0, 1, 2}});
    EXPECT_FALSE(m_Physics.Raycast({0, 1, 0}, {0, -1, 0}));
    EXPECT_TRUE(log.Has("points that it doesn't have"));
}
