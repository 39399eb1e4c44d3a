/*
 * Checks which animation the driver shows after the kart is told of an event, what may interrupt
 * it, how long it lasts and what follows it. The tests put an animation in through Notify on the
 * kart or SetNextState on the driver, let time pass with Drive or DriveUntil, and then compare the
 * state, the animation ID or the playing clip. The kart comes from the base class; the fixture
 * only adds references to two components of its driver. Tests that run through several cases on
 * one driver clear his state in between, because what he is doing decides what he accepts next.
 */
#include "engine/math/Random.h"
#include "tests/game/presentation/KartWithVisuals.h"

using namespace engine;
using namespace game;
using enum AnimationID;

class DriverAnimation : public KartWithVisuals
{
protected:
    AnimationID Current() const { return m_Driver.GetCurrentAnimationID(); }

    // These references can be bound here because m_Kart belongs to the base class and is built
    // before them.
    YxCharacterAnimation& m_Driver = DriverOf(m_Kart);
    ClipPlayer& m_Clips = DriverClipsOf(m_Kart);
};

TEST_F(DriverAnimation, EveryDriverHasEveryClip)
{
    // The drivers are listed from the content folder, so a newly added model is checked without a
    // change here.
    for (const auto& model : Content::List(Template::Kind(), "Actors/Characters/Play/Prefabs"))
    {
        const ClipPlayer& clips = *Instantiate(Content::Load<Template>(model))->Get<ClipPlayer>();
        for (const YxAni& record : DriverClips())
            EXPECT_TRUE(clips.Has(record.m_Target)) << model << " " << record.m_Target;
    }
}

TEST_F(DriverAnimation, ChangesByPriority)
{
    // A throw is under way in each case. BREAK gets through only if it is forced and the throw's
    // clip has stopped; one of the two isn't enough. ITEM_SUCCESS1 and ITEM_GLUEHIT replace even a
    // playing throw without force.
    const struct
    {
        AnimationID asked;    // requested during a throw
        bool force, isPlaying;
        AnimationID expected;
    } cases[] = {
        {BREAK, false, true, ITEM_THROW_F1},         {BREAK, true, true, ITEM_THROW_F1},
        {BREAK, false, false, ITEM_THROW_F1},        {BREAK, true, false, BREAK},
        {ITEM_SUCCESS1, false, true, ITEM_SUCCESS1}, {ITEM_GLUEHIT, false, true, ITEM_GLUEHIT}};
    for (const auto& each : cases)
    {
        // Clears what the previous case left behind, so that the throw is accepted whatever its
        // priority.
        m_Driver.SetNextState(StateAnim::NONE, nullptr);
        m_Driver.SetNextState(StateAnim::ONCE, GetAnimation(ITEM_THROW_F1));
        if (!each.isPlaying)
            m_Clips.Stop();
        m_Driver.SetNextState(StateAnim::ONCE, GetAnimation(each.asked), each.force);
        // The pointer difference is the index of the case, which identifies the table row in a
        // failure message.
        EXPECT_EQ(Current(), each.expected) << &each - cases;
        EXPECT_TRUE(m_Driver.IsPlaying(each.expected)) << &each - cases;
    }
}

TEST_F(DriverAnimation, DrivesOnAfterEveryEventButTheGoal)
{
    int reactions = 0;
    const auto expectReturn = [&](Event event, std::initializer_list<Value> values)
    {
        m_Kart.Notify(event, values);
        // An event without a reaction leaves him driving and needs no waiting. The shiver is let
        // through because it begins only a second later, so he is still driving at this moment.
        if (m_Driver.State() == StateAnim::DRIVING && event != Event::ITEM_ANI_ICE_SHIVER)
            return;
        ++reactions;
        // This outlasts the one second before a shiver begins. Without it, DriveUntil would find
        // him still driving and end before the animation had started.
        Drive(1.1f);
        EXPECT_NO_THROW(DriveUntil([&] { return m_Driver.State() == StateAnim::DRIVING; }, 20))
            << EnumName(event);
        EXPECT_EQ(Current(), DRIVING_NORMAL) << EnumName(event);
    };
    m_Kart.m_Drive.SetDriving(true);
    // The goal is left out because the driver ignores what comes after it, so the rest of the loop
    // would test nothing.
    for (int event = 0; event < int(Event::EVENT_MAX); ++event)
        if (Event(event) != Event::GOAL)
            expectReturn(Event(event), {1});
    for (int kind = 0; kind < int(CollisionEvent::END); ++kind)
        expectReturn(Event::COLLIDE, {kind});
    for (int kind = 0; kind <= int(BOOST::FLYTOROAD); ++kind)
        for (int level = 0; level <= 4; ++level)
            expectReturn(Event::BOOST_ON, {level, kind});
    // Events that cause no reaction return early from the lambda, so without this count the test
    // would also pass if the driver reacted to nothing.
    EXPECT_GT(reactions, 60);
}

