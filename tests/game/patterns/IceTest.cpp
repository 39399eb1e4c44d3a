/*
 * Tests the ice skill from the throw to the frozen car, and also the ice cube and the rolling
 * ball, which are spawned directly. A thrown ball leaves an ice field, and a car inside it gets a
 * YxPatternIcePoly that slows it and remembers its thrower. Freeze and PutOn move cars into a
 * field instead of steering them there, so a field must have appeared first. Several tests hold a
 * guard by hand and release it before the final cleanup check.
 */
#include "engine/physics/BoxCollider.h"
#include "game/patterns/ice/YxPatternIceBall.h"
#include "game/patterns/ice/YxPatternIceField.h"
#include "game/patterns/ice/YxPatternIcePoly.h"
#include "game/patterns/ice/YxPatternIceThrow.h"
#include "tests/game/patterns/CurseRace.h"

using namespace engine;
using namespace game;

class IceTest : public CurseRace
{
protected:
    // Lets `user` throw an ice ball. Once the ice field has appeared, moves these cars into it,
    // side by side.
    void Freeze(Car& user, std::initializer_list<Car*> cars)
    {
        Use(SlowingSkill("IceBall"), user);
        DriveUntil([&] { return Count<YxPatternIceField>() > 0; }, 3);
        Drive(0.05f);
        const glm::vec3 middle = Find<YxPatternIceField>()->Object().Position();
        // The offset grows before it is used, so the cars stand at 0, 3 and 6 from the middle.
        // Each keeps its own height.
        float aside = -3;
        for (Car* const car : cars)
            car->Object().SetPosition({middle.x + (aside += 3), car->BodyPosition().y, middle.z});
        Drive(0.5f);
    }

    // The cube starts one unit above the car's body position and moves along z at 10 units per
    // second, for the given time.
    YxPatternIceCube* SpawnIceCube(Car& car, float seconds)
    {
        return YxPatternIceCube::Spawn(LoadPattern("IceCube"), car.BodyPosition() + Up, NoRotation,
                                       {0, 0, 10}, &car, seconds);
    }
};

TEST_F(IceTest, FieldFreezesTeamMatesButNotGuardedCarsOrItsFastUser)
{
    GiveFollowUpCurse(m_Player);
    ReachSpeed(m_Player, 100);
    // The car counts as guarded for as long as this Hold exists; assigning an empty one releases
    // it.
    Hold guard = m_Chaser.m_Effects.m_OnItemEffectGuard.Take();
    Freeze(m_Player, {&m_Mate, &m_Chaser});
    ASSERT_EQ(Count<YxPatternIcePoly>(), 1);
    EXPECT_EQ(Find<YxPatternIcePoly>()->FromVehicle(), &m_Player);
    EXPECT_EQ(EventCount(Event::ITEM_ANI_ICE_FREEZE), 1);
    // The chaser stands in the same field but is guarded, and the user is too fast, so the mate
    // alone is slowed. The shiver is checked only after this call because it comes later than the
    // freezing.
    EXPECT_EQ(SlotsSlowedWithin(1), std::set{m_Mate.m_PlayerSlot});
    EXPECT_EQ(EventCount(Event::ITEM_ANI_ICE_SHIVER), 1);
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_SUCCESS1), 1);
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_GUARD_SUCCESS), 1);
    guard = {};
    ExpectCleanEnd();
    EXPECT_EQ(CurseRecorder::s_TargetSlots, std::vector{m_Mate.m_PlayerSlot});
}

TEST_F(IceTest, IceFollowsACarThatIsThrownIntoTheAir)
{
    Freeze(m_Player, {&m_Mate});
    ASSERT_EQ(Count<YxPatternIcePoly>(), 1);
    const SceneObject& ice = Find()->Object();
    EXPECT_LT(Distance(ice.Position(), m_Mate.BodyPosition()), 0.01f);
    // Moves the chassis body alone, so that BodyPosition stays behind and serves as the reference
    // for the height.
    SceneObject& body = *m_Mate.m_Chassis->m_KeyRoot;
    body.SetPose(body.Position() + Up * 2.0f, body.Rotation() * AngleAxis(180, Forward));
    // No frame runs between the move and these checks, so the ice has to be tied to the body,
    // including its rotation: upside down, its up direction points to -y.
    EXPECT_GT(ice.Position().y, m_Mate.BodyPosition().y + 1.9f);
    EXPECT_LT(ice.UpDirection().y, -0.9f);
    ExpectCleanEnd();
}

