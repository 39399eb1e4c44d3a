/*
 * Builds vehicles and drivers from lists of part numbers with YxFactory, then checks which node
 * each part hangs from, which components it gets and which materials its renderers show.
 * FactoryTest loads the tables and sets up a YxGM first, and its tests read the content as it
 * stands. FactoryContentTest adds a temporary copy of the content, so that a test can write its
 * own layouts, materials or textures before it asks for a car. Results are mostly looked up by
 * node name with FindBelow, so the tests depend on the names in the content's layouts.
 */
#include "engine/content/Content.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/data/HbItemDB.h"
#include "game/data/YxCSVDataPool.h"
#include "game/factory/YxFactory.h"
#include "game/presentation/kart/VehicleVisuals.h"
#include "game/presentation/kart/animation/YxCharacterAnimation.h"
#include "game/presentation/kart/animation/YxVehicleAnimation.h"
#include "game/presentation/kart/effects/YxNewEffect.h"
#include "game/vehicle/YxVehicleBase.h"

#include <fstream>
#include <gtest/gtest.h>
#include <unistd.h>

using namespace engine;
using namespace game;

namespace
{
class FactoryTest : public testing::Test
{
protected:
    FactoryTest()
    {
        // The folder is set anew for each test, because FactoryContentTest leaves it pointing to a
        // folder that its destructor deletes.
        Content::SetFolder("content");
        YxCSVDataPool::Init().LoadAllData();
        HbItemDB::Instance().Load();
        // With this pointer set, drivers get their animation. DriversAreAnimatedInRacesOnly clears
        // it to get the other case.
        YxGameGlobals::m_ScriptGM = SceneObject::Create("@GM").Add<YxGM>();
    }

    SceneObject& Make(const std::vector<int>& parts, DqPlayerType type = DqPlayerType::AI)
    {
        return *YxFactory::CreateVehicle(parts, type);
    }

    // Members are constructed before the constructor's body runs, so the world exists by the time
    // "@GM" is created.
    World m_World;
};

// The game's content, with some of the test's own files added.
class FactoryContentTest : public FactoryTest
{
protected:
    // The base constructor has already loaded the tables from the normal content. Only the assets
    // that are loaded later come from the temporary folder.
    FactoryContentTest()
    {
        std::filesystem::create_directory(m_Folder);
        // The path is made absolute because a relative link target would be resolved from the
        // folder of the link, not from the working directory.
        for (const auto& entry :
             std::filesystem::directory_iterator(std::filesystem::absolute("content")))
        {
            const std::filesystem::path name = entry.path().filename();
            // These folders are copied, since writing through a link would change the game's real
            // content. The others are only read, so a link is enough and much quicker.
            if (name == "Actors" || name == "Materials")    // folders that the tests write to
                std::filesystem::copy(entry, m_Folder / name,
                                      std::filesystem::copy_options::recursive);
            else
                std::filesystem::create_symlink(entry, m_Folder / name);
        }
        Content::SetFolder(m_Folder);
    }
    // remove_all deletes the links themselves and doesn't follow them, so the real content
    // survives.
    ~FactoryContentTest() override { std::filesystem::remove_all(m_Folder); }

    // Replaces the file if it exists, and creates the folders above it if they don't. The stream
    // is a temporary that closes at the end of its statement, so the text is complete on disk
    // before the test goes on.
    void Write(const std::string& name, const std::string& text)
    {
        std::filesystem::create_directories((m_Folder / name).parent_path());
        std::ofstream(m_Folder / name) << text;
    }
    // Writes a material that the test can identify by its shader.
    void WriteMaterial(const std::string& name, const std::string& shader)
    {
        // For example, the name "Materials/Paint/77" with the shader "paint" gives the file
        // Materials/Paint/77.material with { "paint": true, "shader": "paint" }.
        Write(name + ".material", R"({ "paint": true, "shader": ")" + shader + "\" }");
    }
    // The part must exist and have a renderer with a material. Nothing here checks that, so a
    // wrong name crashes the test instead of failing it.
    static std::string ShaderOf(const SceneObject& car, const char* part)
    {
        return car.FindBelow(part)->Get<Renderer>()->SharedMaterial()->Shader();
    }

    // The process id keeps test programs that run at the same time out of each other's folder.
    // Tests within one process can share the name, because each removes the folder when it ends.
    const std::filesystem::path m_Folder =
        testing::TempDir() + "factory" + std::to_string(getpid());
};
}    // namespace

