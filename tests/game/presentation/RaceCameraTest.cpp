/*
 * Checks the race camera from the chase behind the kart to the circling after the goal. Each test
 * has a kart on flat ground and a camera from the race prefab; it drives the kart or calls the
 * camera directly, and then measures where the kart appears on screen, the field of view, the
 * roll, or how far shakes move the view. Where smoothness matters, frames are run one at a time
 * and the interpolated poses are used, because those are what is drawn between physics steps. A
 * derived fixture switches the finish camera on for the tests of the time after the goal.
 */
#include "engine/render/Screen.h"
#include "game/assets/ResourceLoader.h"
#include "game/presentation/camera/CameraEvents.h"
#include "game/presentation/camera/YxPostFx.h"
#include "game/presentation/camera/YxVehicleCamera.h"
#include "game/presentation/kart/effects/YxVehicleEffect.h"
#include "game/settings/YxInGameOption.h"
#include "game/track/YxTrackObject.h"
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;
using State = eVehicleState;

namespace
{
// Records the camera's position at the time when screen elements read it.
class CameraPositionRecorder : public Component
{
    COMPONENT(CameraPositionRecorder, Component)

public:
    CameraPositionRecorder() { SetHookOrder(1000); }
    glm::vec3 m_SeenPosition{0};

protected:
    void LateFrame(float) override
    {
        // Column 3 of the matrix is its translation, which here is the camera's position as drawn
        // in this frame.
        m_SeenPosition = Camera::Main()->Object().InterpolatedMatrix()[3];
    }
};
DESCRIBE(CameraPositionRecorder)
}    // namespace

class RaceCameraTest : public KartTest
{
protected:
    RaceCameraTest()
    {
        AddFlatGround();
        m_Camera.SetEnabled(true);
    }

    // The kart's position on screen, in pixels from the centre.
    glm::vec2 KartOnScreen() const
    {
        const View view = m_Camera.Get<Camera>()->DrawnView();
        // Takes a point half a metre above the kart's origin to clip space. Dividing by w gives -1
        // to 1 across the screen, and half the screen size turns that into pixels: 0.5 on a screen
        // 1920 wide is 480 pixels from the centre.
        const glm::vec4 clipPosition =
            view.WorldToClip() * m_Kart.Object().InterpolatedMatrix() * glm::vec4(0, 0.5f, 0, 1);
        // In a perspective projection w is the distance in front of the camera. A point behind it
        // would have a negative w and still give plausible pixels after the division.
        EXPECT_GT(clipPosition.w, 3) << "the kart isn't in front of the camera";
        return glm::vec2(clipPosition) / clipPosition.w *
               glm::vec2(Screen::Width(), Screen::Height()) * 0.5f;
    }

    // 1 if the camera is exactly behind the kart, 0 if it is beside it.
    float Behind() const
    {
        const glm::vec3 toKart = m_Kart.BodyPosition() - m_Camera.Object().Position();
        EXPECT_LT(Length(toKart), 9);
        // The dot product of two unit vectors is the cosine of the angle between them, so the 0.8
        // used by the tests allows about 37 degrees.
        return glm::dot(Normalise(toKart), m_Kart.Object().ForwardDirection());
    }

    float FieldOfView() const { return m_Camera.Get<Camera>()->FieldOfView(); }

    // The camera's roll in degrees.
    float CameraRoll() const
    {
        // The height of the unit vector to the right is the sine of the roll: a y of 0.087 means 5
        // degrees.
        return glm::degrees(std::asin(m_Camera.Object().RightDirection().y));
    }

    // Gives the kart a boost of level 3 directly, without a filled gauge or a pressed button.
    void BoostFor(float seconds)
    {
        m_Kart.m_Boosts.CoroutineSpeedUp({.BoostType = BOOST::GAUGE,
                                          .InIncreaseMPSSpeed = 5,
                                          .InIncreaseMPSAccel = 5,
                                          .InDuration = seconds,
                                          .InBoostLevel = 3});
    }

