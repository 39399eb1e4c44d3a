/*
 * Checks the smaller displays of cars and drivers outside the main showroom: the viewers of a game
 * room, the players for a single model's clips, the billboard and the developers' viewer. Most
 * tests create the component themselves, hand it a model and let the world run, since clips,
 * textures and rotations change with the frames. Handles tell whether a model or viewer still
 * exists, and Watch records the order of the clips. The room's viewers come from one shared row
 * and are asked for by place number.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/render/Camera.h"
#include "engine/storage/Files.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/factory/DisplayModelLoader.h"
#include "game/showroom/HbCharacterAnimationSquare.h"
#include "game/showroom/HbVehicleAnimationDisplay.h"
#include "game/showroom/HbViewer.h"
#include "game/showroom/YxBillboard.h"
#include "game/showroom/YxGameRoomModelViewer.h"
#include "tests/game/showroom/ShowroomFixture.h"

using namespace engine;
using namespace game;

TEST_F(ShowroomTest, EachPlaceOfARoomHasOneViewerUntilItIsDestroyed)
{
    YxGameRoomModelViewer& row = *YxGameRoomModelViewer::Get();
    // The valid places are 0 to 5; a number outside them gives no viewer.
    EXPECT_FALSE(row.GetModelViewer(-1) || row.GetModelViewer(6));
    const Handle viewer = row.GetModelViewer(5);
    EXPECT_EQ(row.GetModelViewer(5), viewer.Get());
    EXPECT_NE(row.GetModelViewer(4)->Object().Position(), viewer->Object().Position());

    TextureWidget& picture = SceneObject::Create("Picture").Add<TextureWidget>();
    viewer->Initialize(picture);
    viewer->ShowViewer(true);
    // The picture shows the viewer's models by using the target of its camera as texture.
    EXPECT_EQ(picture.GetTexture(), viewer->Object().GetInSubtree<Camera>()->Target());

    viewer->Object().Destroy();
    // The row must notice that its viewer is gone and not hand it out again.
    EXPECT_NE(row.GetModelViewer(5), viewer.Get());
    m_World.RunFrame(1.0 / 60);
    // The picture loses its texture with the frame after the destruction, so it doesn't keep the
    // image of a viewer that no longer exists.
    EXPECT_FALSE(picture.GetTexture());
}

TEST_F(ShowroomTest, ViewerModelsAreHiddenFromOtherCamerasAndTheDriverIdles)
{
    YxModelViewer& viewer = *YxGameRoomModelViewer::Get()->GetModelViewer(0);
    viewer.LoadCharacter(2);
    viewer.LoadVehicle(std::array{2, 2, 2, 0});
    const Handle driver = viewer.LoadedCharacter(), car = viewer.LoadedVehicle();
    viewer.LoadCharacter(2);
    viewer.LoadVehicle(std::array{2, 1, 1, 0});
    // Loading the same driver again, or a car that differs only in its other parts, must keep the
    // existing models. Both handles would be false otherwise.
    ASSERT_TRUE(driver && car);
    for (SceneObject* const model : {driver.Get(), car.Get()})
        for (const SceneObject* const node : model->Subtree())
        {
            // Layer gives a number and the cameras hold a bit mask, so layer 3 becomes 8. Each
            // node has a layer of its own, which is why the whole subtree is checked.
            const uint32_t layer = 1u << node->Layer();
            EXPECT_TRUE(viewer.Object().GetInSubtree<Camera>()->Layers() & layer);
            EXPECT_FALSE(
                (Showroom().modelCamera->Layers() | Showroom().popupModelCamera->Layers()) & layer);
        }

    const ClipPlayer& clips = *driver->Get<ClipPlayer>();
    const auto doing = [&]
    { return clips.IsPlaying("Idle1") || clips.IsPlaying("Idle2") ? "idles" : "stands"; };
    // The first idle clip must not begin within 4.9 seconds. It follows in the next 11, after
    // which the driver stands again.
    EXPECT_EQ(Watch(4.9, doing), "stands");
    EXPECT_TRUE(Watch(11, doing).starts_with("stands idles stands"));

    const LogCapture log;
    // A car needs four numbers. With two, nothing is loaded, one line is logged, and the previous
    // car is gone as well.
    viewer.LoadVehicle(std::array{1, 1});
    EXPECT_FALSE(car || viewer.LoadedVehicle());
    EXPECT_EQ(log.Lines(), 1);
}

TEST_F(ShowroomTest, DriversSideBySideDontMoveInStep)
{
    std::set<float> times;
    for (int slot = 0; slot < 3; ++slot)
        YxGameRoomModelViewer::Get()->GetModelViewer(slot)->LoadCharacter(1);
    m_World.RunSeconds(0.1);
    for (int slot = 0; slot < 3; ++slot)
        times.insert(YxGameRoomModelViewer::Get()
                         ->GetModelViewer(slot)
                         ->LoadedCharacter()
                         ->Get<ClipPlayer>()
                         ->Time("Stand"));
    // The viewers run through the same frames, so three different times mean that their clips
    // began at different points. A set drops equal values.
    EXPECT_EQ(times.size(), 3u);
}

TEST_F(ShowroomTest, AnActionPlaysOnceAndGivesWayToTheStandingPose)
{
    using enum CharacterActionType;
    auto& player = SceneObject::Create("Square").Add<HbCharacterAnimationSquare>();
    const auto watch = [&](double seconds)
    { return Watch(seconds, [&] { return player.CurrentAnimation(); }); };
    SceneObject* const driver = DisplayModelLoader::LoadDisplayCharacter(1, nullptr);

    player.Initialize(driver, false);
    EXPECT_EQ(player.GetCharacterActionTypeName(StandW), "StandW");
    player.PlayAnimation(player.GetCharacterActionTypeName(Greeting1), false);
    // The jump is requested while the greeting still plays. It must not show up in the sequence
    // below.
    player.PlayAnimation(player.GetCharacterActionTypeName(jump), false);
    EXPECT_TRUE(watch(12).starts_with("Greeting1 Stand Idle2 Stand"));

    player.Initialize(driver, true);
    EXPECT_EQ(player.CurrentAnimation(), "StandW");
    // With true, Initialize selects the seated clips, and names are looked up with a W at the end.
    // Greeting1 becomes Greeting1W, but StandW has no such counterpart and gives an empty name.
    EXPECT_EQ(player.GetCharacterActionTypeName(StandW), "");
    player.PlayAnimationNoBlend(player.GetCharacterActionTypeName(Greeting1), true);
    m_World.RunSeconds(0.5);
    // Playing backwards from 1 s, the clip is at 0.5 s after half a second.
    EXPECT_NEAR(driver->Get<ClipPlayer>()->Time("Greeting1W"), 0.5f, 0.05f)
        << "the clip plays in reverse, from 1 s";
    // Unlike the greeting above, the reversed clip doesn't give way to a standing pose when it is
    // over.
    EXPECT_EQ(watch(8), "Greeting1W");
}

TEST_F(ShowroomTest, ACarsClipIsNeverCutShort)
{
    auto& player = SceneObject::Create("Garage").Add<HbVehicleAnimationDisplay>();
    player.Init(*DisplayModelLoader::LoadDisplayVehicle({1, 1, 1, 0}, nullptr));
    // The first clip doesn't exist and is passed over, the second starts, and the third comes
    // while the second is running and is dropped. The standing clip follows by itself.
    for (const char* const clip : {"Somersault", "ChangeTire1", "Greeting1"})
        player.PlayAnimation(clip);
    EXPECT_EQ(Watch(5, [&] { return player.CurrentClip(); }), "ChangeTire1 GarageStand1");
}

TEST_F(ShowroomTest, ABillboardFacesTheCameraWhileItIsNear)
{
    SceneObject& camera = Camera::Main()->Object();
    // The camera is 3 to the side of the signs and 3 above them, about 4.24 away, and has a
    // rotation of its own to tell copying from facing.
    camera.SetPose({3, 3, 0}, FromEuler({20, 30, 0}));
    const struct
    {
        bool isForced, isUI;
        int distance;
        glm::vec3 angles;
    } cases[] = {{false, false, 0, {10, 90, 0}},
                 {false, true, 5, {10, 270, 0}},
                 {true, true, 0, {20, 30, 0}},
                 {true, false, 0, {-45, 90, 0}},
                 {true, false, 4, {10, 0, 0}}};
    for (const auto& each : cases)
    {
        SceneObject& sign = SceneObject::Create("Sign");
        sign.SetEuler({10, 0, 0});
        YxBillboard& board = sign.Add<YxBillboard>();
        board.IsForceCamera = each.isForced;
        board.IsUI = each.isUI;
        board.Distance = each.distance;
        board.m_DisObject = SceneObject::Create("Words", &sign);
        m_World.RunSeconds(0.1);
        EXPECT_LT(AngleBetween(sign.Rotation(), FromEuler(each.angles)), 0.1f) << &each - cases;
        EXPECT_EQ(board.m_DisObject->IsActive(), each.distance != 4);
    }
}

TEST_F(ShowroomTest, TheDevelopersViewerHasOneCarAndListsEveryHundredthId)
{
    const std::filesystem::path content = Content::Folder();
    WriteFile(PersistentFolder() / "assetbundleres_csv_itemdb/Parts.txt",
              "Key\ti_Class\n20000300\t1\n20000000\t1\n20000050\t1\n20100000\t1\n20600100\t1\n");
    // Folder and item table are global. The real folder returns before the viewer is created, and
    // the table is emptied once the viewer has read it.
    Content::SetFolder(PersistentFolder());
    HbItemDB::Instance().Clear();
    HbItemDB::Instance().Load();
    Content::SetFolder(content);

    HbViewer& viewer = SceneObject::Create("Viewer").Add<HbViewer>();
    // The viewer fills its lists and builds its first car during this frame.
    m_World.RunFrame(1.0 / 60);
    HbItemDB::Instance().Clear();
    // The list is sorted, unlike the table. 20000050 is left out because it isn't a multiple of
    // 100, and 20100000 because it belongs to another kind of part.
    EXPECT_EQ(viewer.m_ListIDBody, (std::vector{20000000, 20000300}));
    EXPECT_EQ(viewer.m_ListIDWheel, std::vector{20600100});

    const Handle<SceneObject> first = viewer.m_Vehicle;
    ASSERT_TRUE(first);
    viewer.CreateVehicle();
    // A new car replaces the old one, which must be destroyed and not left standing in the scene.
    EXPECT_TRUE(!first && viewer.m_Vehicle);
}