TEST_F(FactoryTest, AttachesPartsToTheNodesOfTheBody)
{
    // The list starts with body, spoiler and wheels, and its fifth number is the paint. Here both
    // 2s stand for the Wedge parts.
    const SceneObject& car = Make({2, 2, 1, 0, 20900003});
    const SceneObject& body = *car.FindBelow("BodyWedge");
    EXPECT_EQ(body.Parent()->Name(), "BodyKeyRoot");
    EXPECT_EQ(car.FindBelow("SpoilerWedge")->Parent()->Name(), "M_Spoiler_C1");
    for (const std::string side : {"FL", "FR", "RL", "RR"})
    {
        const SceneObject& disc = *car.FindBelow("DiscBrake" + side);
        EXPECT_LT(Length(disc.Position() - body.FindBelow("W" + side)->Position()), 1e-4f);
        const SceneObject& wheel = disc.Child(0);
        // This is an ASSERT because the next line reads the first child, which must exist.
        ASSERT_EQ(wheel.ChildCount(), 1u) << "one tyre for each side";
        // The last letter tells left from right: the wheel at "FL" must carry a tyre whose name
        // ends in L.
        EXPECT_EQ(wheel.Child(0).Name().back(), side.back());
    }
    const Box hull = car.FindBelow("Collision")->Get<Collider>()->Bounds();
    EXPECT_GT(hull.Size().y, 0.3f);
}

TEST_F(FactoryTest, LeavesOutPartsThatAreMissing)
{
    // Body 0 still gives the Classic body, whereas 0 for the spoiler or the wheels leaves that
    // part out.
    const SceneObject& bare = Make({0, 0, 0});
    EXPECT_TRUE(bare.FindBelow("BodyClassic"));
    EXPECT_EQ(bare.FindBelow("M_Spoiler_C1")->ChildCount(), 0u);
    EXPECT_FALSE(bare.FindBelowContaining("Tyre"));

    // The unknown spoiler 77 is skipped without stopping the parts that come after it: wheels 2
    // are still mounted.
    const SceneObject& kartWithUnknownSpoiler = Make({1, 77, 2});
    EXPECT_TRUE(kartWithUnknownSpoiler.FindBelow("Tyre_WheelWedge"));
    EXPECT_FALSE(YxFactory::CreateCharacter(77));
    EXPECT_EQ(YxFactory::CreateCharacter(3)->Name(), "Frog");
}

TEST_F(FactoryTest, PaintsBodyworkOnly)
{
    // The parts are given by long ids here instead of small numbers. The first one leads to the
    // Classic body all the same, as the lookup of "Classic_BB" below shows.
    const SceneObject& car = Make({20000000, 20300000, 20600000});
    YxFactory::SetVehiclePaints(car, 20900003, DqPlayerType::AI);
    YxFactory::SetVehiclePaints(car, 12345, DqPlayerType::AI);    // unknown, so the paint is kept
    int painted = 0;
    // Counts material slots, not renderers, because one renderer can have several materials of
    // which only some are paint.
    for (const Renderer* renderer : car.GetAllInSubtree<Renderer>())
        for (size_t slot = 0; slot < renderer->MaterialCount(); ++slot)
            if (const auto material = renderer->SharedMaterial(slot); material->IsPaint())
            {
                EXPECT_EQ(material->Name(), "Mint_BB");
                ++painted;
            }
    // Without a painted slot the loop would check nothing and the test would pass for no reason.
    EXPECT_GT(painted, 0);
    const auto& listed = car.Get<VehicleVisuals>()->m_ListModelMaterial;
    // The car's own list must have one entry for each painted slot, with the body's material
    // first.
    ASSERT_EQ(std::ssize(listed), painted);
    EXPECT_EQ(listed.front(), car.FindBelow("Classic_BB")->Get<Renderer>()->SharedMaterial());
    EXPECT_EQ(YxFactory::GetColor(20900003),
              Content::Load<Material>("Materials/Paint/Material/Mint_BB")->GetColour());
}

TEST_F(FactoryTest, PlayerTypeDeterminesAKartsComponents)
{
    using enum DqPlayerType;
    // AI appears twice, shown and hidden. END is the odd one out: it gets an animation although it
    // has no YxVehicleBase.
    const struct
    {
        DqPlayerType type;
        bool isShown, hasCar, hasAnimation, hasEffects;
    } cases[] = {{LOCAL, true, true, true, true},     {REMOTE, true, true, true, true},
                 {AI, true, true, true, true},        {GHOST, true, true, true, false},
                 {DISPLAY, true, true, false, false}, {END, true, false, true, false},
                 {AI, false, true, false, false}};
    for (const auto& each : cases)
    {
        SCOPED_TRACE(EnumName(each.type));
        const SceneObject& car =
            *YxFactory::CreateVehicle(std::array{1, 1, 1}, each.type, {.isShown = each.isShown});
        EXPECT_EQ(bool(car.Get<YxVehicleBase>()), each.hasCar);
        // A hidden car keeps its YxVehicleBase but has no visuals. For the last row this expects
        // true && false, which is false.
        EXPECT_EQ(bool(car.Get<VehicleVisuals>()), each.hasCar && each.isShown);
        EXPECT_EQ(bool(car.Get<YxVehicleAnimation>()), each.hasAnimation);
        EXPECT_EQ(bool(car.Get<YxVehicleEffect>()), each.hasEffects);
        // YxVehicleEffect sits on the car itself, but the YxNewEffect components may sit on nodes
        // below it, so the whole subtree is searched.
        EXPECT_EQ(bool(car.GetInSubtree<YxNewEffect>()), each.hasEffects);
    }
}

