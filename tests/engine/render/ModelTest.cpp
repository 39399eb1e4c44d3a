/*
 * Loads real kart, wheel and character models through Content and checks what comes out: axes,
 * triangle winding, bone poses, the box that replaces a model that cannot be loaded, and simpler
 * meshes at a distance. The fixture sets the content folder around each test, because one test
 * points Content at a folder of damaged copies and the next test needs the real one again.
 */
#include "engine/base/Log.h"
#include "engine/object/Template.h"
#include "engine/render/Renderer.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

using namespace engine;

class ModelTest : public testing::Test
{
protected:
    void SetUp() override { Content::SetFolder("content"); }
    void TearDown() override { Content::SetFolder("content"); }
};

TEST_F(ModelTest, ModelsAreLoadedInTheGamesAxes)
{
    const auto kart = Content::Load<Template>("Actors/Vehicles/Models/Skeleton");
    ASSERT_TRUE(kart);
    const SceneObject* const frontLeft = kart->Root().FindPath("DiscBrakeFL");
    ASSERT_TRUE(frontLeft);
    // The front left disc must have a negative x and a positive z, so a loader that leaves one of
    // these axes unflipped fails on the sign alone.
    EXPECT_NEAR(frontLeft->Position().x, -0.64f, 0.001f);
    EXPECT_NEAR(frontLeft->Position().z, 0.71f, 0.001f);
}

// Code that mirrors points must also reverse the triangles, or models are drawn inside out.
TEST_F(ModelTest, TrianglesFaceWhereTheirNormalsPoint)
{
    const auto body = Content::Load<Mesh>("Actors/Vehicles/Models/BodyClassic");
    ASSERT_TRUE(body);
    const MeshData& data = body->Data();
    size_t correctTriangleCount = 0;
    for (size_t i = 0; i < data.triangles.size(); i += 3)
    {
        const uint32_t* const triangle = &data.triangles[i];
        const glm::vec3 a = data.positions[triangle[0]];
        const glm::vec3 face =
            glm::cross(data.positions[triangle[1]] - a, data.positions[triangle[2]] - a);
        // The cross product of two edges gives the side the winding faces. A positive dot product
        // with the first corner's normal means both agree, and the comparison adds 1 or 0.
        correctTriangleCount += glm::dot(face, data.normals[triangle[0]]) > 0;
    }
    // One triangle in a hundred may disagree with its normal. The comparison is strict, so a mesh
    // without triangles fails too (0 > 0).
    EXPECT_GT(float(correctTriangleCount), 0.99f * float(data.triangles.size() / 3));
}

TEST_F(ModelTest, BindPoseDoesNotDeformTheMesh)
{
    World world;
    const auto driver = Content::Load<Template>("Actors/Characters/Models/Fox");
    SceneObject* const fox = Instantiate(driver);
    ASSERT_TRUE(fox);
    auto* const renderer = fox->GetInSubtree<SkinnedRenderer>();
    ASSERT_TRUE(renderer);
    // The posed bounds are made from one box per bone, so they are slightly larger than the mesh.
    const Box posed = renderer->Bounds();
    const Box stored = renderer->GetMesh()->Bounds();
    EXPECT_NEAR(posed.low.y, stored.low.y, 0.2f);
    EXPECT_NEAR(posed.high.y, stored.high.y, 0.2f);
    EXPECT_NEAR(posed.high.z, stored.high.z, 0.2f);
}

TEST_F(ModelTest, DamagedModelsAreLogged_AndReplacedByABox)
{
    const auto folder = PersistentFolder() / "Damaged";
    const std::string whole = ReadFile("content/Actors/Vehicles/Models/WheelClassic.glb").value();
    std::string fileWithWrongCorner = whole;
    // Overwriting the last 400 bytes keeps the file's length, so the lengths stored in it still
    // match. The file cut in half covers the case where they don't.
    fileWithWrongCorner.replace(fileWithWrongCorner.size() - 400, 400, 400, '\xFF');
    WriteFile(folder / "Empty.glb", "");
    WriteFile(folder / "Cut.glb", std::string_view(whole).substr(0, whole.size() / 2));
    WriteFile(folder / "Wrong.glb", fileWithWrongCorner);
    Content::SetFolder(folder);
    for (const char* name : {"Empty", "Cut", "Wrong"})
    {
        // A new capture for each model makes the expected count one line per damaged file, not a
        // running total.
        LogCapture log;
        const auto model = Content::Load<Template>(name);
        ASSERT_TRUE(model) << name;
        EXPECT_TRUE(model->Root().Get<MeshRenderer>()) << name;
        EXPECT_EQ(log.Lines(), 1) << log.Text();
    }
    DeleteFile(folder);
}

TEST_F(ModelTest, AMissingModelIsLogged_AndReplacedByABox)
{
    LogCapture log;
    const auto parsedTemplate = Template::FromText(
        R"({ "name": "A", "children": [ { "name": "Tree", "model": "None" } ] })", "place");
    ASSERT_TRUE(parsedTemplate);
    EXPECT_TRUE(parsedTemplate->Root().FindPath("Tree")->Get<MeshRenderer>());
    EXPECT_EQ(log.Lines(), 1) << log.Text();
}

TEST_F(ModelTest, DistantModelsAreDrawnWithFewerTriangles)
{
    World world;
    for (const auto& [model, node] :
         {std::pair("BodyClassic", "Classic_BB"), std::pair("WheelClassic", "TyreL")})
    {
        SCOPED_TRACE(model);
        SceneObject* const part =
            Instantiate(Content::Load<Template>(std::string("Actors/Vehicles/Models/") + model));
        SceneObject* const shown = part->FindBelow(node);
        ASSERT_TRUE(shown);
        // The view below has the mask 1 << 1, which selects layer 1, so the count covers this node
        // and not the model's other nodes.
        shown->SetLayer(1);
        const auto trianglesAt = [&](float metres, float degrees = 60)
        {
            part->SetPosition(Forward * metres);
            DrawList list(
                View(glm::mat4(1), PerspectiveProjection(degrees, 1, 0.3f, 1000), 1 << 1));
            Renderer::DrawAll(list);
            uint32_t indexCount = 0;
            for (const DrawList::Item& item : list.SolidItems())
                indexCount += item.mesh->Data().parts[item.part].count;
            return indexCount / 3;
        };
        // Without this check, a model that vanished at 100 m would pass the next one with zero
        // triangles.
        EXPECT_GT(trianglesAt(100), 0u);
        EXPECT_LT(trianglesAt(100), trianglesAt(6) / 2);
        // Detail must follow the size on screen, not the distance. Half the view's height is 100 *
        // tan(2°) = 3.49 m here and 6 * tan(30°) = 3.46 m at 6 m, so the model looks about equally
        // large in both.
        EXPECT_EQ(trianglesAt(100, 4), trianglesAt(6)) << "with a narrow field of view";
        // The world outlives the loop pass, so this model would otherwise be counted together with
        // the next one.
        part->SetActive(false);
    }
}
