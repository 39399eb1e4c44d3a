/*
 * Runs the track's triggers against the player's, a computer's and a remote car and checks which
 * cars each one affects, and for how long. A table covers the triggers that need just a yes or no
 * per car; the tests after it cover numbers, overlaps, resets and messages. Volumes are built from
 * text around moving cars, and nothing happens to a car until the test drives on. Results are read
 * from the cars, the camera recorder or the race master's event count. The letters P, C and R rely
 * on the order of m_Cars.
 */
#include "tests/game/triggers/ThreeCars.h"
#include "tests/game/vehicle/MutableState.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/SphereCollider.h"
#include "game/core/motion/Speed.h"
#include "game/triggers/HbTargetVolume.h"
#include "game/triggers/HbTriggerPuzzleBox.h"
#include "game/triggers/HbTriggerRock.h"
#include "game/triggers/carriers/HbTriggerPotal.h"
#include "game/triggers/carriers/YxTriggerJumpTargets.h"
#include "game/vehicle/CarEvents.h"

using namespace engine;
using namespace game;

namespace
{
using Car = YxVehicleRemoteController;

struct Case
{
    const char* type;
    std::string expectedCars;    // affected cars: P = player, C = computer, R = remote
    std::function<bool(const Car&)> isAffected;
    // True where the effect must be gone once the cars are out; the other cases are not checked
    // after leaving.
    bool endsOutside = false;
    // Pasted right behind the type, so it has to begin with a comma.
    std::string fields = "";
    std::string kind = "trigger";
};

float Speed(const Car& car)
{
    return MPSToKPH(Length(car.Velocity()));
}

// Child points that the target fields refer to by name: High lies 15 m up and 50 m ahead, Far 140
// m ahead at the volume's own height.
const std::string Points = R"({ "name": "High", "position": [0, 15, 50] },
                              { "name": "Far", "position": [0, 0, 140] })";

// Each condition must be false for a car at 100 km/h outside the volume, and its thresholds leave
// room around the final value. The last case works the other way round: cars start with
// m_IsEnterShortcutRoad set and the trigger clears it, so the player, who is left out of "CR",
// keeps it.
const Case Cases[] = {
    {"HbTriggerForceMaxSpeed", "PC",
     [](auto& car) {
         return car.m_Effects.m_bOnForcedMaxSpeedZone &&
                car.m_Drive->m_CurrentMaxSpeedPerHour >= 200;
     },
     true, R"(, "m_ForcedMaxSpeed": 200)"},
    {"HbTriggerLimitsMaxSpeed", "PC",
     [](auto& car) {
         return car.m_Effects.m_bOnLimitedMaxSpeedZone &&
                car.m_Drive->m_CurrentMaxSpeedPerHour < 90;
     },
     true, R"(, "m_LimitedMaxSpeed": 50)", "touchOnly"},
    {"HbTriggerLimitsMinSpeed", "PC",
     [](auto& car)
     { return car.m_Effects.m_fLimitedMinSpeed > 27 && car.m_Effects.m_fLimitedMinSpeed < 50; },
     true},
    {"HbTriggerBumpyAndSlowDownArea", "PC",
     [](auto& car) { return car.m_SlowDowns->m_OnSlowDownState; }, true},
    {"HbTriggerSlowDownInstant", "PC", [](auto& car) { return Speed(car) < 80; }},
    {"HbSlowVolume", "P", [](auto& car) { return Speed(car) < 70; }},
    {"HbTriggerJump", "PC", [](auto& car) { return car.Velocity().y > 12; }},
    {"HbTriggerJumpForce", "PC",
     [](auto& car) { return car.Velocity().y > 12 && car.Velocity().z < 33; }},
    {"HbTriggerAutoDrive", "PC", [](auto& car) { return car.m_AutoDrive->m_OnAutoDrive; }, false,
     R"(, "m_TargetTransform": "Far")"},
    {"HbTriggerPotal", "PC",
     [](auto& car)
     { return car.BodyPosition().y > 10 && car.m_Boosts.CheckBooster(BOOST::INSTANT); },
     false, R"(, "m_TargetTransform": "High")"},
    {"YxTriggerJumpTargets", "PCR", [](auto& car) { return car.m_Progress->m_OnJumpTarget; }, false,
     R"(, "m_TargetTransform_Up": "High", "m_TargetTransform_Finish": "Far")"},
    {"YxTriggerBeautyOfParagliding", "PCR",
     [](auto& car) { return car.m_Progress->m_OnJumpTarget; }, false, R"(, "m_Target_Up": "High")"},
    {"HbRoadSteerHelp", "C", [](auto& car) { return car.m_Computer->m_OnOptionAutoSteer; }, false,
     R"(, "m_OnSteerHelp": true)", "touchOnly"},
    {"HbForceWPoint", "C",
     [](auto& car) { return car.m_Computer->m_AIWPointCurrentSet == YxWayPointManager::SET::S_6; },
     false, R"(, "m_WPoint": "S_6")", "touchOnly"},
    {"HbShortcutRoad_ForcedClose", "CR", [](auto& car) { return !car.m_IsEnterShortcutRoad; },
     false, "", "touchOnly"},
};
}    // namespace

