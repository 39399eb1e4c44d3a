/*
 * Builds display models of karts and drivers from the data tables and checks how their parts fit
 * together. A plain fixture works on the real content, while a derived one works on a copy in
 * which single templates can be replaced or removed. ExpectCompleteKart() holds the checks that
 * apply to karts from either loader. The tables have to be loaded before a model is requested,
 * which the base fixture does.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/object/Template.h"
#include "engine/storage/Files.h"
#include "game/core/logs/Log.h"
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
    // The loaders look up models by ID in these tables, and the tests walk through their rows.
    DisplayModels() { YxCSVDataPool::Init().LoadAllData(); }

    // ASSERT_TRUE leaves only this function, so a missing kart is reported and a calling loop goes
    // on with the next one.
    static void ExpectCompleteKart(const SceneObject* kart, const std::string& body)
    {
        ASSERT_TRUE(kart);
        EXPECT_TRUE(kart->FindBelow(body));
        EXPECT_EQ(kart->FindBelow("M_Spoiler_C1")->ChildCount(), 1u);
        for (const std::string corner : {"FL", "FR", "RL", "RR"})
        {
            const SceneObject& wheel = kart->FindBelow("DiscBrake" + corner)->Child(0);
            // The wheel hangs below the brake disc but has to sit where the kart's own marker is,
            // to a tenth of a millimetre.
            EXPECT_LT(distance(wheel.Position(), kart->FindBelow("W" + corner)->Position()), 1e-4f);
            // The corner's second letter is the side: FL gives L, so TyreL must be there and TyreR
            // must not.
            EXPECT_TRUE(wheel.FindBelow("Tyre" + corner.substr(1)));
            EXPECT_FALSE(wheel.FindBelow(corner.back() == 'L' ? "TyreR" : "TyreL"));
        }
    }

    engine::World m_World;
};

// Uses copies of the actors' templates, which the test can damage.
class DamagedDisplayModels : public DisplayModels
{
protected:
    // Only Actors is really copied, as the tests write there. The other entries are links to the
    // real content and must not be written through.
    DamagedDisplayModels()
    {
        namespace fs = std::filesystem;
        Log::LoadLogConfig();
        fs::create_directories(m_Folder);
        for (const auto& entry : fs::directory_iterator(m_Content))
            if (entry.path().filename() == "Actors")
                fs::copy(entry.path(), m_Folder / "Actors", fs::copy_options::recursive);
            else
                fs::create_symlink(entry.path(), m_Folder / entry.path().filename());
    }
    ~DamagedDisplayModels() override
    {
        // The folder setting outlives the fixture, so it goes back before the copy is deleted.
        engine::Content::SetFolder(m_Content);
        engine::DeleteFile(m_Folder);
    }

    // Replaces the model's template with `text`, or removes it if `text` is empty, then loads a
    // kart.
    SceneObject* LoadKartWith(const std::string& model, const std::string& text)
    {
        // Changes stay in the copy until the fixture ends, so several calls in one test add up.
        const auto file = m_Folder / "Actors/Vehicles/DisPlay/Prefabs" / (model + ".json");
        if (text.empty())
            engine::DeleteFile(file);
        else
            engine::WriteFile(file, text);
        engine::Content::SetFolder(m_Folder);
        return DisplayModelLoader::LoadDisplayVehicle(1, 1, 1, 0, nullptr);
    }

private:
    // Read before the tests switch folders. It is absolute because it serves as the target of
    // links, which would resolve a relative path from their own place.
    const std::filesystem::path m_Content = std::filesystem::absolute(engine::Content::Folder());
    const std::filesystem::path m_Folder = engine::PersistentFolder() / "spoilt";
};
}    // namespace

TEST_F(DisplayModels, EveryKartAndDriverHasADisplayModel)
{
    const engine::LogCapture log;
    SceneObject& stand = SceneObject::Create("Stand");
    // Away from the origin, so a model that ignores its parent's position is noticed below.
    stand.SetPosition({3, 1, 2});
    const YxCSVDataPool& tables = YxCSVDataPool::Init();
    for (const tagCarPartsInfo& body : tables.IfCarParts.data())
        ExpectCompleteKart(DisplayModelLoader::LoadDisplayVehicle(body.i_code, 2, 2, 0, &stand),
                           body.s_Model);
    for (const tagCharacter& driver : tables.IfCharacter.data())
        EXPECT_TRUE(DisplayModelLoader::LoadDisplayCharacter(driver.i_Code, &stand));
    EXPECT_EQ(stand.Child(0).Position(), stand.Position());
    EXPECT_EQ(log.Text(), "");
}

TEST_F(DisplayModels, DriversStandOnTheirOriginAndSitWithTheirHandsOnTheWheel)
{
    const SceneObject& kart = *DisplayModelLoader::LoadDisplayVehicle(1, 1, 1, 0, nullptr);
    // The kart stands still throughout, so one reading serves for all drivers.
    const glm::vec3 wheel = kart.FindBelow("M_Handle_C1")->Position();
    for (const tagCharacter& row : YxCSVDataPool::Init().IfCharacter.data())
    {
        SCOPED_TRACE(row.s_Name);
        SceneObject& driver = *DisplayModelLoader::LoadDisplayCharacter(row.i_Code, nullptr);
        driver.Get<engine::ClipPlayer>()->Play("Stand");
        m_World.RunSeconds(0.5);
        // The ankle is 8 cm above the ground.
        EXPECT_NEAR(driver.FindBelow("Foot_L")->Position().y, 0.08f, 0.01f);

        // Keeping the local placement moves the driver along into the cockpit; keeping the world
        // placement would leave him standing at the origin.
        driver.SetParent(kart.FindBelow("CockpitRoot"), engine::Keep::LocalPlacement);
        driver.Get<engine::ClipPlayer>()->Play("StandW");
        m_World.RunSeconds(0.5);
        for (const char* const hand : {"Hand_L", "Hand_R"})
            EXPECT_NEAR(distance(driver.FindBelow(hand)->Position(), wheel), 0.125f, 0.02f);
    }
}

TEST_F(DisplayModels, UnknownIdsShowTheFirstOfTheirKind)
{
    ExpectCompleteKart(DisplayModelLoader::LoadDisplayVehicle(777, 777, 777, 777, nullptr),
                       "BodyClassic");
    EXPECT_EQ(DisplayModelLoader::LoadDisplayCharacter(777, nullptr)->Name(), "Fox");
    // No such fallback here: a body is refused as a single part, even with ID 1, which exists.
    EXPECT_FALSE(DisplayModelLoader::LoadVehiclePart(eVehicleParts::BODY, 1, nullptr));
}

TEST_F(DisplayModels, BuiltInLoadersBuildCompleteKartsAndDrivers)
{
    using enum ModelDisplayType;
    // Empty IDs lead to the first body, while body 2 below gives another model, so the ID really
    // is used.
    ExpectCompleteKart(BuiltInDisplayModels::LoadDisplayVehicle({}, Detailed), "BodyClassic");
    ExpectCompleteKart(BuiltInDisplayModels::LoadVehicle(2, 2, 2, 0, Simple), "BodyWedge");
    const SceneObject* const driver = BuiltInDisplayModels::LoadDisplayCharacter(1, Detailed);
    EXPECT_TRUE(driver->GetInSubtree<engine::ClipPlayer>()->IsPlaying("Stand"));
    // Unlike DisplayModelLoader, which shows the first driver, this loader returns null for an
    // unknown ID.
    EXPECT_FALSE(BuiltInDisplayModels::LoadDisplayCharacter(777, Detailed));
}

TEST_F(DamagedDisplayModels, AWheelKeepsOnlyTheNodesForItsSide)
{
    // Hub belongs to neither side and is dropped as well, so a wheel on the left keeps RimL alone.
    const SceneObject* const kart = LoadKartWith(
        "WheelClassic",
        R"({ "children": [ { "name": "RimL" }, { "name": "Hub" }, { "name": "RimR" } ] })");
    ASSERT_TRUE(kart);
    for (const std::string corner : {"FL", "RR"})
    {
        const SceneObject& wheel = kart->FindBelow("DiscBrake" + corner)->Child(0);
        ASSERT_EQ(wheel.ChildCount(), 1u);
        EXPECT_EQ(wheel.Child(0).Name(), "Rim" + corner.substr(1));
    }
}

TEST_F(DamagedDisplayModels, KartsLoadWithoutWheelsButNotWithoutOtherParts)
{
    SceneObject* const wheelless = LoadKartWith("WheelClassic", "");
    ASSERT_TRUE(wheelless);
    // Removed at once, because the loop below expects a scene without any objects.
    wheelless->DestroyNow();

    // Removals add up: in the last round wheel, spoiler, body and bone are all missing, and the
    // line about the bone must still appear.
    for (const auto& [model, line] :
         {std::pair("SpoilerClassic", "LoadVehicleSpoiler for 1 failed"),
          {"BodyClassic", "LoadVehicleBody for 1 failed"},
          {"Bone20000000", "no bone for vehicle 20000000!"}})
    {
        const engine::LogCapture log;
        EXPECT_FALSE(LoadKartWith(model, ""));
        EXPECT_TRUE(log.Has(line)) << log.Text();
        // A failed load must clear away the parts that it had already created.
        EXPECT_TRUE(m_World.ActiveScene().Roots().empty()) << model;
    }
}
