/*
 * Runs small worlds of cubes through Graphics and checks which materials reach the device and in
 * what order, without a real graphics API. A recording device stores material names when a pass is
 * drawn and shader names when a list is prepared, and the fixture's cubes carry their own name as
 * material name, so tests can compare plain lists of words. Separate tests cover material sharing
 * and blending, mesh limits, camera conversions and deferred presenting.
 */
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/object/Template.h"
#include "engine/render/Graphics.h"
#include "engine/render/Screen.h"

#include <gtest/gtest.h>

using namespace engine;

namespace
{
// Records the materials that would be drawn, and the shaders that would be prepared.
class RecordingDevice : public GraphicsDevice
{
public:
    void Draw(const Pass& pass) override
    {
        // Solids are recorded before transparents, and each list in its own order, so the result
        // shows the sorting inside both lists.
        for (const auto* items : {&pass.list.SolidItems(), &pass.list.TransparentItems()})
            for (const DrawList::Item& item : *items)
                drawn.push_back(item.material->Name());
    }
    void Prepare(const DrawList& list) override
    {
        for (const auto* items : {&list.SolidItems(), &list.TransparentItems()})
            for (const DrawList::Item& item : *items)
                prepared.push_back(item.material->Shader());
    }
    std::vector<std::string> drawn;
    std::vector<std::string> prepared;
};
}    // namespace

class RendererTest : public testing::Test
{
protected:
    // The members are already built when this body runs, so the camera is created after the world
    // and Graphics exist. It keeps its default pose, and the tests place cubes along z relative to
    // it.
    RendererTest()
    {
        SceneObject& eye = SceneObject::Create("Eye");
        eye.Add<Camera>();
    }

    MeshRenderer& AddCube(const glm::vec3& position, const char* name, const char* shader = "Lit")
    {
        SceneObject& object = SceneObject::Create(name);
        object.SetPosition(position);
        auto& renderer = object.Add<MeshRenderer>();
        renderer.SetMesh(Mesh::Cube());
        const auto material = std::make_shared<Material>(shader);
        material->SetName(name);
        renderer.SetMaterial(material);
        return renderer;
    }

    std::vector<std::string> Draw()
    {
        // Clearing first makes the result the draws of this one frame. The prepared shaders are
        // left alone, so tests clear those themselves.
        m_Device.drawn.clear();
        m_World.RunFrame(1.0 / 60);
        return m_Device.drawn;
    }

    World m_World;
    RecordingDevice m_Device;
    // Declared last because it takes the world and the device by reference: it is built after them
    // and destroyed before them.
    Graphics m_Graphics{m_World, m_Device};
};

TEST_F(RendererTest, WarmsUpShadersOfInactiveObjectsAndLoadedTemplates)
{
    AddCube({0, 0, 5}, "hidden", "Gloss").Object().SetActive(false);
    m_Graphics.WarmUp();
    EXPECT_EQ(std::ranges::count(m_Device.prepared, "Gloss"), 1);
    // No cube here asks for this shader by name. Warming up a material also prepares its fading
    // variant, once.
    EXPECT_EQ(std::ranges::count(m_Device.prepared, "Gloss/Fade"), 1);

    m_Device.prepared.clear();
    ASSERT_TRUE(Content::Load<Template>("Tracks/Ticker"));
    // A normal frame has to prepare the shaders of a template that was loaded but never
    // instantiated, so the WarmUp call below finds nothing left to do.
    Draw();
    EXPECT_GT(std::ranges::count(m_Device.prepared, "Unlit"), 0);
    m_Device.prepared.clear();
    m_Graphics.WarmUp();
    EXPECT_TRUE(m_Device.prepared.empty()) << "nothing must be warmed up twice";
}

TEST_F(RendererTest, DrawsVisibleSolidsFrontToBackThenTransparentsBackToFront)
{
    AddCube({0, 0, 30}, "far");
    AddCube({0, 0, 10}, "near");
    AddCube({0, 0, 12}, "near glass", "Transparent/Diffuse");
    AddCube({0, 0, 20}, "far glass", "Transparent/Diffuse");
    AddCube({0, 0, -10}, "behind");
    AddCube({0, 0, 15}, "hidden").Object().SetLayer(24);
    AddCube({0, 0, 16}, "off").Object().SetActive(false);
    AddCube({0, 0, 17}, "too far").SetDrawDistances(0, 10);
    // Solids come at z = 10, then 30; glass at 20, then 12, so that nearer glass blends over what
    // is behind it. The other four drop out for being behind the camera, on layer 24, inactive, or
    // at 17 with a draw distance that ends at 10.
    EXPECT_EQ(Draw(), (std::vector<std::string>{"near", "far", "far glass", "near glass"}));
}

TEST_F(RendererTest, IsSeenFollowsTheCameraViewAndIsInitiallyTrue)
{
    const MeshRenderer& behind = AddCube({0, 0, -10}, "behind");
    const MeshRenderer& ahead = AddCube({0, 0, 10}, "ahead");
    // No frame has run yet, so this is the initial value. The first frames then correct it for the
    // cube behind the camera.
    EXPECT_TRUE(behind.IsSeen());
    m_World.RunSeconds(0.1);
    EXPECT_FALSE(behind.IsSeen());
    EXPECT_TRUE(ahead.IsSeen());
}