// For BOOST_ON, the two values are level and kind, and they choose the clip together: level 2 of
// GAUGE plays Boost2, but level 4 of ZONE plays Boost1. For COLLIDE, the first value is the kind
// of collision, and some kinds leave him driving normally.
TEST_F(DriverAnimation, EventsChooseHisClip)
{
    const struct
    {
        Event event;
        int first, second;
        const char* clip;
    } cases[] = {
        {Event::BOOST_ON, 0, int(BOOST::GAUGE), "DrivingNormal"},
        {Event::BOOST_ON, 2, int(BOOST::GAUGE), "Boost2"},
        {Event::BOOST_ON, 3, int(BOOST::ZONE), "DriftBoost3"},
        {Event::BOOST_ON, 4, int(BOOST::ZONE), "Boost1"},
        {Event::BOOST_ON, 0, int(BOOST::START), "BoostInstant"},
        {Event::FLY_ON, 0, 0, "DrivingNormal"},    // ignored, because the kart isn't racing
        {Event::COLLIDE, int(CollisionEvent::C1B_FENCE), 0, "DrivingNormal"},
        {Event::COLLIDE, int(CollisionEvent::C1B_VEHICLE), 0, "Collide1B"},
        {Event::COLLIDE, int(CollisionEvent::C3L1_FENCE), 0, "Collide3"},
        {Event::STATE_ACTIVATED, int(GameState::CAMERA_TIME), 0, "ReadyStart"},
        {Event::ITEM_SON_CLOUD_IDLE, 0, 0, "CloudIdle"},
        {Event::JUMP, 0, 0, "ItemSuccess1"},
        {Event::ITEM_ANI_THROW_BACKWARD1, 0, 0, "ThrowB1"},
        {Event::ITEM_ANI_ICE_FREEZE, 0, 0, "Freeze1"},
        {Event::ITEM_ANI_THUNDER_ELECTRIC_SHOCK2, 0, 0, "ElectricShock1"},
        {Event::ITEM_PIG_SHIELD, 0, 0, "PigShield"},
        {Event::ITEM_SPIKE_MISSILE, 0, 0, "SpikeMissle"},
        {Event::ITEM_LUBU_RUSH_END, 0, 0, "LubuRush_End"},
    };
    for (const auto& each : cases)
    {
        // Without this reset, a clip of high priority from one row could keep out the event of the
        // next.
        m_Driver.SetNextState(StateAnim::NONE, nullptr);
        m_Kart.Notify(each.event, {each.first, each.second});
        EXPECT_STREQ(GetAnimation(Current())->m_Target, each.clip) << &each - cases;
    }
}

TEST_F(DriverAnimation, LeansWithTheSteering)
{
    YxVehicleRemoteController& kart = *m_Kart.Get<YxVehicleRemoteController>();
    StartRace();
    Drive(5);
    kart.m_Input.OnLeftPress(true);
    Drive(0.5f);
    EXPECT_EQ(Current(), CORNERING_L);
    // Left is released before right is pressed, so that he is seen to return to the middle and the
    // two inputs never overlap.
    kart.m_Input.OnLeftPress(false);
    Drive(0.5f);
    EXPECT_EQ(Current(), DRIVING_NORMAL);
    kart.m_Input.OnRightPress(true);
    kart.m_Input.OnDriftRightPress(true);
    Drive(0.4f);
    EXPECT_EQ(Current(), DRIFT_R);
    // Either effect will do, so the test doesn't depend on which of them is showing 0.4 seconds
    // after the press.
    EXPECT_TRUE(Part("DRIFT0_SMOKE_L").IsActive() || Part("DRIFT1_SPARKS_L").IsActive());
}