    // The largest distance, in metres, by which shakes move the view during this time.
    float ShakeAmount(float seconds)
    {
        return ShakeAmount(seconds, m_Camera.m_Shakes.m_TargetAddPosition);
    }
    // The offset must refer to the live member, not to a copy, because it is read again after
    // every frame. It is sampled each 0.02 seconds, so 0.3 seconds give about 15 samples.
    float ShakeAmount(float seconds, const glm::vec3& offset)
    {
        float most = 0;
        for (float elapsed = 0; elapsed < seconds; elapsed += 0.02f)
        {
            m_World.RunFrame(0.02);
            most = std::max(most, Length(offset));
        }
        return most;
    }

    YxVehicleRemoteController& m_Kart = AddKart({0, 0.1f, 0});
    YxVehicleCamera& m_Camera = *ResourceLoader::Instantiate<YxVehicleCamera>("Prefab/RaceCamera");
};

TEST_F(RaceCameraTest, KartStaysFixedOnScreenAtConstantSpeed)
{
    StartRace();
    m_Camera.m_States.Vibration(0.25f, 0, -Right, Right);    // the chase camera ignores vibrations
    // The drive is long enough for the kart to reach a constant speed; while it accelerates, the
    // camera's view of it may still change.
    Drive(30);
    glm::vec2 before = KartOnScreen();
    EXPECT_LT(std::abs(before.x), 2);
    for (int frame = 0; frame < 200; ++frame)
    {
        // Every seventh frame is longer, so frames and physics steps don't stay aligned. If kart
        // and camera weren't interpolated to the same moment, the kart would jump on screen.
        m_World.RunFrame(frame % 7 == 0 ? 1 / 45.0 : 1 / 60.0);
        const glm::vec2 now = KartOnScreen();
        // Each frame is compared with the one before, not with the first, so this catches jitter
        // rather than a slow drift.
        EXPECT_LT(glm::length(now - before), 1) << "in frame " << frame;
        before = now;
    }
}

TEST_F(RaceCameraTest, FollowsATeleportedKartAtOnce)
{
    StartRace();
    Drive(5);
    EXPECT_GT(Behind(), 0.8f);
    m_Kart.Object().SetPose({300, 0.1f, 50}, AngleAxis(150, Up));
    m_Kart.SetVelocity(m_Kart.Object().ForwardDirection() * 20.0f);
    // The camera is told after the kart has been moved, because it is given the new position.
    m_Camera.MoveToCamera(m_Kart.BodyPosition());
    const CameraPositionRecorder& nameTag =
        SceneObject::Create("Tag").Add<CameraPositionRecorder>();
    m_World.RunFrame(1.0 / 60);
    EXPECT_GT(Behind(), 0.8f);
    EXPECT_LT(Distance(nameTag.m_SeenPosition, m_Camera.Object().Position()), 0.5f);
    // The drawn pose must have jumped too. If it were still interpolated from the old place, this
    // frame would show a point somewhere along the 300 metres.
    EXPECT_LT(Distance(glm::vec3(m_Camera.Object().InterpolatedMatrix()[3]),
                       m_Camera.Object().Position()),
              0.5f);
}

TEST_F(RaceCameraTest, KartKeepsItsDistanceThroughPortals)
{
    StartRace();
    Drive(10);
    // Measured between the drawn poses, since a mismatch of one frame is visible there even if the
    // physics poses agree.
    const auto distance = [&]
    {
        return Distance(glm::vec3(m_Camera.Object().InterpolatedMatrix()[3]),
                        glm::vec3(m_Kart.Object().InterpolatedMatrix()[3]));
    };
    const float before = distance();
    int steps = 0;
    // The teleport happens inside a physics step, on every ninth one. It therefore falls on
    // different steps of the frames, including the first and second of those that run two.
    m_World.AddPhaseCallback(Phase::Contacts,
                             [&]
                             {
                                 if (++steps % 9 == 0)
                                     m_Kart.Teleport(m_Kart.BodyPosition() + Right * 50.0f,
                                                     m_Kart.Object().Rotation());
                             });
    // At 60 frames per second, a frame runs at most one physics step; at 35, up to two.
    for (const double framesPerSecond : {60, 35})
        for (int frame = 0; frame < 60; ++frame)
        {
            m_World.RunFrame(1 / framesPerSecond);
            EXPECT_NEAR(distance(), before, 0.2f)
                << "in frame " << frame << " at " << framesPerSecond << " a second";
        }
}