class EachTrigger : public ThreeCars, public testing::WithParamInterface<size_t>
{
};

TEST_P(EachTrigger, ActsOnTheCarsThatItIsMeantFor)
{
    const Case& test = Cases[GetParam()];
    std::vector<SceneObject*> volumes;
    // No time passes in this loop, so the check of the third car still sees the state before any
    // volume has acted.
    for (const Car* car : m_Cars)
    {
        EXPECT_FALSE(test.isAffected(*car)) << "before";
        volumes.push_back(&AddVolumeAround(
            *car, R"("type": ")" + std::string(test.type) + '"' + test.fields, Points, test.kind));
    }
    Drive(0.15f);
    std::string affectedCars;
    // Builds "PC" when the player's and the computer's cars are affected but the remote one isn't,
    // so that one comparison shows the result for all three.
    for (size_t i = 0; i < m_Cars.size(); ++i)
        affectedCars += test.isAffected(*m_Cars[i]) ? std::string(1, "PCR"[i]) : "";
    EXPECT_EQ(affectedCars, test.expectedCars);
    if (!test.endsOutside)
        return;

    // The player's car leaves its trigger volume while physics is disabled, as during a reset.
    m_Player.m_Stops.EnablePhysics(false);
    // Two cars leave with physics on and the player's with it off, so both ways out are covered.
    // Turning it on before the lift would leave only the ordinary exit.
    for (SceneObject* volume : volumes)
        Lift(*volume);
    m_Player.m_Stops.EnablePhysics(true);
    Drive(0.1f);
    for (const Car* car : m_Cars)
        EXPECT_FALSE(test.isAffected(*car)) << "after";
}

// The type becomes part of the test's name, so it must be unique in the table and made of letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(Track, EachTrigger, testing::Range<size_t>(0, std::size(Cases)),
                         [](const auto& info) { return Cases[info.param].type; });

using TrackTriggers = ThreeCars;

TEST_F(TrackTriggers, OnlyThePlayerShakesTheCameraAndHearsEchoes)
{
    const char* const Echo = R"("type": "HbTriggerAudioReverb", "m_ReverbeType": "Cave")";
    const char* const CameraShake = R"("type": "HbTriggerCameraShake")";
    for (const Car* other : {&m_Computer, &m_Remote})
        for (const char* fields : {Echo, CameraShake})
            AddVolumeAround(*other, fields);
    Drive(0.1f);
    EXPECT_EQ(m_CameraRecorder.jolts, 0);
    EXPECT_FALSE(m_CameraRecorder.filter.IsEnabled());

    AddVolumeAround(m_Player, CameraShake);
    SceneObject& cave = AddVolumeAround(m_Player, Echo);
    Drive(0.1f);
    EXPECT_EQ(m_CameraRecorder.jolts, 1);
    EXPECT_TRUE(m_CameraRecorder.filter.IsEnabled() &&
                m_CameraRecorder.filter.Preset() == Reverb::Cave);
    Lift(cave);
    EXPECT_FALSE(m_CameraRecorder.filter.IsEnabled());
}