TEST_F(FactoryTest, HangsEffectsOntoBodyAndExhausts)
{
    const SceneObject& car = *YxFactory::CreateVehicle(1, 1, 1, 0, DqPlayerType::AI);
    const VehicleVisuals& visuals = *car.Get<VehicleVisuals>();
    EXPECT_EQ(visuals.m_BodyRenderer->Object().Name(), "Classic_BB");
    EXPECT_EQ(visuals.m_ObjVehicleEffect->Name(), "EFFECT_BODY2");
    EXPECT_EQ(visuals.m_ObjVehicleEffect->Parent()->Name(), "MainRoot");
    // Both entries are read below, so the test must stop here if there are fewer.
    ASSERT_EQ(visuals.m_ListObjEffectMuffler.size(), 2u);
    EXPECT_TRUE(visuals.m_ListObjEffectMuffler[0]->FindBelow("BOOSTON_LEVEL1_FLAME_Z"));
    EXPECT_TRUE(visuals.m_ListObjEffectMuffler[1]->FindBelow("BOOSTON_LEVEL1_FLAME_Z2"));
    // Looks at a node below the effect's root, to show that the layer is set for the children too.
    EXPECT_EQ(visuals.m_ListObjEffectMuffler[1]->FindBelow("Tongue")->Layer(), m_LayerVehicle);
}

TEST_F(FactoryTest, RegularlyUnloadsUnusedAssets)
{
    // Starts just below the limit, so that two creations are enough: the first leaves the template
    // loaded, the second unloads it and sets the counter back to 0.
    YxFactory::ms_nVehicleCreateCount = 19;
    // A weak pointer observes the template without keeping it in use. A shared one would stop it
    // from ever expiring.
    const std::weak_ptr<Template> boneTemplate = YxFactory::LoadCharacterBone(1, true);
    Make({1});
    EXPECT_FALSE(boneTemplate.expired());
    const SceneObject& model = *YxFactory::CreateVehicleTest(std::array{1, 1, 1}, false);
    EXPECT_TRUE(boneTemplate.expired());
    EXPECT_EQ(YxFactory::ms_nVehicleCreateCount, 0);
    EXPECT_FALSE(model.Get<YxVehicleBase>());
    EXPECT_TRUE(model.FindBelow("TyreL"));
}

TEST_F(FactoryTest, DriversAreAnimatedInRacesOnly)
{
    const SceneObject& racing = *YxFactory::CreateCharacter(1);
    EXPECT_TRUE(racing.Get<YxCharacterAnimation>());
    EXPECT_EQ(racing.Layer(), m_LayerCharacter);

    YxGameGlobals::m_ScriptGM = nullptr;
    // The array is indexed by DqCharacterPartsType and is zero except for the face. Face 3 gives
    // the Frog, just as CreateCharacter(3) does.
    std::array<int, 12> parts{};
    parts[size_t(DqCharacterPartsType::FACE)] = 3;
    const SceneObject& shown = *YxFactory::CreateCharacter(parts);
    EXPECT_EQ(shown.Name(), "Frog");
    EXPECT_FALSE(shown.Get<YxCharacterAnimation>());
    // The list does hold a 3, but not in the place of the face, so no driver is made.
    EXPECT_FALSE(YxFactory::CreateCharacter(std::array{0, 3})) << "a character needs a face";
}