TEST_F(RaceCameraTest, SpinOverridesOtherStatesExceptABoost)
{
    // Collects the active states in the order of the enum, not in the order in which they were
    // set.
    const auto states = [&]
    {
        std::vector<State> found;
        for (int state = 0; state < int(State::END); ++state)
            if (m_Camera.m_States.IsContainsVehicleState(State(state)))
                found.push_back(State(state));
        return found;
    };
    using States = std::vector<State>;
    // END stands for all states at once; releasing it leaves just NORMAL.
    m_Camera.ReleaseVehicleState(State::END);
    EXPECT_EQ(states(), States{State::NORMAL});
    m_Camera.SetVehicleState(State::DRIFT);
    m_Camera.SetVehicleState(State::BOOST);
    // Setting a state twice doesn't count twice: the single release below removes it.
    m_Camera.SetVehicleState(State::BOOST);
    m_Camera.ReleaseVehicleState(State::BOOST);
    EXPECT_EQ(states(), (States{State::NORMAL, State::DRIFT}));
    m_Camera.SetVehicleState(State::SPIN);
    // While the kart spins, a drift isn't accepted, but the boost below is. Setting SPIN has also
    // removed NORMAL and the earlier drift.
    m_Camera.SetVehicleState(State::DRIFT);
    EXPECT_EQ(states(), States{State::SPIN});
    m_Camera.SetVehicleState(State::BOOST);
    EXPECT_EQ(states(), (States{State::BOOST, State::SPIN}));
    m_Camera.ReleaseVehicleState(State::END);
    EXPECT_EQ(states(), States{State::NORMAL});
}

TEST_F(RaceCameraTest, SpeedWidensTheViewAndADriftTiltsIt)
{
    StartRace();
    const float standing = FieldOfView();
    Drive(8);
    EXPECT_GT(FieldOfView(), standing + 5);
    EXPECT_LT(std::abs(CameraRoll()), 0.5f);
    // Steering and drifting to the right must tilt the view by a positive angle.
    m_Kart.m_Input.OnRightPress(true);
    m_Kart.m_Input.OnDriftRightPress(true);
    Drive(0.8f);
    EXPECT_GT(CameraRoll(), 5);
}

TEST_F(RaceCameraTest, PaintCoversTheScreenUntilItIsWiped)
{
    StartRace();
    const SceneObject& ink = *m_Camera.Object().FindBelow("Ink");
    EXPECT_FALSE(ink.IsActive());
    m_Kart.Notify(YxVehicleEvent::Type::ITEM_PAINT_PAINT);
    // No time passes between the event and this check, so the paint must appear during Notify
    // itself.
    EXPECT_TRUE(ink.IsActive());
    m_Kart.Notify(YxVehicleEvent::Type::ITEM_PAINT_CAMERA_PAINT_END);
    EXPECT_FALSE(ink.IsActive());
}

TEST_F(RaceCameraTest, BoostsWidenTheView)
{
    m_Kart.Object().Add<YxVehicleEffect>();
    StartRace();
    Drive(3);
    const float usualFieldOfView = FieldOfView();
    BoostFor(2);
    Drive(1);
    EXPECT_GT(FieldOfView(), usualFieldOfView + 10);
    EXPECT_GT(Behind(), 0.8f);
    // The boost lasts 2 seconds, so it has been over for 3 seconds at the last check.
    Drive(4);
    EXPECT_LT(FieldOfView(), usualFieldOfView + 10);
}

