#include "engine/animation/ClipPlayer.h"
#include "engine/base/Log.h"
#include "engine/object/Template.h"
#include "game/data/YxCSVDataPool.h"
#include "game/factory/BuiltInDisplayModels.h"
#include "game/factory/DisplayModelLoader.h"

#include <gtest/gtest.h>

namespace
{
using engine::SceneObject;
using namespace game;

class DisplayModels : public testing::Test
{
protected:
    DisplayModels() { YxCSVDataPool::Init().LoadAllData(); }

    static void ExpectWholeKart(const SceneObject* kart, const std::string& body)
    {
        ASSERT_TRUE(kart);
        EXPECT_TRUE(kart->FindBelow(body));
        EXPECT_EQ(kart->FindBelow("M_Spoiler_C1")->ChildCount(), 1u);
        for (const std::string corner : {"FL", "FR", "RL", "RR"})
        {
            const SceneObject& wheel = kart->FindBelow("DiscBrake" + corner)->Child(0);
            EXPECT_LT(distance(wheel.Position(), kart->FindBelow("W" + corner)->Position()), 1e-4f);
            EXPECT_TRUE(wheel.FindBelow("Tyre" + corner.substr(1)));
            EXPECT_FALSE(wheel.FindBelow(corner.back() == 'L' ? "TyreR" : "TyreL"));
        }
    }

    engine::World m_World;
};
}    // namespace

TEST_F(DisplayModels, EveryKartAndDriverOfTheTablesHasOne)
{
    const engine::LogCapture log;
    SceneObject& stand = SceneObject::Create("Stand");
    stand.SetPosition({3, 1, 2});
    const YxCSVDataPool& tables = YxCSVDataPool::Init();
    for (const tagCarPartsInfo& body : tables.IfCarParts.data())
        ExpectWholeKart(DisplayModelLoader::LoadDisplayVehicle(body.i_code, 2, 2, 0, &stand),
                        body.s_Model);
    for (const tagCharacter& driver : tables.IfCharacter.data())
        EXPECT_TRUE(DisplayModelLoader::LoadDisplayCharacter(driver.i_Code, &stand));
    EXPECT_EQ(stand.Child(0).Position(), stand.Position());
    EXPECT_EQ(log.Text(), "");
}

TEST_F(DisplayModels, UnknownIdsShowTheFirstOfTheirKind)
{
    ExpectWholeKart(DisplayModelLoader::LoadDisplayVehicle(777, 777, 777, 777, nullptr),
                    "BodyClassic");
    EXPECT_EQ(DisplayModelLoader::LoadDisplayCharacter(777, nullptr)->Name(), "Fox");
    EXPECT_FALSE(DisplayModelLoader::LoadVehiclePart(eVehicleParts::BODY, 1, nullptr));
}

TEST_F(DisplayModels, TheOlderLoadersBuildTheSameKart)
{
    using enum ModelDisplayType;
    ExpectWholeKart(BuiltInDisplayModels::LoadDisplayVehicle({}, Detailed), "BodyClassic");
    ExpectWholeKart(BuiltInDisplayModels::LoadVehicle(2, 2, 2, 0, Simple), "BodyWedge");
    const SceneObject* const driver = BuiltInDisplayModels::LoadDisplayCharacter(1, Detailed);
    EXPECT_TRUE(driver->GetInSubtree<engine::ClipPlayer>()->IsPlaying("Stand"));
    EXPECT_FALSE(BuiltInDisplayModels::LoadDisplayCharacter(777, Detailed));
}
