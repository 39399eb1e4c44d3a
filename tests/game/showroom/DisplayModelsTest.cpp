/*
 * Drives the showroom's controller as the menus would, and checks which models stand where, which
 * clips they play and how the camera moves. The tests begin with the first car and the first
 * driver on display. A call or an event changes the showroom at once, while clips and camera moves
 * need the world to run, either through RunSeconds or through Watch, which also records the clip
 * names. Handles show whether a model was kept or replaced. The last test needs no models and
 * checks how camera presets are read from JSON.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/render/Camera.h"
#include "engine/storage/Files.h"
#include "game/showroom/ShowroomEvents.h"
#include "game/showroom/YxDisplayModelAction.h"
#include "tests/game/showroom/ShowroomFixture.h"

using namespace engine;
using namespace game;
using Info = YxDisplayModelInfo;
using Preset = CameraTransformConfig::eKey;

// ModelMenu is declared in a header that several test files include, so its description stands in
// just one source file.
DESCRIBE(ModelMenu)

static bool IsHidden(const YxDisplayModel& holder)
{
    // A hidden holder is moved away and not deactivated, so its position is what tells.
    return holder.Object().LocalPosition() == YxDisplayModel::HiddenPosition;
}

TEST_F(ShowroomTest, ADriverGreetsWhenHeIsChosenThenStandsAndIdlesByTurns)
{
    const LogCapture log;
    Showroom().OnUpdateDisplayModels(Info::MyRoom);
    Showroom().OnChangeDisplayCharacter(2);
    EXPECT_FALSE(IsHidden(Driver()));
    const std::string clips = Watch(26, [] { return Driver().CurrentAnimationName(); });
    // The two idle clips alternate, with the standing clip between them. Only the beginning is
    // compared, because the end depends on where the 26 seconds cut the last clip.
    EXPECT_TRUE(clips.starts_with("Greeting1 Stand Idle2 Stand Idle1 Stand Idle2")) << clips;
    EXPECT_EQ(Car().CurrentAnimationName(), "GarageStand1");
    EXPECT_EQ(log.Text(), "");
}

TEST_F(ShowroomTest, ReselectedModelsGreetOnlyInTheShopWithoutRestarting)
{
    // A handle turns false when its object is destroyed, so these two show whether the same models
    // survive being chosen again.
    const Handle driver = Driver().DisplayModel(), car = Car().DisplayModel();
    const auto chooseAgain = [&]
    {
        Showroom().OnChangeDisplayCharacter(1);
        Showroom().StartChangeVehicle(CarSet(1));
        m_World.RunSeconds(0.3);
        EXPECT_TRUE(driver && car);
    };
    chooseAgain();
    EXPECT_FALSE(Driver().IsShowing() || Car().IsShowing());

    Open(ManagedUI::ViewID::ShopUI);
    chooseAgain();
    chooseAgain();
    EXPECT_TRUE(Driver().IsShowing() && Car().IsShowing());
    // Two choices of 0.3 seconds each make 0.6 seconds of greeting. If the second choice restarted
    // the clip, its time would be about 0.3.
    EXPECT_GT(driver->Get<ClipPlayer>()->Time("Greeting1"), 0.5f);
}

TEST_F(ShowroomTest, ASeatedDriverStaysSeatedThroughEveryChangeUntilTheLobbyResetsBoth)
{
    Showroom().OnDisplayMyRoomCharacterSit();
    // Different ways to exchange the car, the driver or the placement. Each starts from what the
    // one before left behind, and the last one leaves car 3 on display.
    const std::function<void()> changes[] = {
        [] { Showroom().OnChangeDisplayVehicleCarSet(CarSet(2)); },
        [] { Showroom().OnChangeDisplayCharacter(3); },
        [] { Showroom().UpdateModelProfilePopup(-1, 4); },
        [] { Showroom().OnUpdateDisplayModels(Info::LobbySit); },
        []
        {
            Showroom().OnChangeDisplayVehicle(
                YxInventory::Get().GetInvenItemWithDataIndex(eRESOURCE_INDEX::CAR, 3));
        }};
    for (const auto& change : changes)
    {
        change();
        EXPECT_EQ(Watch(5, [] { return Driver().CurrentAnimationName(); }), "StandW");
        ASSERT_TRUE(Driver().IsModelLoaded());
        // The driver hangs on the car's cockpit while seated, so a new car or a new driver means
        // that the two must be joined again.
        EXPECT_EQ(Driver().DisplayModel()->Parent(), Car().CockPit());
    }
    EXPECT_EQ(Car().DisplayBodyIndex(), 3);
    // Seated drivers use clips of their own, whose names end in W.
    EXPECT_EQ(Driver().GetAnimationName(DisplayAnimationType::Character_Greeting1), "Greeting1W");
    EXPECT_FALSE(SceneObject::Find("DriverShadow"));

    // The lobby drops the models that were tried out and returns to number 1 of both, with the
    // driver back under his own holder and with his shadow.
    Showroom().OnUpdateDisplayModels(Info::Lobby);
    EXPECT_EQ(Driver().DisplayModel()->Parent(), &Driver().Object());
    EXPECT_EQ(Driver().LoadedIndex(), 1);
    EXPECT_EQ(Car().DisplayParts(), VehicleParts(1, 1, 1, 0));
    EXPECT_TRUE(SceneObject::Find("DriverShadow"));
}

TEST_F(ShowroomTest, EachPlacementShowsOnlyItsOwnModels)
{
    const SceneObject& stand = Node("Deck/Stand");
    const struct
    {
        const Info& info;
        bool hasDriver, hasCar;
        // A scale of 0 means that the stand is inactive. The rows run in order in the same
        // showroom, so each placement must also undo what the previous one has set.
        float standScale, cameraZ;
    } cases[] = {{Info::ShopCar, false, true, 0.75f, -5.13f},
                 {Info::ShopCharacterZoom, true, false, 0.5f, -4.22f},
                 {Info::Disable, false, false, 0, -4.22f},
                 {Info::ModelViewVehicle, false, true, 0, -5},
                 {Info::MyRoom, true, true, 0.9f, -6.101f}};
    for (const auto& each : cases)
    {
        SCOPED_TRACE(&each - cases);
        // No frame runs between the event and the checks: the placement must be complete when Send
        // returns.
        SeatToggleRequested.Send(each.info);
        EXPECT_EQ(!IsHidden(Driver()), each.hasDriver);
        EXPECT_EQ(!IsHidden(Car()), each.hasCar);
        EXPECT_EQ(stand.IsActive() ? stand.LocalScale().x : 0, each.standScale);
        EXPECT_EQ(Showroom().modelCamera->Object().LocalPosition().z, each.cameraZ);
    }
    EXPECT_EQ(Node("Turntable").LocalPosition(), glm::vec3(0.5f, 0.3f, 0));
}

TEST_F(ShowroomTest, TheCameraGlidesToAPresetAndANewMoveStartsWhereItIs)
{
    const SceneObject& camera = Showroom().modelCamera->Object();
    const auto distanceTo = [&](Preset key)
    { return Distance(camera.LocalPosition(), Showroom().GetTransformInfo(key)->_position); };

    Showroom().StartCharacterSelectCamera(10);
    // The camera jumps to the start of the glide at once, before any frame has run.
    EXPECT_EQ(distanceTo(Preset::Shop_CharacterCamera), 0);
    m_World.RunSeconds(1);
    EXPECT_LT(distanceTo(Preset::ShopZoom_SelectCharacter3), 0.001f)
        << "there is no preset for driver 10";

    Showroom().StartModelClickCamera("ShopZoom_ClickVehicle");
    m_World.RunSeconds(0.2);
    // After 0.2 seconds the camera is still on its way, which the next check makes sure of.
    // Otherwise the test couldn't tell a move from here from one that starts at a preset.
    const glm::vec3 halfWayPosition = camera.LocalPosition();
    EXPECT_GT(distanceTo(Preset::ShopZoom_ClickVehicle), 0.1f);
    // An unknown name leads to the view of the chosen driver's preset. The camera must not jump
    // when the move begins, but continue from the point it has reached.
    Showroom().StartModelClickCamera("nonsense");
    EXPECT_EQ(camera.LocalPosition(), halfWayPosition);
    m_World.RunSeconds(1);
    EXPECT_LT(distanceTo(Preset::ShopZoom_InCharacter3), 0.001f);

    Showroom().StartMyroomTutorialView();
    m_World.RunSeconds(0.9);
    EXPECT_LT(distanceTo(Preset::Myroom_TutorialView_Camera), 0.001f)
        << "the camera must wait there";
    Showroom().OnUpdateDisplayModels(Info::Lobby);
    // Three seconds are long enough for a move that was still waiting to show itself. The position
    // is compared exactly, so even a small drift fails.
    m_World.RunSeconds(3);
    EXPECT_EQ(camera.LocalPosition(), Info::Lobby.Camera->Position)
        << "the lobby must stop all camera moves";
}

TEST_F(ShowroomTest, ANarrowWindowShowsTheSameWidth)
{
    const auto carXAt = [&](int width, int height)
    {
        Screen::SetSize(width, height);
        // The camera adapts to the new window size during a frame, so the projection is read after
        // one.
        m_World.RunFrame(1.0 / 60);
        return Showroom().modelCamera->WorldToViewport(Car().Object().Position()).x;
    };
    const float xFraction = carXAt(1280, 720);
    // 1024 by 768 is narrower than 16:9, and the car must keep its place across the width, so the
    // view grows in height instead.
    EXPECT_NEAR(carXAt(1024, 768), xFraction, 0.001f);
    // A wider window shows more at the sides. 16:9 divided by 64:27 is 0.75, so the car's distance
    // from the centre shrinks to three quarters.
    EXPECT_NEAR(carXAt(2560, 1080) - 0.5f, (xFraction - 0.5f) * 0.75f, 0.001f);
}

TEST_F(ShowroomTest, AMissingClipIsLoggedOnceAndAnEmptyHolderDoesNothing)
{
    const LogCapture log;
    for (int round = 0; round < 2; ++round)
    {
        Driver().PlayAnimation("Somersault", true);
        // The holder keeps reporting the missing clip for the whole 6 seconds and doesn't fall
        // back to the standing one.
        EXPECT_EQ(Watch(6, [] { return Driver().CurrentAnimationName(); }), "Somersault");
        Driver().PlayDefaultAnimation(true);
    }
    EXPECT_EQ(log.Lines(), 1) << log.Text();

    // Without models, sitting down and both greetings must pass without effect. The log count at
    // the end shows that they don't complain either.
    Driver().DestroyLoadedModel();
    Car().DestroyLoadedModel();
    Showroom().OnDisplayMyRoomCharacterSit();
    Showroom().StartInitVehicle();
    Showroom().StartInitCharacter();
    EXPECT_FALSE(Driver().IsSitting() || Driver().IsShowing() || Car().IsShowing());

    YxInventory::Get().ClearInventory();
    // Loading the equipped models fails on an empty inventory, whereas Initialize below falls back
    // to other models.
    EXPECT_FALSE(Driver().LoadEquippedModel() || Car().LoadEquippedModel());
    Showroom().Initialize();
    EXPECT_TRUE(Driver().IsModelLoaded() && Car().IsModelLoaded())
        << "without equipment, the models are those of an offline race";
    EXPECT_EQ(log.Lines(), 1) << log.Text();
}

TEST_F(ShowroomTest, TheIntroDrivesInAndEndsWithAGreeting)
{
    YxDisplayModelAction& intro = *Showroom().Get<YxDisplayModelAction>();
    ModelActionRequested.Send(ModelActionType::LobbyIntro);
    // The event puts the car at its starting point immediately; the drive begins with the
    // following frames.
    EXPECT_EQ(Car().Object().LocalPosition(), intro.StartPos);
    m_World.RunSeconds(0.5);
    EXPECT_TRUE(Driver().IsSitting());
    EXPECT_NE(Car().Object().LocalPosition(), intro.StartPos);

    // The car arrives within the second half second. The driver then leaves the seat and greets,
    // and the car stands exactly where the lobby places it.
    EXPECT_EQ(Watch(0.5, [] { return Driver().CurrentAnimationName(); }), "StandW Greeting1");
    EXPECT_FALSE(Driver().IsSitting());
    EXPECT_EQ(Car().Object().LocalPosition(), Info::Lobby.Vehicle->Position);

    intro.StartPos = {1, 2, 3};
    intro.TargetPos = {0, 0, 0};
    // The y part has the opposite sign of the others: from (1, 2, 3) to the origin, x and z are
    // start minus target, and y is target minus start.
    EXPECT_EQ(intro.GetDistance(), glm::vec3(1, -2, 3));
}

TEST_F(ShowroomTest, OnlyUnknownAndDuplicatePresetsAreSkipped)
{
    const std::filesystem::path content = Content::Folder();
    WriteFile(PersistentFolder() / "Presets.json",
              R"({ "Myroom_Camera": { "_fov": 1 }, "myroom_stand": {}, "8": { "_fov": 2 }, "99": {},
                   "": {}, "51": { "_fov": 3 } })");
    // The content folder is a global setting, so the real one is put back right after loading,
    // before anything is checked.
    Content::SetFolder(PersistentFolder());
    const LogCapture log;
    const CameraTransformConfig presets = CameraTransformConfig::Load("Presets");
    Content::SetFolder(content);

    EXPECT_EQ(log.Lines(), 3) << log.Text();
    EXPECT_EQ(presets.GetTransInfo(Preset::Myroom_Camera)->_fov, 1);
    // A key may be given as a number: the entry "51" arrives here with its value 3.
    EXPECT_EQ(presets.GetTransInfo(Preset::ShopZoom_ClickVehicle)->_fov, 3);
    // Names must match in case, so "myroom_stand" doesn't fill this preset.
    EXPECT_FALSE(presets.GetTransInfo(Preset::Myroom_Stand));
}