TEST_F(IceTest, IceBreaksAsSoonAsAShieldFreesItsCar)
{
    Freeze(m_Player, {&m_Mate});
    ASSERT_EQ(Count<YxPatternIcePoly>(), 1);
    // A shield used after the freezing must free the car at once, not when the slowdown would have
    // run out.
    Use(Row(5, "Guard", Effect::shield, 3), m_Mate, {At(m_Mate)});
    Drive(0.1f);
    EXPECT_EQ(Count<YxPatternIcePoly>(), 0);
    ExpectCleanEnd();
}

TEST_F(IceTest, ThrownBallStartsSmallAndGrows)
{
    Use(SlowingSkill("IceBall"), m_Player);
    DriveUntil([&] { return Count<YxPatternIceThrow>() > 0; });
    const SceneObject& ball = *Find<YxPatternIceThrow>()->Object().FindBelow("Body");
    Drive(0.1f);
    // The ball is measured after 0.1 and after 0.4 seconds, and its scale must more than double in
    // between.
    EXPECT_LT(ball.LocalScale().x, 0.25f);
    Drive(0.3f);
    EXPECT_GT(ball.LocalScale().x, 0.5f);
    ExpectCleanEnd();
}

TEST_F(IceTest, GuardSuccessIsReportedEvenIfTheThrowerHasLeft)
{
    Use(SlowingSkill("IceBall"), m_Leader);
    DriveUntil([&] { return Count<YxPatternIceField>() > 0; }, 3);
    m_Leader.Object().SetActive(false);
    Hold guard = m_Player.m_Effects.m_OnItemEffectGuard.Take();
    // Both cars enter the field after its thrower has gone. The guarded one still reports its
    // defence, and the unguarded one isn't frozen either.
    for (Car* const car : {&m_Player, &m_Chaser})
        PutOn(*car, *Find<YxPatternIceField>());
    Drive(0.1f);
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_GUARD_SUCCESS), 1);
    EXPECT_EQ(Count<YxPatternIcePoly>(), 0);
    guard = {};
    ExpectCleanEnd();
}

TEST_F(IceTest, SecondIceReplacesTheFirstWithItsOwnThrowerAndFullDuration)
{
    Use(SlowingSkill("IceBall"), m_Leader);
    // The pause keeps the two throws apart, so that the leader's field appears first and the loop
    // can expect the throwers in this order.
    Drive(1);
    Use(SlowingSkill("IceBall"), m_Chaser);
    for (const Car* thrower : {&m_Leader, &m_Chaser})
    {
        DriveUntil([&] { return Count<YxPatternIceField>() > 0; }, 3);
        PutOn(m_Player, *Find<YxPatternIceField>());
        Drive(0.6f);
        ASSERT_EQ(Count<YxPatternIcePoly>(), 1);
        EXPECT_EQ(Find<YxPatternIcePoly>()->FromVehicle(), thrower);
        EXPECT_TRUE(m_Player.m_Patterns.IsNowAffectedPattern());
    }
    // PutOn took 0.05 seconds and the loop 0.6, so another 1.4 make about 2 seconds since the
    // second freezing. Time left over from the first ice must neither shorten nor lengthen this.
    EXPECT_NEAR(DriveUntil([&] { return !IsSlowed(m_Player); }), 1.4f, 0.15f);
    ExpectCleanEnd();
}

TEST_F(IceTest, UpgradedThrowBurstsThreeTimesAndLeavesNoIceField)
{
    ChangeItemTemplate("IceBall", "YxItemIceBall",
                       R"("m_PrefabIceThrow": "Items/Patterns/IceThrowUpgrade")");
    Use(SlowingSkill("IceBall"), m_Player);
    std::set<int> bursts;
    // Watches 40 steps of 0.1 seconds. A burst that is still there at the next step has the same
    // instance id, so the set counts it once.
    for (int step = 0; step < 40; ++step, Drive(0.1f))
    {
        EXPECT_EQ(Count<YxPatternIceField>(), 0);
        for (const SceneObject* root : m_World.ActiveScene().Roots())
            if (root->Name().starts_with("IceBurst"))
                bursts.insert(root->InstanceId());
    }
    EXPECT_EQ(bursts.size(), 3u);
    ExpectCleanEnd();
}

