/*
 * Sends race events to a kart and checks which clip its body plays and which number its looks
 * report for it. That number is what goes over the network, so the last test hands the numbers of
 * one kart to a remote copy and expects the copy to show the same movements. Clips and blends move
 * on only as the race is driven, which is why many checks follow a short Drive.
 */
#include "tests/game/presentation/KartWithVisuals.h"

using namespace engine;
using namespace game;

class BodyAnimation : public KartWithVisuals
{
protected:
    // Bound while the fixture is being constructed, so the base class must already have built the
    // kart with its clip player.
    ClipPlayer& m_Body = *m_Kart.Get<ClipPlayer>();
};

TEST_F(BodyAnimation, ReportsTheIdOfTheTopmostClip)
{
    const VehicleLooks& looks = m_Kart.Looks();
    EXPECT_EQ(looks.BodyAnimationId(), 0);
    m_Kart.Notify(Event::BOOST_ON, {1, BOOST::ZONE});
    EXPECT_EQ(looks.BodyAnimationId(), 9);
    m_Kart.Notify(Event::ITEM_ANI_MISSILE_HIT1, {0.0f, 2.0f});
    // On its own this collision would report 28, as the table in the next test shows. The missile
    // hit lies above it, so the number stays 43 although the collision came later.
    m_Kart.Notify(Event::COLLIDE, {CollisionEvent::C_DROP1});
    EXPECT_EQ(looks.BodyAnimationId(), 43);
    Drive(2);
    EXPECT_EQ(looks.BodyAnimationId(), 0);
}

TEST_F(BodyAnimation, EventsChooseItsClip)
{
    // `first` and `second` are the two values sent with the event. For a boost they are its level
    // and its kind: level 3 gives DriftBoost3 for a drift but Boost3 for the gauge. For a
    // collision the first value is the type of impact.
    const struct
    {
        Event event;
        const char* clip;
        int number;    // the animation's number in network messages
        int first = 0, second = 0;
    } cases[] = {
        {Event::ACCEL_ON, "AccelStart", 3},
        {Event::BOOST_ON, "BoostInstant", 4, 0, int(BOOST::START)},
        {Event::BOOST_ON, "DriftBoost3", 8, 3, int(BOOST::DRIFT)},
        {Event::BOOST_ON, "Boost3", 11, 3, int(BOOST::GAUGE)},
        {Event::ITEM_NITRO_START_UPGRADE, "Boost2", 10},
        {Event::SLIP_STREAM_ON, "Boost1", 9},
        {Event::JUMP, "GlidingNormal", 13},
        {Event::DRIFT_ON2, "DriftNormal", 14},
        {Event::COLLIDE, "Collide1R", 18, int(CollisionEvent::C1R_VEHICLE)},
        {Event::COLLIDE, "Collide3L2", 25, int(CollisionEvent::C3L1_FENCE)},
        {Event::COLLIDE, "CollideDrop1", 28, int(CollisionEvent::C_DROP1)},
        {Event::ITEM_ANI_THUNDER_ELECTRIC_SHOCK2, "ElectricShock2", 41},
        {Event::ITEM_ANI_THUNDER_ELECTRIC_SHOCK1_END, "Restore1", 42},
        {Event::ITEM_MONEYBOMB_HITTED, "MissileHit1", 43},
        {Event::ITEM_DRAGON_RUSH_PUSH_ANIMATION_L, "SideDashL", 49},
    };
    for (const auto& each : cases)
    {
        // Without this, a clip from an earlier round could still lie on top and its number would
        // be reported instead.
        m_Body.Stop();
        m_Kart.Notify(each.event, {each.first, each.second});
        EXPECT_TRUE(m_Body.IsPlaying(each.clip)) << each.clip;
        EXPECT_EQ(m_Kart.Looks().BodyAnimationId(), each.number) << each.clip;
    }
    m_Kart.m_Progress.SetFinished();
    // A finished kart must no longer react to a hit.
    m_Kart.Notify(Event::ITEM_ANI_BANANA_HIT1);
    EXPECT_FALSE(m_Body.IsPlaying("BananaCollide1"));
}

TEST_F(BodyAnimation, IdleLeavesTheTyreChangeAlone)
{
    m_Kart.Notify(Event::START_READY_ACTION_VEHICLE);
    Drive(0.3f);
    // The tyre change has no number for the network, so -1 is reported while it plays. The normal
    // driving clip may only start when it is over, which is its length less the 0.3 seconds
    // already driven.
    EXPECT_EQ(m_Kart.Looks().BodyAnimationId(), -1);
    EXPECT_NEAR(DriveUntil([&] { return m_Body.IsPlaying("DrivingNormal"); }),
                m_Body.Length("ChangeTire1") - 0.3f, 0.05f);
}