TEST_F(TrackTriggers, HitInsideASpeedLimitSlowsACarForAMomentOnly)
{
    AddVolumeAround(m_Player, R"("type": "HbTriggerLimitsMaxSpeed", "m_LimitedMaxSpeed": 90)");
    Drive(0.1f);
    // The limit in force inside the zone is measured, not assumed to be 90. After the hit it must
    // come back to just this value, neither lower nor lifted.
    const float limit = m_Player.m_Drive->m_CurrentMaxSpeedPerHour;
    m_Player.m_Collisions.CollisionObjectProcess(Event::ITEM_HAMMER_HITTED, 0);
    Drive(2);
    EXPECT_TRUE(m_Player.m_Effects.m_bOnLimitedMaxSpeedZone);
    EXPECT_EQ(m_Player.m_Drive->m_CurrentMaxSpeedPerHour, limit);
}

TEST_F(TrackTriggers, BumpsLastUntilTheLastAreaIsLeft)
{
    SceneObject& first = AddVolumeAround(m_Player, R"("type": "HbTriggerBumpyAndSlowDownArea")");
    SceneObject& second = AddVolumeAround(m_Player, R"("type": "HbTriggerBumpyAndSlowDownArea")");
    Drive(0.1f);
    Lift(first);
    // Counted after Lift, which drives for 0.1 s itself, so the new jolts must come from the area
    // that is left.
    int jolts = m_CameraRecorder.jolts;
    Drive(0.4f);
    EXPECT_TRUE(m_Player.m_SlowDowns->m_OnSlowDownState);
    EXPECT_GT(m_CameraRecorder.jolts, jolts);
    Lift(second);
    jolts = m_CameraRecorder.jolts;
    Drive(0.4f);
    EXPECT_FALSE(m_Player.m_SlowDowns->m_OnSlowDownState);
    EXPECT_EQ(m_CameraRecorder.jolts, jolts);
}

TEST_F(TrackTriggers, SlowVolumeLimitsSpeedAndReleasesCarsWithoutPhysics)
{
    SceneObject& volume = AddVolumeAround(m_Player, R"("type": "HbSlowVolume")");
    Drive(1);
    // Anything from 40 to 54 km/h passes, so the 90 below can be reached only if the limit has
    // been released.
    EXPECT_NEAR(Speed(m_Player), 47, 7);
    m_Player.m_Stops.EnablePhysics(false);
    Lift(volume);
    m_Player.m_Stops.EnablePhysics(true);
    ReachSpeed(m_Player, 90);
}

TEST_F(TrackTriggers, SlowVolumeLetsNobodyRollBackward)
{
    AddVolumeAround(m_Player, R"("type": "HbSlowVolume")");
    Drive(0.06f);
    // Set only once the car is inside. Its speed then has to rise by more than 9 m/s within 0.06
    // s, far more than a kart's own drive gives.
    m_Player.SetVelocity(Forward * -10.0f);
    Drive(0.06f);
    EXPECT_GT(m_Player.Velocity().z, -1);
}

TEST_F(TrackTriggers, InstantSlowDownSparesBoostedCars_AndPowerfulKartsResistIt)
{
    // Returns how much of 25 m/s the zone leaves. The speed is read before Lift, because that
    // drives on for 0.1 s, and the zone is taken away so that the next call meets just its own.
    const auto remainingSpeedFraction = [&](Car& car)
    {
        car.SetVelocity(Forward * 25.0f);
        SceneObject& slowDownZone = AddVolumeAround(car, R"("type": "HbTriggerSlowDownInstant")");
        Drive(0.05f);
        const float fraction = car.Velocity().z / 25;
        Lift(slowDownZone);
        return fraction;
    };
    float& ratio = MutableState(m_Player.m_Performance).m_fSlowDownTriggerOverComeRatio;
    // The zone halves the speed, and the ratio takes its share off that loss: 0.4 leaves 1 - 0.5 *
    // (1 - 0.4) = 0.7, or 17.5 of 25 m/s. A ratio of 3 leaves 1, so resistance beyond full must
    // not speed the car up.
    for (const auto& [overcome, left] : {std::pair(0.0f, 0.5f), {0.4f, 0.7f}, {3.0f, 1.0f}})
    {
        ratio = overcome;
        EXPECT_NEAR(remainingSpeedFraction(m_Player), left, 0.07f) << overcome;
    }
    // Resistance goes back to 0, so that the boost alone can explain the speed that is kept.
    ratio = 0;
    m_Player.m_Boosts.CoroutineSpeedUp(
        CreateSpeedUpParameter(1, 1, 2, glm::vec3(0), BOOST::INSTANT, 1));
    EXPECT_GT(remainingSpeedFraction(m_Player), 0.9f);
    const Hold rush = m_Computer.m_Effects.m_OnItemEffectDragonRush.Take();
    EXPECT_GT(remainingSpeedFraction(m_Computer), 0.9f);
}

