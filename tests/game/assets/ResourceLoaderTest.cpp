/*
 * Tests loading resources by path: at once, as all of one type in a folder, and asynchronously, as
 * tasks that a component runs while the world's frames advance. The second test's callback
 * collects the results, so that their number and order can be checked.
 */
#include "game/assets/ResourceLoader.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace game;

class ResourceLoaderTest : public testing::Test
{
protected:
    ResourceLoaderTest() { Content::SetFolder("content"); }

    World m_World;
};

TEST_F(ResourceLoaderTest, LoadsAllOfAKindInAFolder)
{
    const auto paints = ResourceLoader::LoadAll<Material>("Materials/Paint/Material");
    ASSERT_GT(paints.size(), 1u);
    EXPECT_EQ(paints.front()->Name(), "Blue_BB");
    // The folder holds materials, so asking for another type must find nothing.
    EXPECT_TRUE(ResourceLoader::LoadAll<Template>("Materials/Paint/Material").empty());
    EXPECT_TRUE(ResourceLoader::LoadAll<Material>("Nowhere").empty());
}

TEST_F(ResourceLoaderTest, InstantiateAsyncDeliversTheObjectInALaterFrame)
{
    SceneObject& parent = SceneObject::Create("Parent");
    SceneObject& gone = SceneObject::Create("Gone");
    parent.SetPosition({10, 0, 0});
    Component& host = parent.Add<Camera>();
    std::vector<SceneObject*> made;
    const auto note = [&](SceneObject* object) { made.push_back(object); };
    host.Run(ResourceLoader::InstantiateAsync("VehicleEffect/EFFECT_SHADOW", note, parent));
    host.Run(ResourceLoader::InstantiateAsync("VehicleEffect/Nothing", note, parent));
    host.Run(ResourceLoader::InstantiateAsync("VehicleEffect/EFFECT_SHADOW", note, gone));
    // The host sits on another object, so the request outlives its intended parent and must still
    // report, with null.
    gone.DestroyNow();
    EXPECT_TRUE(made.empty());
    m_World.RunSeconds(0.1);
    ASSERT_EQ(parent.ChildCount(), 1u);
    EXPECT_EQ(made, (std::vector<SceneObject*>{&parent.Child(0), nullptr, nullptr}));
    // The parent's 10 along x is added to the object's own 0.5 of height.
    EXPECT_EQ(parent.Child(0).Position(), glm::vec3(10, 0.5f, 0));
}
