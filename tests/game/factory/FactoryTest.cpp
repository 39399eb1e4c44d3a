#include "engine/content/Content.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/data/HbItemDB.h"
#include "game/data/YxCSVDataPool.h"
#include "game/factory/YxFactory.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace game;

namespace
{
class FactoryTest : public testing::Test
{
protected:
    FactoryTest()
    {
        Content::SetFolder(SOURCE_FOLDER "/content");
        YxCSVDataPool::Init().LoadAllData();
        HbItemDB::Instance().Load();
        YxGameGlobals::m_ScriptGM = SceneObject::Create("@GM").Add<YxGM>();
    }

    SceneObject& Make(const std::vector<int>& parts, DqPlayerType type = DqPlayerType::AI)
    {
        return *YxFactory::CreateVehicle(parts, type);
    }

    World m_World;
};
}    // namespace

TEST_F(FactoryTest, HangsPartsWhereTheBodyWantsThem)
{
    const SceneObject& car = Make({2, 2, 1, 0, 20900003});
    const SceneObject& body = *car.FindBelow("BodyWedge");
    EXPECT_EQ(body.Parent()->Name(), "BodyKeyRoot");
    EXPECT_EQ(car.FindBelow("SpoilerWedge")->Parent()->Name(), "M_Spoiler_C1");
    for (const std::string side : {"FL", "FR", "RL", "RR"})
    {
        const SceneObject& disc = *car.FindBelow("DiscBrake" + side);
        EXPECT_LT(Length(disc.Position() - body.FindBelow("W" + side)->Position()), 1e-4f);
        const SceneObject& wheel = disc.Child(0);
        ASSERT_EQ(wheel.ChildCount(), 1u) << "one tyre for each side";
        EXPECT_EQ(wheel.Child(0).Name().back(), side.back());
    }
    const Box hull = car.FindBelow("Collision")->Get<Collider>()->Bounds();
    EXPECT_GT(hull.Size().y, 0.3f);
}

TEST_F(FactoryTest, LeavesOutPartsThatAreMissing)
{
    const SceneObject& bare = Make({0, 0, 0});
    EXPECT_TRUE(bare.FindBelow("BodyClassic"));
    EXPECT_EQ(bare.FindBelow("M_Spoiler_C1")->ChildCount(), 0u);
    EXPECT_FALSE(bare.FindBelowContaining("Tyre"));

    const SceneObject& strange = Make({1, 77, 2});
    EXPECT_TRUE(strange.FindBelow("Tyre_WheelWedge"));
    EXPECT_FALSE(YxFactory::CreateCharacter(77));
    EXPECT_EQ(YxFactory::CreateCharacter(3)->Name(), "Frog");
}

TEST_F(FactoryTest, PaintsBodyworkOnly)
{
    const SceneObject& car = Make({20000000, 20300000, 20600000});
    YxFactory::SetVehiclePaints(car, 20900003);
    YxFactory::SetVehiclePaints(car, 12345);    // unknown: the paint stays
    int painted = 0;
    for (const Renderer* renderer : car.GetAllInSubtree<Renderer>())
        for (size_t slot = 0; slot < renderer->MaterialCount(); ++slot)
            if (const auto material = renderer->SharedMaterial(slot); material->IsPaint())
            {
                EXPECT_EQ(material->Name(), "Mint_BB");
                ++painted;
            }
    EXPECT_GT(painted, 0);
    EXPECT_EQ(YxFactory::GetColor(20900003),
              Content::Load<Material>("Actors/Vehicles/Play/Materials/Mint_BB")->GetColour());
}