TEST_F(RaceCameraTest, BloomIsAppliedOnlyDuringStrongBoosts)
{
    const engine::Bloom& bloom = *m_Camera.Get<engine::Bloom>();
    YxInGameOption::Get().m_PostFx = true;
    StartRace();
    Drive(2);
    // The setting being on isn't enough to show anything; the image changes only when the camera
    // raises the strength during a boost.
    EXPECT_TRUE(bloom.settings.isOn);
    EXPECT_FALSE(bloom.ChangesImage()) << "nothing is drawn outside a boost";
    // Fills the gauge, has its level worked out and presses the button, so this boost comes about
    // through the kart's own controls, unlike those of BoostFor.
    m_Kart.m_DriftGauge.PlusDriftGauge(1);
    m_Kart.m_DriftGauge.CalcDriftGaugeLevel(false, false);
    m_Kart.m_Input.OnBoosterPress(true);
    Drive(1.5f);
    EXPECT_LT(bloom.settings.threshold, 0.4f);
    EXPECT_GT(bloom.settings.intensity, 1.4f);
    EXPECT_TRUE(bloom.ChangesImage());

    YxInGameOption::Get().m_PostFx = false;
    Drive(0.1f);
    EXPECT_FALSE(bloom.ChangesImage()) << "the camera must not override the quality profile";
}

TEST_F(RaceCameraTest, ButtonTogglesBloom)
{
    const engine::Bloom& bloom = *m_Camera.Get<engine::Bloom>();
    YxInGameOption::Get().m_PostFx = true;
    StartRace();
    // Bloom starts switched on, so the first press turns it off. The third press shows that it can
    // be turned off again after coming back.
    for (const bool isOn : {false, true, false})
    {
        m_Camera.Object().Send("OnPostSettings");
        EXPECT_EQ(bloom.settings.isOn, isOn);
        // Lets the camera update its effects, which is when it could switch bloom back on.
        Drive(0.1f);
        EXPECT_EQ(bloom.IsEnabled(), isOn) << "the camera must not undo the switch";
    }
}

TEST_F(RaceCameraTest, ResetRestoresTheNormalFieldOfView)
{
    m_Kart.Object().Add<YxVehicleEffect>();
    StartRace();
    BoostFor(9);
    Drive(3);
    const float wide = FieldOfView();
    const float narrow = m_Camera.m_Tuning.m_normal_drive_camera_min_fov;
    // If the view were hardly wider than normal, the checks below would pass without a reset.
    ASSERT_GT(wide, narrow + 10);
    m_Master.Enter(GameState::ENDING);    // speed and boosts no longer change the field of view
    m_Kart.m_Respawn.ForceReset();
    // A respawn narrows the view gradually: directly afterwards it is still wide, and 1.5 seconds
    // later it is exactly normal.
    EXPECT_NEAR(FieldOfView(), wide, 2) << "the field of view must not jump";
    Drive(1.5f);
    EXPECT_FLOAT_EQ(FieldOfView(), narrow);

    m_Camera.HoldCameraFOV(90);
    EXPECT_EQ(FieldOfView(), 90);
    // In contrast to the respawn above, this takes effect at once, without a frame in between.
    m_Camera.ResetCamera();
    EXPECT_EQ(FieldOfView(), narrow);
}

// --- vibrations and shakes ---

TEST_F(RaceCameraTest, EndlessVibrationEndsWithItsState)
{
    StartRace();
    // A reference, so that ShakeAmount sees the vibration change from frame to frame.
    const glm::vec3& vibration = m_Camera.m_States.m_vVibrationAddPosition;
    // The vibration can lose its state in three ways: the state is released, all are released, or
    // a spin displaces it. The spin comes last because nothing releases it within the loop, and it
    // keeps out other states such as a drift.
    const std::function<void()> ends[] = {[&] { m_Camera.ReleaseVehicleState(State::DRAGON); },
                                          [&] { m_Camera.ReleaseVehicleState(State::END); },
                                          [&] { m_Camera.SetVehicleState(State::SPIN); }};
    for (const auto& end : ends)
    {
        m_Camera.SetVehicleState(State::DRAGON);
        Drive(2);
        EXPECT_GT(ShakeAmount(0.3f, vibration), 0);
        end();
        Drive(1);
        EXPECT_EQ(ShakeAmount(0.3f, vibration), 0);
    }
    m_Camera.Vibration(State::COLLISION);
    m_Camera.ReleaseVehicleState(State::END);
    EXPECT_GT(ShakeAmount(0.1f, vibration), 0) << "a vibration with its own duration continues";
}