TEST_F(TrackTriggers, ForcedJumpPushesASlowCarForward)
{
    m_Player.SetVelocity(Forward * 5.0f);
    AddVolumeAround(m_Player, R"("type": "HbTriggerJumpForce")");
    Drive(0.06f);
    // The pad raises 5 m/s to about 18, whereas a car that enters at 27.8 m/s has to stay below 33
    // in the table's case.
    EXPECT_NEAR(m_Player.Velocity().z, 18, 1.5f);
}

TEST_F(TrackTriggers, JumpPadAnimatesAgainForRivalsAfterThePlayersJump)
{
    SceneObject& pad = AddVolumeAround(
        m_Player, R"("type": "HbTriggerJump", "m_OnlyLocal": true, "m_Animation": "Spring")",
        R"({ "name": "Spring", "components": [{ "type": "ClipPlayer", "m_Default": "Bounce",
             "m_Clips": ["Tracks/Triggers/JumpPad"], "m_PlaysAutomatically": false }] })");
    const ClipPlayer& spring = *pad.GetInSubtree<ClipPlayer>();
    Drive(0.1f);
    EXPECT_TRUE(spring.IsPlaying());
    // The clip player is switched off when the first animation is over. Waiting for that makes the
    // last check prove a new start; otherwise the first run could still be playing.
    DriveUntil([&] { return !spring.IsEnabled(); }, 3);
    pad.SetPosition(m_Computer.BodyPosition());
    Drive(0.1f);
    EXPECT_TRUE(spring.IsEnabled() && spring.IsPlaying());
}

TEST_F(TrackTriggers, PortalKeepsNoMoreThanTheCarsOwnTopSpeedAndTakesTheCameraAlong)
{
    const std::string Portal = R"("type": "HbTriggerPotal", "m_TargetTransform": "Exit")";
    // The exit is turned by 90 degrees, so a car that enters along z leaves along x. That is why
    // the speed is read from x below.
    const std::string Exit =
        R"({ "name": "Exit", "position": [500, 0, 0], "rotation": [0, 90, 0] })";
    AddVolumeAround(m_Computer, Portal, Exit);
    Drive(0.1f);
    EXPECT_EQ(m_CameraRecorder.moves, 0);

    m_Player.SetVelocity(Forward * 80.0f);
    Drive(0.05f);
    AddVolumeAround(m_Player, Portal, Exit);
    DriveUntil([&] { return m_Player.BodyPosition().x > 400; }, 0.1f);
    EXPECT_NEAR(m_Player.Velocity().x, m_Player.m_Drive->m_MaxSpeedMPSDefault, 1);
    EXPECT_EQ(m_CameraRecorder.moves, 1);
    EXPECT_EQ(m_Master.CountOf(Event::ITEM_WARP_CAMERA_EFFECT), 1);
}