TEST_F(DriverAnimation, LoopsLastTheirOwnTime)
{
    // Starts a loop and returns the seconds until he drives normally again. With quits set, the
    // loop is told to end at once.
    const auto secondsOf = [&](AnimationID id, bool quits)
    {
        m_Driver.SetNextState(StateAnim::LOOP, GetAnimation(id));
        m_Kart.Notify(Event::BOOST_OFF);    // ignored, because its priority is lower
        if (quits)
            m_Driver.Quit(id);
        return DriveUntil([&] { return m_Driver.State() == StateAnim::DRIVING; });
    };
    // The same loop lasts one second if left alone and practically no time after Quit, so the
    // first result comes from the loop's own limit.
    EXPECT_NEAR(secondsOf(BOOST_ZONE, false), 1, 0.05f);
    EXPECT_NEAR(secondsOf(BOOST_ZONE, true), 0, 0.05f);
    EXPECT_NEAR(secondsOf(ITEM_APPROACH, false), 2, 0.05f);
    // The expected time is read from the kart's own booster, at index 2 for the third level, so
    // tuning that duration doesn't break the test.
    EXPECT_NEAR(secondsOf(BOOST_3L, false), m_Kart.m_GaugeBooster->m_GaugeBooster[2].duration,
                0.05f);
}

TEST_F(DriverAnimation, HammerPlaysEachBlowToItsEndAndLeavesHimDizzy)
{
    // This single event sets off all three blows; the loop below only watches them follow each
    // other.
    m_Kart.Notify(Event::ITEM_ANI_HAMMER_HIT1);
    for (const AnimationID hitAnimation : {ITEM_HAMMER_HIT1, ITEM_HAMMER_HIT2, ITEM_HAMMER_HIT3})
    {
        const float length = m_Driver.GetAnimationLength(hitAnimation);
        // Each blow is looked at halfway. A clip of 1.2 seconds must then stand at 0.6, which
        // shows that it began at its start and wasn't cut into by the next one. The DriveUntil
        // below goes on to the following blow, so each round starts at the beginning of a clip.
        Drive(length / 2);
        EXPECT_EQ(Current(), hitAnimation);
        EXPECT_NEAR(m_Clips.Time(GetAnimation(hitAnimation)->m_Target), length / 2, 0.05f);
        EXPECT_EQ(Part("Dizzy").IsActive(), hitAnimation == ITEM_HAMMER_HIT3);
        DriveUntil([&] { return Current() != hitAnimation; });
    }
    EXPECT_EQ(m_Driver.State(), StateAnim::DRIVING);
    Drive(1.5f);
    EXPECT_FALSE(Part("Dizzy").IsActive());
}

TEST_F(DriverAnimation, ShiversASecondAfterTheIceUnlessHeRidesTheCloud)
{
    m_Kart.Notify(Event::ITEM_ANI_ICE_SHIVER);
    EXPECT_NEAR(DriveUntil([&] { return Current() == ITEM_ICE_SHIVER; }), 1, 0.05f);
    // The second shiver is still waiting for its second to pass when the cloud arrives. After 1.2
    // seconds it is overdue, and the cloud's animation must still be there.
    m_Kart.Notify(Event::ITEM_ANI_ICE_SHIVER);
    m_Kart.Notify(Event::ITEM_SON_CLOUD_IDLE);
    Drive(1.2f);
    EXPECT_EQ(Current(), ITEM_SON_CLOUD_IDLE);
}