TEST_F(RendererTest, MaterialsAreSharedUntilWrittenThroughTheRenderer)
{
    MeshRenderer& first = AddCube({0, 0, 5}, "paint");
    MeshRenderer& second = AddCube({1, 0, 5}, "other");
    // The renderer hands out its shared material as const. The cast is needed to give the same
    // object to the second renderer.
    const auto shared = std::const_pointer_cast<Material>(first.SharedMaterial());
    second.SetMaterial(shared);

    // Asking for the own material makes a copy for this renderer, so the red must not show up in
    // the material that the second cube still uses.
    first.OwnMaterial()->SetColour({1, 0, 0, 1});
    EXPECT_EQ(shared->GetColour(), Colour());
    EXPECT_EQ(second.SharedMaterial(), shared);
    EXPECT_EQ(first.OwnMaterial(), first.SharedMaterial()) << "the copy is made once";
    EXPECT_EQ(first.SharedMaterial()->Name(), "paint");

    // A copy of the object looks the same, but can be coloured independently.
    auto* const copy = Instantiate(&first.Object())->Get<MeshRenderer>();
    copy->OwnMaterial()->SetColour({0, 0, 1, 1});
    EXPECT_EQ(first.SharedMaterial()->GetColour(), (Colour{1, 0, 0, 1}));
}

TEST_F(RendererTest, DynamicMeshRejectsTooManyVertices)
{
    auto& ribbon = SceneObject::Create("Ribbon").Add<DynamicMesh>();
    MeshData data;
    data.positions.resize(DynamicMesh::MaxVertices);
    data.triangles = {0, 1, 2};
    ribbon.SetData(data);
    EXPECT_EQ(Draw().size(), 1u) << "a mesh without bounds is always drawn";
    data.positions.emplace_back();
    LogCapture log;
    ribbon.SetData(data);
    // One vertex too many leaves the previous data in place instead of cutting the new data short.
    EXPECT_EQ(ribbon.Data().positions.size(), DynamicMesh::MaxVertices);
    EXPECT_EQ(log.Lines(), 1);
}

TEST(Material, IgnoresUnknownProperties)
{
    Material material("Lit");
    material.SetFloat("_Wobble", 3);
    EXPECT_FALSE(material.Has("_Wobble"));
    EXPECT_EQ(material.GetFloat("_Wobble", 7), 7);

    Material target("Lit");
    target.SetColour({0, 0, 0, 1});
    target.SetFloat("_Shininess", 0.1f);
    material.SetFloat("_Shininess", 0.5f);
    material.Blend(target, 0.25f);
    // A quarter of the way from 1 to 0 is 0.75, and from 0.5 to 0.1 it is 0.5 - 0.25 * 0.4 = 0.4.
    EXPECT_FLOAT_EQ(material.GetColour().r, 0.75f);
    EXPECT_FLOAT_EQ(material.GetFloat("_Shininess"), 0.4f);
    // The amount is limited to 1. Unlimited, 5 would take red from 1 to -4.
    material.Blend(target, 5);
    EXPECT_EQ(material.GetColour(), target.GetColour());
}

TEST(Camera, ConvertsBetweenWorldAndScreenPositions)
{
    World world;
    Screen::SetSize(1280, 720);
    auto& camera = SceneObject::Create("Camera").Add<Camera>();
    camera.Object().SetPose({1, 2, 3}, FromEuler({10, 30, 0}));
    const glm::vec3 ahead = camera.Object().PointToWorld({0, 0, 10});
    const glm::vec3 aheadRight = camera.Object().PointToWorld({2, 1, 10});
    EXPECT_NEAR(camera.WorldToScreen(ahead).x, 640, 0.01f);
    EXPECT_GT(camera.WorldToScreen(aheadRight).x, 700);
    // The screen's centre is at y = 360 and the point lies above the view axis, so a larger y
    // means higher up.
    EXPECT_GT(camera.WorldToScreen(aheadRight).y, 400);
    EXPECT_LT(camera.WorldToScreen(camera.Object().PointToWorld({0, 0, -5})).z, 0);

    // The z of a screen position carries the depth, which is why the way back can find the same
    // point, in perspective and in parallel projection.
    EXPECT_LT(Distance(camera.ScreenToWorld(camera.WorldToScreen(aheadRight)), aheadRight), 0.001f);
    camera.SetOrthographic(3);
    EXPECT_LT(Distance(camera.ScreenToWorld(camera.WorldToScreen(aheadRight)), aheadRight), 0.001f);
}

TEST(Graphics, PresentsEachFrameOnceWithOrWithoutDeferral)
{
    World world;
    NullDevice device;
    int shown = 0;
    Graphics graphics(world, device, [&] { ++shown; });
    int frame = 0;
    // Each pair holds the mode for one frame and the total shown after it. A deferred frame is
    // shown during the next one, so frame 3, which is not deferred, shows both frame 2 and itself
    // (1 to 3). Frame 5 is deferred again and adds nothing until frame 6.
    for (const auto& [isLate, shownByNow] :
         {std::pair(true, 0), {true, 1}, {false, 3}, {false, 4}, {true, 4}, {true, 5}})
    {
        graphics.SetDeferredPresenting(isLate);
        world.RunFrame(0);
        EXPECT_EQ(shown, shownByNow) << "after frame " << ++frame;
    }
}