TEST_F(TrackTriggers, PortalEndsTheFlightThatBroughtACarThere)
{
    SceneObject& jump = AddVolumeAround(m_Player, R"("type": "YxTriggerJumpTargets",
        "m_TargetTransform_Up": "High", "m_TargetTransform_Finish": "Far")",
                                        Points);
    DriveUntil([&] { return m_Player.BodyPosition().y > 3; }, 2);
    ASSERT_TRUE(m_Player.m_Progress->m_OnJumpTarget);
    Lift(jump);

    const std::string Exit = R"({ "name": "Exit", "position": [500, 0, 0] })";
    AddVolumeAround(m_Player, R"("type": "HbTriggerPotal", "m_TargetTransform": "Exit")", Exit);
    DriveUntil([&] { return m_Player.BodyPosition().x > 400; }, 0.1f);
    // Half a second is enough for a flight still in progress to pull the kart away from x 500,
    // toward its old landing point.
    Drive(0.5f);
    EXPECT_FALSE(m_Player.m_Progress->m_OnJumpTarget);
    EXPECT_NEAR(m_Player.BodyPosition().x, 500, 1) << "the kart must stay at the exit";
}

TEST_F(TrackTriggers, PortalBoostDependsOnTheKart_AndRushingCarsMustHitTheCentre)
{
    tagCarPartsInfo body;
    // Given in km/h: 36 / 3.6 is the 10 m/s expected below.
    body.f_portal_booster_spped = 36;
    body.f_portal_booster_time = 2;
    HbTriggerPotal::TuneFor(body);
    const Hold rush = m_Computer.m_Effects.m_OnItemEffectDragonRush.Take();
    for (const Car* car : {&m_Player, &m_Computer})
    {
        SceneObject& portal = AddVolumeAround(
            *car, R"("type": "HbTriggerPotal", "m_TargetTransform": "High")", Points);
        // Shifted by 30 m, the long box still holds the car, but the new sphere lies ahead of it.
        // In 0.15 s the car moves about 4 m, so it touches the box without the centre: enough for
        // the player, not for a rushing car.
        portal.SetPosition(portal.Position() + Forward * 30.0f);
        portal.Add<SphereCollider>().trigger = true;
    }
    Drive(0.15f);
    EXPECT_NEAR(m_Player.m_Boosts->m_CurrentMaxSpeedIncrease, 10, 0.01f);
    EXPECT_LT(m_Computer.BodyPosition().y, 1);
}

// Takes the place of the network in an online race. Each message is reduced to its slot and one
// yes or no, with limits that a car at the exit passes easily: more than 10 m up, where the exit
// is at about 15, and more than 20 m/s forward.
class WarpRecorder : public Component, public RaceNetwork
{
    COMPONENT(WarpRecorder, Component)

public:
    bool IsInOnlineRace() const override { return true; }
    void SendTCP_UseItemWarpMoveTo(int slot, glm::vec3 position, glm::quat, glm::vec3 velocity)
    {
        m_Warps.emplace_back(slot, position.y > 10 && velocity.z > 20);
    }

    // For each message: the slot, and whether position and velocity are as expected.
    std::vector<std::pair<int, bool>> m_Warps;
};
DESCRIBE(WarpRecorder)

TEST_F(TrackTriggers, PortalSendsTheExitPositionsOfLocalCars)
{
    auto& recorder = SceneObject::Create("Ear").Add<WarpRecorder>();
    CarWarped.Subscribe(recorder, &WarpRecorder::SendTCP_UseItemWarpMoveTo);
    YxGameGlobals::Use(static_cast<RaceNetwork*>(&recorder));
    m_Computer.m_PlayerSlot = 3;
    // The remote car gets a portal too, but its warp is for its own device to report, so only slot
    // 3 may appear.
    for (const Car* car : {&m_Computer, &m_Remote})
        AddVolumeAround(*car, R"("type": "HbTriggerPotal", "m_TargetTransform": "High")", Points);
    Drive(0.1f);
    // Withdrawn here so that later tests don't find this recorder in the globals.
    YxGameGlobals::Use(static_cast<RaceNetwork*>(nullptr));
    EXPECT_EQ(recorder.m_Warps, (std::vector<std::pair<int, bool>>{{3, true}}));
}