TEST_F(RaceCameraTest, OptionReportsTheProgressOfItsTransition)
{
    // Makes the latest frame 0.02 seconds long, which is the time the option adds below.
    m_World.RunFrame(0.02);
    CameraOption& drift = *m_Camera.m_States.GetCameraOption(State::DRIFT);
    const float duration = drift.GetOptionValue(C_VEHICLECAMERAOPTION::f_TransformDuration);
    m_Camera.SetVehicleState(State::DRIFT);
    // Called by hand instead of running a frame, so exactly one step is added. With a duration of
    // 0.5 seconds, the rate would be 0.02 / 0.5 = 0.04.
    drift.UpdateElapsedTime();
    EXPECT_TRUE(drift.IsPossibleTransform());
    EXPECT_FLOAT_EQ(drift.GetTransformRate(), 0.02f / duration);
    m_Camera.ReleaseVehicleState(State::BOOST);
    EXPECT_GT(drift.GetTransformRate(), 0) << "releasing an inactive state changes nothing";
    // NORMAL is still active beside the drift, so this release does count, and it sets the drift's
    // progress back to zero.
    m_Camera.ReleaseVehicleState(State::NORMAL);
    EXPECT_EQ(drift.GetTransformRate(), 0);
}

TEST_F(RaceCameraTest, ShakeSwingsAlongItsOffsetAndDiesAway)
{
    StartRace();
    m_Camera.Shake(10, {3, 0, 4}, 0);
    // The offset {3, 0, 4} only matters for its direction here: {0.24, 0, 0.32} is 0.4 times its
    // unit vector {0.6, 0, 0.8}. The first swing is checked before any frame has run, so the shake
    // starts immediately with 4.3 × 0.4 = 1.72 metres.
    for (const float swing : {4.3f, 4.558f, 1.133f})
    {
        EXPECT_LT(
            Distance(m_Camera.m_Shakes.m_TargetAddPosition, glm::vec3(0.24f, 0, 0.32f) * swing),
            0.001f);
        m_World.RunFrame(0.02);
    }
    // The shake is still visible after one second and has died away completely about 0.7 seconds
    // later.
    Drive(1);
    EXPECT_GT(ShakeAmount(0.2f), 0);
    Drive(0.5f);
    EXPECT_EQ(ShakeAmount(0.2f), 0);

    m_Camera.Shake(10, Right, Forward, 0.2f);
    Drive(0.3f);
    EXPECT_EQ(ShakeAmount(0.2f), 0) << "the vibration has ended";
    // An offset of zero gives no direction to swing in, so the view must stay still however strong
    // the shake is.
    m_Camera.Shake(10, glm::vec3(0), 0);
    EXPECT_EQ(ShakeAmount(0.2f), 0);
    m_Camera.Shake(10);
    EXPECT_GT(ShakeAmount(0.1f), 1);
    m_Camera.StopShake();
    EXPECT_EQ(ShakeAmount(0.2f), 0);
}

TEST_F(RaceCameraTest, TremblingEndsWithItsCause)
{
    StartRace();
    m_Camera.ShakeNewTrigger(0.3f, true);
    // StopShake ends only what Shake started. The trembling goes on until its own trigger is
    // called with false.
    m_Camera.StopShake();
    EXPECT_NEAR(ShakeAmount(1), 0.25f, 0.05f);
    m_Camera.ShakeNewTrigger(0, false);
    EXPECT_EQ(ShakeAmount(0.2f), 0);

    BoostFor(3);
    EXPECT_GT(ShakeAmount(0.3f), 0.03f);
    Drive(0.5f);
    EXPECT_LE(ShakeAmount(0.3f), 0.02f) << "the strongest boost's vibration must decrease";
    // Switches off the boost's own vibration, so that the checks below measure ShakeNew alone.
    m_Camera.ActiveShakeBoost3(false);

    m_Camera.m_Shakes.ShakeNew(1, 0.2f);
    // The shake lasts 0.2 seconds, so it must both appear and end within this measurement.
    EXPECT_GT(ShakeAmount(0.3f), 0.3f);
    EXPECT_EQ(ShakeAmount(0.1f), 0);
    m_Camera.m_Shakes.ShakeNew(1, 9);
    m_Camera.m_Shakes.StopShakeNew();
    EXPECT_EQ(ShakeAmount(0.1f), 0);
    m_Camera.m_Shakes.ShakeNew(1, 9);
    // About 1.6 of the boost's 3 seconds have passed, so it ends during this drive. The shake was
    // started for 9 seconds and must end with the boost.
    Drive(2);
    EXPECT_EQ(ShakeAmount(0.1f), 0) << "the boost is over";
}

