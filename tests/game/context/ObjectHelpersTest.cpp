/*
 * Tests the helpers that find the bodywork materials of a kart and give an object a physics body.
 * Each test builds a few objects in a World of its own, which it creates before them.
 */
#include "engine/object/World.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/Renderer.h"
#include "game/context/YxGameGlobals.h"

#include <gtest/gtest.h>

using namespace engine;
using game::YxGameGlobals;

TEST(RaceContext, FindsTheBodyworkOfAnObject)
{
    World world;
    const auto material = [](const char* name, const char* shader)
    {
        auto made = std::make_shared<Material>(shader);
        made->SetName(name);
        return made;
    };
    const auto paint = material("nose", YxGameGlobals::CarShader);
    SceneObject& kart = SceneObject::Create("Kart");
    // Only the second material qualifies: the first has another shader, and the third has the car
    // shader but is ruled out by its name.
    kart.Add<MeshRenderer>().SetMaterials(
        {material("Tyre", "Lit"), paint, material("Glass_NO", YxGameGlobals::CarShader)});
    // The inactive child uses the same paint, which must still be listed only once.
    SceneObject& hidden = SceneObject::Create("Hidden", &kart);
    hidden.Add<MeshRenderer>().SetMaterials({paint});
    hidden.SetActive(false);

    EXPECT_EQ(YxGameGlobals::GetObjectSharedMaterials(&kart),
              std::vector<std::shared_ptr<const Material>>{paint});
    const auto own = YxGameGlobals::GetObjectMaterials(&kart);
    ASSERT_EQ(own.size(), 1u);
    EXPECT_NE(own.front(), paint) << "other karts keep their colour";
    EXPECT_TRUE(YxGameGlobals::GetObjectMaterials(nullptr).empty());
}

TEST(RaceContext, GivesAnObjectOneBodyWithoutGravity)
{
    World world;
    SceneObject& banana = SceneObject::Create("Banana");
    const RigidBody& body = YxGameGlobals::CreateRigAndLay(12, banana, true);
    EXPECT_TRUE(body.IsKinematic());
    // A second call reuses the body and changes its layer and kinematic state.
    EXPECT_EQ(&YxGameGlobals::CreateRigAndLay(11, banana, false), &body);
    EXPECT_FALSE(body.IsKinematic() || body.useGravity);
    EXPECT_EQ(banana.Layer(), 11);
    EXPECT_FALSE(YxGameGlobals::IsLocalSimPlayerObject(&banana));
}