TEST_F(TrackTriggers, MissingASideRoadClearsTheDriversChoice)
{
    YxWayPointManager& lines = SceneObject::Create("Lines").Add<YxWayPointManager>();
    // Ends the player's entry, so that only the computer's car, with target 1, still has a side
    // road to miss.
    lines.EndEnterInShortcutRoad(m_Player);
    m_Computer.m_TargetShortcutRoadNumber = 1;
    for (const Car* car : {&m_Player, &m_Computer})
        AddVolumeAround(*car, R"("type": "HbShortcutRoad_CheckEnterFailed")", "", "touchOnly");
    Drive(0.1f);
    EXPECT_FALSE(m_Player.m_IsCalculatedEnterShortcutRoad)
        << "the player didn't intend to take the side road";
    EXPECT_TRUE(m_Computer.m_IsCalculatedEnterShortcutRoad);
    EXPECT_FALSE(m_Computer.m_IsEnterShortcutRoad);
    EXPECT_EQ(m_Computer.m_TargetShortcutRoadNumber, 0);
}

TEST_F(TrackTriggers, JumpTargetCarriesACarOverItsHighPointUnlessItIsResetOrJustWarped)
{
    const std::string Jump = R"("type": "YxTriggerJumpTargets", "m_TargetTransform_Up": "High",
                                "m_TargetTransform_Finish": "Far")";
    m_Remote.m_Effects.m_OnWarp = true;
    const glm::vec3 start = m_Player.BodyPosition();
    std::vector<SceneObject*> volumes;
    for (const Car* car : m_Cars)
        volumes.push_back(&AddVolumeAround(*car, Jump, Points));
    Drive(0.1f);
    // Only the colliders are turned off: no car can be caught twice, while the components stay to
    // run the flights.
    for (SceneObject* volume : volumes)
        volume->Get<Collider>()->SetEnabled(false);
    auto& jump = *volumes[0]->Get<YxTriggerJumpTargets>();
    // The player is put on the arrival list by hand. He is still rising after 0.5 s, so the entry
    // must stay; it may go only when he has come over the high point and landed.
    jump.m_CheckArriveJumpTargetList.push_back({m_Player});
    jump.Start(&YxTriggerJumpTargets::CoroutineCheckArriveJumpTarget);
    Drive(0.5f);
    EXPECT_EQ(jump.m_CheckArriveJumpTargetList.size(), 1u) << "the kart is still rising";
    EXPECT_FALSE(m_Remote.m_Progress->m_OnJumpTarget);
    m_Computer.m_Respawn.ResetVehicle();
    Drive(0.1f);
    EXPECT_FALSE(m_Computer.m_Progress->m_OnJumpTarget);

    DriveUntil([&] { return m_Player.BodyPosition().y > 12; }, 2);
    DriveUntil([&] { return !m_Player.m_Progress->m_OnJumpTarget; }, 5);
    EXPECT_NEAR(m_Player.BodyPosition().z - start.z, 125, 20);
    EXPECT_TRUE(jump.m_CheckArriveJumpTargetList.empty());
    EXPECT_EQ(m_Master.CountOf(Event::JUMP), 1);
}

TEST_F(TrackTriggers, AutoDriveIgnoresStoppedCars)
{
    m_Player.m_Stops.CoroutineStop(1);
    AddVolumeAround(m_Player, R"("type": "HbTriggerAutoDrive", "m_TargetTransform": "Far")",
                    Points);
    Drive(0.1f);
    EXPECT_FALSE(m_Player.m_AutoDrive->m_OnAutoDrive);
}

TEST_F(TrackTriggers, ACarBelowTheLandingOfAJumpIsResetByItsOwnDevice)
{
    for (Car* car : {&m_Player, &m_Remote})
    {
        AddVolumeAround(*car, R"("type": "YxTriggerJumpTargets",
            "m_TargetTransform_Up": "High", "m_TargetTransform_Finish": "Ledge")",
                        R"({ "name": "High", "position": [0, 30, 60] },
                    { "name": "Ledge", "position": [0, 12, 300] })");
        // The car must be past its high point but still well above the ledge at 12 m, or the
        // flight might end before the car is put at 10 m.
        DriveUntil([&] { return car->BodyPosition().y > 20 && car->Velocity().y < 0; }, 4);
        ASSERT_TRUE(car->m_Progress->m_OnJumpTarget);
        glm::vec3 position = car->BodyPosition();
        position.y = 10;
        car->Object().SetPosition(position);
        Drive(0.1f);
        EXPECT_FALSE(car->m_Progress->m_OnJumpTarget);
        // The flight ends for both cars, but physics goes off just for the player's, the sign that
        // this device resets it.
        EXPECT_EQ(car->m_Stops->m_OnPhysicsDisable, car == &m_Player);
    }
}