// --- after the goal ---

class FinishCameraTest : public RaceCameraTest
{
protected:
    FinishCameraTest()
    {
        Drive(1);    // lets the kart settle on the road
        m_Camera.EnableFinishCamera(true);
    }

    // Adds four walls at this distance from the kart.
    void AddWallsAround(float metres, int layer, bool isItem = false)
    {
        for (const glm::vec3 side : {Forward, Right, -Forward, -Right})
        {
            SceneObject& wall = SceneObject::Create("Wall");
            wall.SetLayer(layer);
            // A wall is 0.2 metres thick and turned so that its thin side points at the kart.
            // Moving its centre out by half of that puts the inner face at exactly the requested
            // distance.
            wall.SetPose(side * (metres + 0.1f), LookRotation(side, Up));
            wall.Add<BoxCollider>().size = {20, 20, 0.2f};
            wall.Add<YxTrackObject>().m_IsItem = isItem;
        }
    }

    glm::vec3 OffsetFromKart() const
    {
        return m_Camera.Object().Position() - m_Kart.BodyPosition();
    }
    // The larger of the two horizontal offsets, which is what square walls limit. In a corner, the
    // straight distance could be longer without the camera being inside a wall.
    float OutwardDistance() const
    {
        return std::max(std::abs(OffsetFromKart().x), std::abs(OffsetFromKart().z));
    }
};

TEST_F(FinishCameraTest, CirclesRoundAKartThatStands)
{
    Drive(4);
    const glm::vec3 before = OffsetFromKart();
    Drive(2);
    // The height is removed first, so this is the angle round the vertical axis: 60 degrees in 2
    // seconds, or 30 a second.
    EXPECT_NEAR(AngleBetween(ProjectOnPlane(before, Up), ProjectOnPlane(OffsetFromKart(), Up)), 60,
                2);
    EXPECT_NEAR(Length(OffsetFromKart()), 5, 0.2f);
    EXPECT_NEAR(OffsetFromKart().y, before.y, 0.2f);
    EXPECT_GT(glm::dot(m_Camera.Object().ForwardDirection(), -Normalise(OffsetFromKart())), 0.99f);
}

TEST_F(FinishCameraTest, StaysLowIfTheRaceEndsInTheAir)
{
    // The camera is first set up for a kart 4 metres up and then for one on the ground. Only the
    // last height is checked, so nothing of the first may remain.
    for (const float height : {4.0f, 0.1f})
    {
        m_Kart.Object().SetPosition({0, height, 0});
        m_Camera.MoveToCamera(m_Kart.BodyPosition());
        Drive(4);
    }
    EXPECT_LT(OffsetFromKart().y, 2.3f);
}