TEST_F(FactoryContentTest, ItemContainersTakePrecedenceOverNodeNames)
{
    // The container names "Tail" and "Hub", while nodes with the usual names "M_Spoiler_C1" and
    // "WFL" exist as well. Only "Hub" is moved, so the position of a tyre tells which node was
    // used.
    const std::string body = R"({ "name": "Body",
        "components": [ { "type": "YxVehicleItemObjectContainer", "SpoilerRoot": "Tail", "WFL": "Hub" } ],
        "children": [ { "name": "M_Spoiler_C1" }, { "name": "Tail" }, { "name": "WFL" }, { "name": "WFR" },
                      { "name": "Hub", "position": [-2, 0, 0] },
                      { "name": "Glow", "components": [ { "type": "YxNewEffect" } ] } ] })";
    Write("Actors/Vehicles/Play/Prefabs/BodyClassic.json", body);
    const SceneObject& car = Make({1, 1, 1});
    EXPECT_EQ(car.FindBelow("SpoilerClassic")->Parent()->Name(), "Tail");
    EXPECT_EQ(car.FindBelow("TyreL")->Position().x, -2);
    // The container has no entry for the right front wheel. The node "WFR" is there, but it isn't
    // used as a substitute.
    EXPECT_FALSE(car.FindBelow("TyreR")) << "the body has no node for this tyre";
    EXPECT_TRUE(car.FindBelow("Glow")->IsActive());
    EXPECT_FALSE(Make({1}, DqPlayerType::DISPLAY).FindBelow("Glow")->IsActive());

    // CreateVehicleTest goes by node names even though the body has a container, so the spoiler
    // moves to "M_Spoiler_C1" and the right tyre appears.
    const SceneObject& model = *YxFactory::CreateVehicleTest(std::array{1, 1, 1}, false);
    EXPECT_EQ(model.FindBelow("SpoilerClassic")->Parent()->Name(), "M_Spoiler_C1");
    EXPECT_TRUE(model.FindBelow("TyreR"));
    EXPECT_FALSE(car.Get<VehicleVisuals>()->m_BodyRenderer)
        << "only the spoiler has a renderer, not the body";
}

TEST_F(FactoryContentTest, ShowroomNeverTakesTheRaceVersionOfAPaint)
{
    // Both files are versions of the same paint, so only the shader tells which one was picked.
    WriteMaterial("Materials/Paint/Play/Material/Mint_BB", "race");
    WriteMaterial("Materials/Paint/Display/Material/Mint_BB", "showroom");
    const SceneObject& car = Make({1});
    YxFactory::SetVehiclePaints(car, 20900003, DqPlayerType::AI);
    EXPECT_EQ(ShaderOf(car, "Classic_BB"), "race");
    // Repaints the same car with the same id. Only the player type differs, so it alone must
    // decide the version.
    YxFactory::SetVehiclePaints(car, 20900003, DqPlayerType::DISPLAY);
    EXPECT_EQ(ShaderOf(car, "Classic_BB"), "showroom");
}

TEST_F(FactoryContentTest, SpoilerUsesTheChosenPaintOrTheBodysMaterial)
{
    WriteMaterial("Materials/Paint/77", "paint");
    WriteMaterial("Materials/Paint/77_Dq", "trim");
    WriteMaterial("Actors/Vehicles/Play/Materials/2_P_BB", "own");
    const SceneObject& car = Make({2, 2});
    // Gives the spoiler a renderer whose name ends in "_Dq", so that there is a place where
    // "77_Dq" can show up.
    SceneObject::Create("Trim_Dq", car.FindBelow("SpoilerWedge")).Add<MeshRenderer>();
    // Repaints the car and returns the shader that the spoiler has afterwards. The calls below
    // depend on their order, since each starts from the result of the one before.
    const auto paint = [&](int id)
    {
        YxFactory::SetVehiclePaint(*car.Get<YxVehicleBase>(), std::array{2, 2, 0, 0, id});
        return ShaderOf(car, "WedgeSpoiler_BB");
    };
    EXPECT_EQ(paint(77), "paint");
    EXPECT_EQ(ShaderOf(car, "Trim_Dq"), "trim");
    // -1 keeps the present paint, which is still 77 from the call above.
    EXPECT_EQ(paint(-1), "paint");
    // 0 takes the paint off again, and the spoiler gets the material 2_P_BB.
    EXPECT_EQ(paint(0), "own");
    EXPECT_EQ(ShaderOf(car, "Wedge_BB"), "Gloss");
}

TEST_F(FactoryContentTest, ReplacedTexturesReachSharedMaterials)
{
    std::filesystem::create_directories(m_Folder / "Actors/Vehicles/Play/Textures");
    // Another picture under the name of the texture that the material already uses, so the
    // replacement can only be found by its name.
    std::filesystem::copy(m_Folder / "Effects/Star.png",
                          m_Folder / "Actors/Vehicles/Play/Textures/Dot.png");
    const auto material = std::make_shared<Material>();
    const auto originalTexture = Content::Load<Texture>("Effects/Dot");
    material->SetTexture("_MainTex", originalTexture);
    SceneObject& part = SceneObject::Create("Part");
    SceneObject::Create("Skin", &part).Add<SkinnedRenderer>().SetMaterial(material);
    YxFactory::ChangeMeshRendererMaterials(&part);
    // The skin has a SkinnedRenderer, so the function for mesh renderers must leave its material
    // alone.
    EXPECT_EQ(material->GetTexture("_MainTex"), originalTexture);
    YxFactory::ChangeSkinedMeshRendererMaterials(&part);
    // Checks the material that the test created, not the renderer's, because the texture must
    // change in the shared object itself.
    EXPECT_EQ(material->GetTexture("_MainTex"),
              Content::Load<Texture>("Actors/Vehicles/Play/Textures/Dot"));
}