TEST_F(TrackTriggers, EveryCarsLandingEndsItsGlide)
{
    for (const Car* car : m_Cars)
    {
        SceneObject& volume = AddVolumeAround(
            *car, R"("type": "YxTriggerBeautyOfParagliding", "m_Target_Up": "High")", Points);
        DriveUntil([&] { return car->m_Ground->m_OnParaglidingState == eParagliding::Go; }, 1.7f);
        // The glide must carry on without the volume that started it. Left in place, the volume
        // could also catch the car again.
        volume.Destroy();
        Drive(0.1f);
        EXPECT_FLOAT_EQ(car->m_Ground->m_DBWeight, 9.81f);
        DriveUntil([&] { return !car->m_Ground->m_OnFlyState; }, 9);
        EXPECT_EQ(car->m_Ground->m_OnParaglidingState, eParagliding::NONE);
    }
}

TEST_F(TrackTriggers, IncompleteTriggersAreLoggedOnceAndIgnoreCars)
{
    // The first four lack a target. The last one names both, but as the same point, so its high
    // point is no higher than its landing.
    for (
        const char* fields :
        {R"("type": "HbTriggerPotal")", R"("type": "HbTriggerAutoDrive")",
         R"("type": "YxTriggerBeautyOfParagliding")",
         R"("type": "YxTriggerJumpTargets", "m_TargetTransform_Up": "High")",
         R"("type": "YxTriggerJumpTargets", "m_TargetTransform_Up": "Far", "m_TargetTransform_Finish": "Far")"})
    {
        // The capture starts before the volume is made, so a complaint at its start counts.
        // Volumes from earlier passes stay around the car and must not complain again, or there
        // would be more than one line.
        const LogCapture log;
        AddVolumeAround(m_Player, fields, Points);
        Drive(0.3f);
        EXPECT_EQ(log.Lines(), 1) << fields << log.Text();
        EXPECT_FALSE(m_Player.m_Ground->m_OnFlyState || m_Player.m_Progress->m_OnJumpTarget)
            << fields;
        EXPECT_GT(Speed(m_Player), 90);
    }
}

TEST_F(TrackTriggers, BoxBurstsForAnyCarAndComesBackIfItLoops)
{
    for (const bool loops : {true, false})
    {
        SceneObject& box =
            AddVolumeAround(m_Remote,
                            R"("type": "HbTriggerBoxCrash", "m_SpawnDelay": 1,
                        "m_EffectObject": "Tracks/Triggers/CratePieces", "m_Loop": )" +
                                std::string(loops ? "true" : "false"),
                            R"({ "name": "Look", "components": [{ "type": "MeshRenderer" }] })");
        const auto isWhole = [&]
        { return box.Get<Collider>()->IsEnabled() && box.Child(0).Get<Renderer>()->IsEnabled(); };
        Drive(0.1f);
        EXPECT_FALSE(isWhole());
        EXPECT_GT(SceneObject::Find("CratePieces")->Get<ParticleSystem>()->Count(), 0);
        // Moved away so that the remote car isn't inside when the box returns. The lift's 0.1 s
        // and the 1.5 s below exceed the delay of 1 s.
        Lift(box);
        Drive(1.5f);
        EXPECT_EQ(isWhole(), loops);
        EXPECT_FALSE(SceneObject::Find("CratePieces"));
    }
}

