/*
 * Builds a small binary glTF file in memory and checks that collision meshes are loaded from it
 * and from triangles written in a scene. The fixture writes a whole and a cut file into a folder
 * of its own and makes that the content folder. The tests then cast rays at places where a
 * triangle should or shouldn't be, and look at the log for faulty data.
 */
#include "engine/object/Template.h"
#include "engine/storage/Files.h"
#include "tests/engine/physics/TestTrack.h"

using namespace engine;

namespace
{
// Copies the value's memory as it is, so it suits plain numbers and arrays of them. The format
// wants the lowest byte first, as the usual processors store it.
std::string Bytes(const auto& value)
{
    return std::string(reinterpret_cast<const char*>(&value), sizeof value);
}

// A .glb of one triangle in the ground, seen from above, on two nodes.
std::string MakeGlb()
{
    std::string json = R"({"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": [0]}],
        "nodes": [{"name": "Near", "mesh": 0, "children": [1]},
                  {"name": "Far", "mesh": 0, "translation": [0, 0, 50]}],
        "meshes": [{"primitives": [{"attributes": {"POSITION": 0}, "indices": 1}]}],
        "accessors": [{"bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3",
                       "min": [0, 0, 0], "max": [10, 0, 10]},
                      {"bufferView": 1, "componentType": 5123, "count": 3, "type": "SCALAR"}],
        "bufferViews": [{"buffer": 0, "byteLength": 36},
                        {"buffer": 0, "byteOffset": 36, "byteLength": 6}],
        "buffers": [{"byteLength": 44}]})";
    // Chunks must have a length divisible by 4, and JSON is filled up with spaces. A text of 701
    // bytes, for instance, grows to 704.
    json.resize((json.size() + 3) / 4 * 4, ' ');
    const std::array<float, 9> corners{0, 0, 0, 0, 0, 10, 10, 0, 0};
    // The fourth index is padding: 36 bytes of corners and 8 of indices make the 44 that the
    // buffer declares, while the accessor reads three indices.
    const std::array<uint16_t, 4> indices{0, 1, 2, 0};
    const std::string data = Bytes(corners) + Bytes(indices);
    // 28 is the file header of 12 bytes plus two chunk headers of 8.
    const auto length = static_cast<uint32_t>(28 + json.size() + data.size());
    return "glTF" + Bytes(2u) + Bytes(length) + Bytes(uint32_t(json.size())) + "JSON" + json +
           Bytes(uint32_t(data.size())) + std::string("BIN\0", 4) + data;
}
}    // namespace

class CollisionMeshTest : public TrackTest
{
protected:
    CollisionMeshTest()
    {
        WriteFile(m_Folder / "Tracks/ground.glb", MakeGlb());
        WriteFile(m_Folder / "Tracks/broken.glb", MakeGlb().substr(0, 300));
        Content::SetFolder(m_Folder);
    }
    // Points the shared content folder back before the temporary one is deleted, so that later
    // tests don't look there.
    ~CollisionMeshTest() override
    {
        Content::SetFolder("content");
        DeleteFile(m_Folder);
    }
    const std::filesystem::path m_Folder = PersistentFolder() / "content";
};

TEST_F(CollisionMeshTest, ScenesNameThePartsOfAFile)
{
    const auto scene = Template::FromText(R"({ "name": "Track", "children": [
        { "name": "Ground", "layer": 8, "components": [
            { "type": "MeshCollider", "mesh": "Tracks/ground", "part": "Far" } ] },
        { "name": "Ramp", "layer": 8, "position": [20, 0, 0], "components": [
            { "type": "MeshCollider", "triangles":
                { "points": [[0, 1, 0], [0, 1, 5], [5, 1, 0]], "corners": [0, 1, 2] } } ] },
        { "name": "Gate", "position": [0, 3, 0], "components": [
            { "type": "BoxCollider", "size": [4, 1, 2], "trigger": true } ] } ] })",
                                          "track");
    ASSERT_TRUE(Instantiate(scene));
    // glTF has x to the left, and the ground still looks up.
    const RaycastHit ground = m_Physics.Raycast({-2, 5, 52}, {0, -1, 0});
    ASSERT_TRUE(ground);
    EXPECT_EQ(ground.collider->Object().Name(), "Ground");
    // The cast requires that the ray has hit the mesh of "Ground", the only kind of collider that
    // object has.
    const Triangles triangles = static_cast<MeshCollider&>(*ground.collider).GetTriangles();
    const auto corner = [&](int i) { return triangles.points.at(triangles.corners.at(i)); };
    // Mirroring x alone would turn the triangle over and make this negative, so the order of its
    // corners has to change as well.
    EXPECT_GT(glm::cross(corner(1) - corner(0), corner(2) - corner(0)).y, 0);

    EXPECT_FALSE(m_Physics.Raycast({-2, 5, 2}, {0, -1, 0}));    // the near part is not asked for
    // The ramp lies at a height of 1, and 5 - 1 = 4.
    EXPECT_NEAR(m_Physics.Raycast({21, 5, 1}, {0, -1, 0}).distance, 4, 1e-3f);
}

TEST_F(CollisionMeshTest, ABrokenFileIsToldAndTheRestGoesOn)
{
    const LogCapture log;
    EXPECT_FALSE(Content::Load<CollisionMesh>("Tracks/broken"));
    EXPECT_TRUE(log.Has("broken.glb"));

    MeshCollider& collider = SceneObject::Create("Torn").Add<MeshCollider>();
    // There is one point, but the corners also name points 1 and 2. Such triangles must be refused
    // with a message instead of being read past their end.
    collider.SetTriangles({{{0, 0, 0}}, {0, 1, 2}});
    EXPECT_FALSE(m_Physics.Raycast({0, 1, 0}, {0, -1, 0}));
    EXPECT_TRUE(log.Has("points that it doesn't have"));
}