TEST_F(DriverAnimation, DriversSideBySideDontMoveInStep)
{
    // Clips begin at random points. Two drivers may be in step by chance, but not all five.
    std::vector<const ClipPlayer*> drivers;
    for (int i = 0; i < 5; ++i)
        drivers.push_back(&DriverClipsOf(AddKartWithVisuals(DqPlayerType::AI)));
    const auto timeOf = [](const ClipPlayer* clips) { return clips->Time("DrivingNormal"); };
    // The first round looks at the clips as they began when the karts were added, the second at
    // how they continue after an event has interrupted all drivers.
    for (int round = 0; round < 2; ++round)
    {
        Drive(0.1f);
        // The drivers are compared by their time in the clip, so the difference between last and
        // first is the widest gap among the five.
        const auto [first, last] = std::ranges::minmax(drivers, {}, timeOf);
        EXPECT_GT(timeOf(last) - timeOf(first), 0.05f);
        for (const auto& car : m_Master.Vehicles())
            car->Notify(Event::START_READY_ACTION);
        Drive(2);
    }
}

TEST_F(DriverAnimation, IgnoresEventsAfterTheGoal)
{
    YxVehicleBase& loser = AddKartWithVisuals(DqPlayerType::AI);
    // The value sent with the goal chooses the clip: -1 leads to GoalDefeat and 1 to GoalWin.
    loser.Notify(Event::GOAL, {-1});
    // This shiver would begin a second later, during the ten seconds after the goal, so the goal
    // must also drop what is already waiting.
    m_Kart.Notify(Event::ITEM_ANI_ICE_SHIVER);
    m_Kart.Notify(Event::GOAL, {1});
    EXPECT_EQ(Current(), GOAL_1ST);
    EXPECT_EQ(m_Master.CountOf(Event::GOAL), 2);
    m_Kart.Notify(Event::ITEM_ANI_MISSILE_HIT1);
    Drive(10);
    EXPECT_TRUE(m_Clips.IsPlaying("GoalWin"));
    EXPECT_TRUE(DriverClipsOf(loser).IsPlaying("GoalDefeat"));
}

TEST_F(DriverAnimation, AwardAnimationRepeats)
{
    m_Driver.AwardAnimation(AWARD_2ND1);
    for (int round = 0; round < 3; ++round)
    {
        // Either second-place clip is accepted in each round. The assertion stops the test here,
        // since the waits below make sense only while an award clip is playing.
        ASSERT_TRUE(Current() == AWARD_2ND1 || Current() == AWARD_2ND2);
        EXPECT_GT(DriveUntil([&] { return Current() == DRIVING_NORMAL; }), 1);
        // The pause between two award clips may be anything from 0.95 to 3.05 seconds.
        EXPECT_NEAR(DriveUntil([&] { return Current() != DRIVING_NORMAL; }), 2, 1.05f);
    }
}

TEST_F(DriverAnimation, MissingClipsAreLoggedOnceAndSkipped)
{
    SceneObject& bare = SceneObject::Create("Bare");
    // A ClipPlayer without clips makes every lookup fail, yet only one line may be logged for all
    // of them.
    bare.Add<ClipPlayer>();
    // The log is captured before the component is added, so that messages from its setup are
    // counted too.
    const LogCapture log;
    YxCharacterAnimation& driver = bare.Add<YxCharacterAnimation>();
    driver.Initialize(m_Kart);
    Drive(0.1f);
    EXPECT_EQ(log.Lines(), 1);
    m_Kart.Notify(Event::ITEM_ANI_HAMMER_HIT1);
    Drive(0.1f);
    EXPECT_EQ(driver.State(), StateAnim::DRIVING);
    EXPECT_EQ(driver.GetCurrentAnimationID(), AnimationID::NONE);
}

TEST_F(DriverAnimation, DrawsNothingFromTheRacesRandomSource)
{
    // This copy continues with the same numbers as the shared source. If the idle or award
    // animation drew from the shared source, the two would be a step apart and their next
    // fractions would differ.
    Random before = Random::Shared();
    m_Kart.Notify(Event::CHARACTER_RANDOM_IDLE_ANI);
    m_Driver.AwardAnimation(AWARD_1ST1);
    EXPECT_EQ(Random::Shared().Fraction(), before.Fraction());
}