TEST_F(TrackTriggers, RockHitsOnlyThePlayerAndThenLetsHimThrough)
{
    // Static, so the lambda can reach it without a capture, and cleared because it keeps its
    // content if the test is repeated in the same process.
    static std::vector<YxVehicleBase*> hit;
    hit.clear();
    const auto usual =
        std::exchange(HbTriggerRock::SpawnHit,
                      [](auto&, YxVehicleBase* car, HbTriggerRock&) { hit.push_back(car); });
    std::vector<SceneObject*> rocks;
    for (const Car* car : m_Cars)
        rocks.push_back(&AddVolumeAround(*car, R"("type": "HbTriggerRock", "m_FlattenTime": 1)", "",
                                         "touchOnly"));
    Drive(0.1f);
    HbTriggerRock::SpawnHit = usual;
    EXPECT_EQ(hit, std::vector<YxVehicleBase*>{&m_Player});
    EXPECT_TRUE(rocks[1]->Get<Collider>()->IsEnabled());
    Lift(*rocks[0]);
    // About 1.8 s after the rocks appeared (0.1 + 0.1 + 1.6) the collider is still off; 0.4 s
    // later, at 2.2 s, it must be on again.
    Drive(1.6f);
    EXPECT_FALSE(rocks[0]->Get<Collider>()->IsEnabled());
    Drive(0.4f);
    EXPECT_TRUE(rocks[0]->Get<Collider>()->IsEnabled());
}

TEST_F(TrackTriggers, PuzzleBoxIsGoneAfterItsFirstFrame)
{
    // A handle tests false once its object is gone, where a reference would dangle.
    const Handle<SceneObject> box = AddVolumeAround(m_Player, R"("type": "HbTriggerPuzzleBox")");
    Drive(0.05f);
    EXPECT_FALSE(box);
}

// Puzzle boxes remove themselves when they start. This one stays, so that cars can reach it.
class LastingPuzzleBox : public HbTriggerPuzzleBox
{
    COMPONENT(LastingPuzzleBox, HbTriggerPuzzleBox)

protected:
    void OnStart() override {}
};
DESCRIBE(LastingPuzzleBox)

TEST_F(TrackTriggers, PuzzleBoxIsTakenOnlyByThePlayerAndOnlyWhileTheRaceRuns)
{
    std::vector<SceneObject*> boxes;
    for (const Car* car : m_Cars)
        boxes.push_back(
            &AddVolumeAround(*car, R"("type": "LastingPuzzleBox")",
                             R"({ "name": "Look", "components": [{ "type": "MeshRenderer" }] })"));
    // Drives on, then names the cars whose box has gone, such as "P". It also checks that picture
    // and trigger go together.
    const auto taken = [&]
    {
        Drive(0.1f);
        std::string by;
        for (size_t i = 0; i < boxes.size(); ++i)
        {
            const bool isThere = boxes[i]->Get<HbTriggerPuzzleBox>()->GetTriggerActive();
            EXPECT_EQ(boxes[i]->Child(0).Get<Renderer>()->IsEnabled(), isThere);
            by += isThere ? "" : std::string(1, "PCR"[i]);
        }
        return by;
    };
    m_Master.Enter(GameState::START_COUNT);
    EXPECT_EQ(taken(), "");
    // The car met its box during the countdown, so there is no new entry now; contact that merely
    // continues must count as soon as the race runs.
    m_Master.Enter(GameState::ON_GAME);
    EXPECT_EQ(taken(), "P") << "he has stayed inside";
}

TEST_F(TrackTriggers, SeveralCollidersOfOneObjectAreOneVolume)
{
    SceneObject& object = SceneObject::Create("Bend");
    object.SetPosition(m_Player.BodyPosition());
    // The boxes cover 5 to 15 m and 15 to 25 m ahead, so the car goes from one straight into the
    // other. In 1.5 s it moves about 42 m and leaves both. A second "in" or "out" would mean that
    // the colliders were counted one by one.
    for (const float ahead : {10.0f, 20.0f})
    {
        auto& box = object.Add<BoxCollider>();
        box.trigger = true;
        box.size = glm::vec3(10);
        box.centre = Forward * ahead;
    }
    std::string triggerEvents;
    auto& volume = object.Add<HbTargetVolume>();
    volume.m_TriggerEnter = [&](Collider&) { triggerEvents += "in "; };
    volume.m_TriggerExit = [&](Collider&) { triggerEvents += "out "; };
    Drive(1.5f);
    EXPECT_EQ(triggerEvents, "in out ");
}