TEST_F(FinishCameraTest, KartMovesSmoothlyToItsNewPositionOnScreen)
{
    StartRace();
    Drive(4);
    const float behind = KartOnScreen().y;
    m_Kart.m_Progress.SetFinished();
    m_Kart.RaceEndState();
    glm::vec2 before = KartOnScreen();
    float narrowestFieldOfView = FieldOfView();
    // Runs one frame and allows the kart to move by at most 1% of the screen's height, for example
    // 10.8 pixels of 1080. The field of view is compared with the narrowest so far, because a slow
    // widening would escape a comparison with the previous frame.
    const auto expectSteadyView = [&]
    {
        m_World.RunFrame(1.0 / 60);
        const glm::vec2 now = KartOnScreen();
        EXPECT_LT(glm::length(now - before), 0.01f * float(Screen::Height()));
        before = now;
        narrowestFieldOfView = std::min(narrowestFieldOfView, FieldOfView());
        EXPECT_LT(FieldOfView(), narrowestFieldOfView + 0.5f) << "the view only narrows";
    };
    while (!m_Camera.m_Finish.ShouldCircle())
        expectSteadyView();
    // Continues for 2 seconds after the circling has begun, so the change from chasing to circling
    // is covered as well.
    for (int frame = 0; frame < 120; ++frame)
        expectSteadyView();
    EXPECT_GT(before.y, behind + 0.1f * float(Screen::Height()));
}

TEST_F(FinishCameraTest, KeepsTheKartBesideTheResults)
{
    Drive(4);
    // The position is given as fractions of the view, the same units that WorldToViewport returns
    // below.
    CarPositionRequested.Send(glm::vec2(0.25f, 0.4f));
    const glm::vec3 ahead = m_Camera.Object().ForwardDirection();
    Drive(0.04f);
    EXPECT_LT(AngleBetween(ahead, m_Camera.Object().ForwardDirection()), 3) << "a soft start";
    Drive(3);
    const glm::vec3 seen =
        m_Camera.VehicleCamera()->WorldToViewport(m_Camera.TargetObject().Position());
    EXPECT_NEAR(seen.x, 0.25f, 0.03f);
    // The kart appears a little lower than requested, because the camera looks down.
    EXPECT_NEAR(seen.y, 0.4f, 0.08f);
    // Moving the kart aside on screen must come from turning the camera, not from changing its
    // distance.
    EXPECT_NEAR(Length(OffsetFromKart()), 5, 0.2f);
}

TEST_F(FinishCameraTest, WaitsUntilTheKartIsSlow)
{
    StartRace();
    Drive(6);
    // The fixture has already switched the finish camera on, but as long as the kart is driving,
    // the view must stay behind it.
    EXPECT_GT(Behind(), 0.8f);
}

TEST_F(FinishCameraTest, StaysInFrontOfObstaclesButIgnoresItems)
{
    // These walls are much nearer than the usual 5 metres, so the camera can keep its distance
    // only by ignoring them.
    AddWallsAround(1.6f, m_LayerTrackObject, true);
    Drive(6);
    EXPECT_NEAR(Length(OffsetFromKart()), 5, 0.2f);

    // The same kind of wall, no longer marked as an item, must hold the camera at 2.2 metres. The
    // item walls stay where they are.
    AddWallsAround(2.2f, m_LayerTrackObject);
    Drive(6);
    EXPECT_LT(OutwardDistance(), 2.3f);
    EXPECT_GT(OffsetFromKart().y, 1.6f) << "the camera rises to see the kart from close by";
}

TEST_F(FinishCameraTest, HandsOverOnlyToACameraThatIsThere)
{
    // The race camera must stay enabled here, since there is no other camera to take over.
    m_Camera.m_Finish.ActiveFinishCamera();
    EXPECT_TRUE(m_Camera.Get<Camera>()->IsEnabled());

    // A small scene in which the component names its finish camera, so the hand-over has a target.
    const SceneObject& scene = *Instantiate(Template::FromText(
        R"({ "name": "Race", "components": [ { "type": "Camera" }, { "type": "YxVehicleCamera", "m_FinishCamera": "Finish" } ],
             "children": [ { "name": "Finish", "components": [ { "type": "Camera" } ] } ] })",
        "test"));
    Camera& finish = *scene.Child(0).Get<Camera>();
    // Disabled beforehand, so that finding it enabled shows that the hand-over did it.
    finish.SetEnabled(false);
    scene.Get<YxVehicleCamera>()->m_Finish.ActiveFinishCamera();
    EXPECT_TRUE(finish.IsEnabled());
    EXPECT_FALSE(scene.Get<Camera>()->IsEnabled());
}