TEST_F(BodyAnimation, RattlesOnRoughGroundAndInADrift)
{
    m_Kart.Notify(Event::GROUND_SAND_ON);
    Drive(0.2f);
    EXPECT_FALSE(m_Body.IsPlaying("DrivingRough")) << "the kart isn't moving";
    StartRace();
    // The sand event alone isn't enough; the rattle also needs the kart to move.
    ReachSpeed(m_Kart, 30);
    EXPECT_TRUE(m_Body.IsPlaying("DrivingRough"));
    m_Kart.Notify(Event::GROUND_OFF);
    Drive(0.2f);
    EXPECT_FALSE(m_Body.IsPlaying("DrivingRough"));
    // The kart has left the sand and the rattle has stopped, so the drift alone must bring it
    // back, within a single short frame.
    m_Kart.m_Drift.SetOnDriftState(true);
    m_World.RunFrame(0.001);
    EXPECT_TRUE(m_Body.IsPlaying("DrivingRough"));
}

TEST_F(BodyAnimation, WheelsSwingWithTheBody)
{
    // Measures the brake disc in the body's own coordinates. The result stays the same if the disc
    // turns with the body and changes if it is left behind.
    const auto hub = [&] { return Part("MainRoot").PointToLocal(Part("DiscBrakeRL").Position()); };
    const glm::vec3 before = hub();
    Part("MainRoot").SetLocalEuler({0, 30, 0});
    Drive(0.03f);
    // Makes sure the body is still turned. Had it swung back already, the distance below would be
    // small even with wheels that don't follow.
    ASSERT_GT(AngleBetween(Part("MainRoot").LocalRotation(), NoRotation), 15);
    EXPECT_LT(Distance(hub(), before), 0.05f);
}

TEST_F(BodyAnimation, RemoteCarPlaysTheBodyAndDriverClipsItReceives)
{
    YxVehicleBase& copy = AddKartWithVisuals(DqPlayerType::AI);
    Drive(1);
    copy.Get<YxVehicleRemoteController>()->ChangePlayerType(DqPlayerType::REMOTE);
    const ClipPlayer& body = *copy.Get<ClipPlayer>();
    const ClipPlayer& driver = DriverClipsOf(copy);
    const auto sendFor = [&](int tenths)
    {
        for (int i = 0; i < tenths; ++i)
        {
            // Sends the current numbers ten times a second, so a lasting clip is announced again
            // and again. A clip without a number reports -1, which the cast turns into 255.
            copy.Looks().PlayCheck_NET(uint8_t(m_Kart.Looks().BodyAnimationId()),
                                       uint8_t(m_Kart.Looks().DriverAnimationId()));
            Drive(0.1f);
        }
    };
    Drive(0.1f);
    copy.Notify(Event::ITEM_CANCEL);
    // The copy is remote by now, so an event raised on it directly must not move its body.
    copy.Notify(Event::ITEM_ANI_MISSILE_HIT2, {0.0f, 2.0f});
    EXPECT_FALSE(body.IsPlaying("MissileHit2")) << "the body only plays clips from the network";

    m_Kart.Notify(Event::ITEM_ANI_BANANA_HIT1);
    sendFor(5);
    EXPECT_NEAR(body.Time("BananaCollide1"), 0.5f, 0.05f);
    EXPECT_TRUE(driver.IsPlaying("Collide4"));
    EXPECT_NEAR(driver.Time("Collide4"), 0.5f, 0.05f) << "new states must not restart the clip";
    // Makes two seconds in all since the hit, enough for both clips to end and for the copy to
    // return to normal driving.
    sendFor(15);
    EXPECT_TRUE(body.IsPlaying("DrivingNormal"));
    EXPECT_TRUE(driver.IsPlaying("DrivingNormal"));

    m_Kart.Notify(Event::ITEM_ANI_DRIVE_TURTLE);
    sendFor(5);
    EXPECT_FALSE(driver.IsPlaying("DrivingNormal"));
    // None of these driver numbers stands for a clip, so the turtle pose has to stay. After the
    // finish even a valid number, that of a boost, must not change it.
    for (const int invalidId : {-1, 0, 54, 255})
        copy.Looks().PlayCheck_NET(255, invalidId);
    copy.m_Progress.SetFinished();
    copy.Looks().PlayCheck_NET(-7, int(AnimationID::BOOST_1L));
    EXPECT_EQ(copy.Looks().DriverAnimationId(), int(AnimationID::ITEM_TURTLE_DRIVING));
}