TEST_F(IceTest, IceCubeCarriesItsCarAndAlwaysReleasesIt)
{
    // Three ways to end a ride that has already lasted 0.5 seconds. The first waits until 2.1
    // seconds, past the cube's 2. The third puts the car into a second cube of 1 second: after 0.9
    // it still holds the car, and after 1.1 the car is free, although the first cube's time would
    // not be over yet.
    const std::function<void()> endings[] = {[&] { Drive(1.6f); },
                                             [&] { m_Player.m_Patterns.CancelAllItem(); },
                                             [&]
                                             {
                                                 SpawnIceCube(m_Player, 1);
                                                 Drive(0.9f);
                                                 EXPECT_TRUE(m_Player.m_Stops->m_OnPhysicsDisable);
                                                 Drive(0.2f);
                                             }};
    for (const auto& end : endings)
    {
        const float start = m_Player.BodyPosition().z;
        const YxPatternIceCube& cube = *SpawnIceCube(m_Player, 2);
        Drive(0.5f);
        EXPECT_TRUE(m_Player.m_Stops->m_OnPhysicsDisable);
        // Half a second at speed 10 carries the car 5 units forward.
        EXPECT_NEAR(m_Player.BodyPosition().z, start + 5, 1.5f);
        EXPECT_LT(Distance(m_Player.BodyPosition(), cube.Object().Position()), 0.3f);
        // The cube may be gone after this call, so the reference must not be used below it.
        end();
        EXPECT_FALSE(m_Player.m_Stops->m_OnStopState);
        // A released car must collide with others again and be able to drive, or the next round
        // would start from a broken state.
        EXPECT_FALSE(Physics::Get().IsIgnored(*m_Player.m_Chassis->m_ColliderBody,
                                              *m_Leader.m_Chassis->m_ColliderBody));
        ReachSpeed(m_Player, 60);
    }
    ExpectCleanEnd();
}

TEST_F(IceTest, CubeBreaksInAResetZone)
{
    SceneObject& zone = SceneObject::Create("Abyss");
    zone.SetLayer(m_LayerReset);
    zone.SetPosition(m_Player.BodyPosition() + glm::vec3(0, 0.5f, 6));
    zone.Add<BoxCollider>().trigger = true;
    SpawnIceCube(m_Player, 10);
    // The zone's centre is 6 units ahead and the cube covers 10 per second, so it gets there
    // within about 0.6 seconds, long before its own 10 seconds are over.
    EXPECT_LT(DriveUntil([&] { return Count<YxPatternIceCube>() == 0; }), 1);
    ExpectCleanEnd();
}

TEST_F(IceTest, RollingBallFollowsTheRoadAndReportsCollisions)
{
    Hold guard = m_Mate.m_Effects.m_OnItemEffectGuard.Take();
    m_Mate.m_IsLocalSimulate = false;    // the mate is notified even if another device simulates it
    // Each ball starts 15 units ahead of its car and rolls towards it at 10 per second, so it
    // arrives within the 1.5 seconds driven below.
    for (const Car* car : {&m_Leader, &m_Mate})
        YxPatternIceBall::Launch(LoadPattern("IceRolling"),
                                 car->BodyPosition() + glm::vec3(0, 1.1f, 15), NoRotation,
                                 {0, 0, -10}, &m_Player, 2);
    // This ball meets no car. It is launched upwards on purpose, to show that it keeps to the
    // road.
    const auto* const free = YxPatternIceBall::Launch(LoadPattern("IceRolling"), {-50, 1.2f, 0},
                                                      NoRotation, {0, 20, 30}, &m_Player, 2);
    HbPatternIceTarget::Spawn(LoadPattern("IceTarget"), {0, 0, 0}, Up, 1);
    Drive(1.5f);
    // In free flight, an upward speed of 20 would have it some 19 units high after 1.5 seconds.
    // Its forward speed of 30 takes it to about 45, well past the 30 required.
    EXPECT_LT(free->Object().Position().y, 1.3f);
    EXPECT_GT(free->Object().Position().z, 30);
    EXPECT_TRUE(std::ranges::any_of(m_World.ActiveScene().Roots(),
                                    [&](const SceneObject* each)
                                    {
                                        return each->Name().starts_with("IceTrail") &&
                                               Distance(each->Position(),
                                                        free->Object().Position()) < 2;
                                    }));
    EXPECT_GE(EventCount(Event::ITEM_ICE_BALL_COLLIDE), 1);
    EXPECT_GE(EventCount(Event::ITEM_HIT_DEFENSE_EFFECT), 1);
    EXPECT_EQ(Count<HbPatternIceTarget>(), 0);
    guard = {};
    ExpectCleanEnd();
}
