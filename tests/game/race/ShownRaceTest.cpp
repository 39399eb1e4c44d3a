// Races with camera, effects, drivers and paint.
#include "tests/game/race/RaceFixture.h"

#include "engine/render/Camera.h"
#include "game/presentation/camera/YxVehicleCamera.h"
#include "game/presentation/kart/VehicleVisuals.h"

using namespace engine;
using namespace game;

class ShownRace : public RaceFixture
{
protected:
    ShownRace()
    {
        // Set before Prepare(), so that the race is prepared with it.
        m_Settings.isShown = true;
        Prepare();
    }

    YxVehicleCamera& RaceCamera() { return *m_World.FindComponent<YxVehicleCamera>(); }
    // The horizontal offset from the player's kart to the camera.
    glm::vec3 OffsetToCamera()
    {
        // Dropping the height leaves only the direction around the kart, so AngleBetween() on two
        // offsets tells how far the camera has circled.
        return ProjectOnPlane(RaceCamera().Object().Position() - Car(0).BodyPosition(), Up);
    }
};

TEST_F(ShownRace, GoesOnWithAnUnknownDriverAndPaint)
{
    m_Master->m_Grid.m_Character_ID = 77;
    m_Master->m_Grid.m_LOCAL_PAINT = 12345;
    RunUntil(GameState::ON_GAME);
    m_World.RunSeconds(2);

    YxVehicleBase& player = *YxGameGlobals::GetVehicleLOCAL();
    EXPECT_GT(Length(player.Velocity()), 3);
    EXPECT_FALSE(player.Looks().Avatar());
    // With no avatar present, these calls must still run through without failing.
    player.Looks().HideAvatar();
    player.Looks().HideVehicle();
    player.Looks().ShowVehicle();
    for (const auto& car : m_Master->Vehicles())
    {
        const VehicleVisuals& visuals = *car->Get<VehicleVisuals>();
        ASSERT_FALSE(visuals.m_ListModelMaterial.empty());
        // Only the player was given the unknown values, so each check is an equality that also
        // proves that the rivals keep another paint and an avatar.
        const bool isUnpainted = visuals.m_ListModelMaterial.front()->Name() == "Paint_BB";
        EXPECT_EQ(isUnpainted, car == &player) << car->m_NickName;
        EXPECT_EQ(!visuals.Avatar(), car == &player) << car->m_NickName;
    }
}

TEST_F(ShownRace, WindLinesOutlastTheGoalOfARival)
{
    RunUntil(GameState::ON_GAME);
    SetLaps(3, 3);
    m_World.RunSeconds(1);
    ASSERT_TRUE(Car(3).m_Progress->m_IsGoal);
    EXPECT_TRUE(m_World.FindComponent<YxCameraEffect>());
    // Now the player finishes too, and that is what removes the effect.
    SetLaps(0, 3);
    m_World.RunSeconds(1);
    EXPECT_FALSE(m_World.FindComponent<YxCameraEffect>());
}

TEST_F(ShownRace, RetiringDuringABoostEndsShakesAndWidenedView)
{
    RunUntil(GameState::ON_GAME);
    const Camera& camera = *RaceCamera().Get<Camera>();
    const float usual = RaceCamera().m_Tuning.m_normal_drive_camera_min_fov;
    // The 9 of InDuration outlasts the 1.5 + 6 = 7.5 seconds until the view is checked, so the
    // boost can't have ended by just running out.
    Car(0).m_Boosts.CoroutineSpeedUp(
        {.BoostType = BOOST::GAUGE, .InDuration = 9, .InBoostLevel = 2});
    RaceCamera().SetVehicleState(eVehicleState::DRAGON);
    m_World.RunSeconds(1.5);
    ASSERT_GT(camera.FieldOfView(), usual + 10);

    m_Master->m_Goal.EndRace();
    m_World.RunSeconds(6);
    EXPECT_FLOAT_EQ(camera.FieldOfView(), usual);
    EXPECT_EQ(RaceCamera().m_Shakes.m_TargetAddPosition, glm::vec3(0));
    const glm::vec3 before = OffsetToCamera();
    m_World.RunSeconds(2);
    // 60 degrees in 2 seconds means that the camera circles at about 30 a second.
    EXPECT_NEAR(AngleBetween(before, OffsetToCamera()), 60, 5);
}

TEST_F(ShownRace, RaceEndDoesNotMoveTheCameraThatCirclesTheWinner)
{
    RunUntil(GameState::ON_GAME);
    SetLaps(0, 3);
    RunUntil(GameState::GOAL_IN);
    m_World.RunSeconds(6);
    ASSERT_TRUE(m_Master->IsGameState(GameState::GOAL_IN) && RaceCamera().m_Finish.ShouldCircle());
    const glm::vec3 before = OffsetToCamera();
    m_Master->m_Goal.EndRace();
    // Circling at 30 a second accounts for 3 in this time, so a limit of 5 allows that but no
    // jump.
    m_World.RunSeconds(0.1);
    EXPECT_LT(AngleBetween(before, OffsetToCamera()), 5);
}
