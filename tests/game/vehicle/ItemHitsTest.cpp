/*
 * Checks what happens to a car that an item hits: whether a defence answers, how long the car is
 * held, what the player is shown, which item patterns stay registered and how the body is
 * flattened. In most hit tests Strike delivers an event with a ToyPattern, whose m_Answer keeps
 * the car's response, while the reactions that were started collect in m_Pool. The register and
 * flattening tests mostly call the car's parts directly. Drive and DriveUntil move time on between
 * the steps.
 */
#include "game/vehicle/items/ItemValues.h"
#include "tests/game/vehicle/ItemKartTest.h"

using namespace engine;
using namespace game;
using TargetResponse = Packet_SkillUse::eRecievePass;

namespace
{
// Stands in for a timed effect. It outlasts the test that uses it, so if it is no longer running,
// the register has stopped it.
Routine LongEffect()
{
    co_await Seconds(9);
}

class ItemHitsTest : public ItemKartTest
{
protected:
    // 1 is the normal shape; less is squashed, and more is the stretch while the body springs
    // back.
    float Height() const { return m_Kart.m_Chassis->m_MainRoot->LocalScale().y; }
};
}    // namespace

// --- defence ---

TEST_F(ItemHitsTest, ProtectedCarBlocksAndDrivesOn)
{
    StartRaceAndDrive();
    using Flags = EffectFlags;
    for (HeldFlag Flags::*flag :
         {&Flags::m_OnItemEffectGuard, &Flags::m_OnItemEffectGuardUpgrade,
          &Flags::m_OnItemEffectGodShield, &Flags::m_OnItemEffectTeamShield,
          &Flags::m_OnItemEffectRemover, &Flags::m_OnItemEffectDragonRush, &Flags::m_OnTriggerRock,
          &Flags::m_OnItemInvincibility, &Flags::m_bIsInvisible})
    {
        // The hold lasts for one pass of the loop, so each flag has to block a missile on its own.
        const Hold hold = (m_Kart.m_Effects.*flag).Take();
        ToyPattern& missile = Pattern(Missile, m_Kart);
        Strike(Type::ITEM_MISSILE_HITTED, missile);
        EXPECT_EQ(missile.m_Answer, TargetResponse::Shield_Defence_Block);
    }
    EXPECT_FALSE(m_Kart.m_Stops->m_OnStopState);
    EXPECT_EQ(m_HitIconCount, 0);
    EXPECT_TRUE(m_Pool.m_Reactions.empty());

    // The guard must stay in a named variable: a temporary hold would be released at the end of
    // this line, and the test would prove nothing.
    const Hold guard = m_Kart.m_Effects.m_OnItemEffectGuard.Take();
    // A banana that belongs to the track hits in spite of the guard.
    m_Kart.m_Collisions.CollisionObjectProcess(Type::ITEM_BANANA_COLLIDE, 0);
    EXPECT_EQ(m_Pool.m_Reactions, std::vector{HitReaction::BananaStun});
}

TEST_F(ItemHitsTest, OnlyTheListedTargetReflectsAMissile)
{
    YxVehicleBase& rival = AddRival({5, 0.1f, 0});
    StartRaceAndDrive();
    for (YxVehicleBase* car : {&rival, static_cast<YxVehicleBase*>(&m_Kart)})
    {
        ToyPattern& missile = Pattern(Missile, *car);
        // Both missiles carry the same list, which names only the rival's slot. The player's car
        // is struck as well but finds no entry for itself, so it answers None and is stopped.
        missile.m_Use.m_TargetInfo = {{uint8_t(rival.m_PlayerSlot), 0, TargetResponse::Reflect}};
        Strike(Type::ITEM_MISSILE_HITTED, missile);
        EXPECT_EQ(missile.m_Answer, car == &rival ? TargetResponse::Reflect : TargetResponse::None);
        EXPECT_EQ(car->m_Stops->m_OnStopState, car != &rival);
    }
}

// --- hits ---

TEST_F(ItemHitsTest, AMissileHitStopsTheCarOnlyForItsDuration)
{
    StartRaceAndDrive();
    m_Kart.m_Boosts.ActiveGreenBooster();
    Strike(Type::ITEM_MISSILE_HITTED, Pattern(Missile, m_Kart));
    EXPECT_FALSE(m_Kart.m_Boosts->m_OnBoostState);
    EXPECT_EQ(m_Pool.m_Reactions, std::vector{HitReaction::MissileHit});
    Drive(1);
    EXPECT_LT(m_Kart.m_Drive->m_CurrentSpeedPerHour, 3);
    EXPECT_TRUE(m_Kart.m_PassThrough.IsActive());
    const float tuned = YxCSVDataPool::Init().IfSkillValues.GetValues().m_DurationStopByMissile;
    // One second of the hit has already gone by, so the whole hit lasts the tuned duration plus
    // about one second.
    EXPECT_NEAR(DriveUntil([&] { return !m_Kart.m_Effects.is_item_hit; }), tuned, 0.1f);
    EXPECT_FALSE(m_Kart.m_Stops->m_OnStopState) << "the kart must be free when the hit ends";

    Strike(Type::ITEM_MISSILE_HITTED, Pattern(Missile, m_Kart));
    // A reset in the middle of a hit must also clear the hit and the pass-through, or the car
    // would stay marked after it drives on.
    m_Kart.m_Respawn.ForceReset();
    Drive(5);
    EXPECT_GT(m_Kart.m_Drive->m_CurrentSpeedPerHour, 50);
    EXPECT_FALSE(m_Kart.m_Effects.is_item_hit);
    EXPECT_FALSE(m_Kart.m_PassThrough.IsActive());
}

TEST_F(ItemHitsTest, AHitEndsTheBoost)
{
    StartRaceAndDrive();
    m_Kart.m_Boosts.ActiveGreenBooster();
    Drive(0.1f);
    // Without this check the last one would also pass if the boost had never started.
    ASSERT_TRUE(m_Kart.m_Boosts.CheckBooster(BOOST::GAUGE));
    Strike(Type::ITEM_THUNDER_HITTED, Pattern(Thunder, m_Kart));
    Drive(0.1f);
    EXPECT_FALSE(m_Kart.m_Boosts.CheckBooster(BOOST::GAUGE));
}

TEST_F(ItemHitsTest, TheHudShowsHitsOnTeamMatesAndHitsByThePlayer)
{
    YxVehicleBase& mate = AddRival({5, 0.1f, 0}, DqTeamColor::RED);
    YxVehicleBase& rival = AddRival({10, 0.1f, 0});
    StartRaceAndDrive();
    Strike(Type::ITEM_THUNDER_HITTED, Pattern(Thunder, mate, &rival));
    Strike(Type::ITEM_MISSILE_HITTED, Pattern(Missile, rival, &mate));
    // The hit on the team mate shows one icon. The team mate's own hit on the rival adds neither
    // an icon nor a report.
    EXPECT_EQ(std::pair(m_HitIconCount, m_AttackReportCount), std::pair(1, 0));
    Strike(Type::ITEM_THUNDER_HITTED, Pattern(Thunder, rival, &m_Kart));
    Strike(Type::ITEM_MISSILE_HITTED, Pattern(Missile, rival, &m_Kart));
    EXPECT_EQ(std::pair(m_HitIconCount, m_AttackReportCount), std::pair(1, 2));

    mate.m_Progress.SetFinished();
    ToyPattern& late = Pattern(Missile, mate);
    Strike(Type::ITEM_MISSILE_HITTED, late);
    // A car that has finished gives no answer at all, which is not the same as answering
    // TargetResponse::None.
    EXPECT_FALSE(late.m_Answer);
}

TEST_F(ItemHitsTest, UpgradedThunderHoldsAndASpinTurnsTheCarOnceRound)
{
    StartRaceAndDrive();
    Strike(Type::ITEM_THUNDER_UPGRADE_HITTED, Pattern(Thunder, m_Kart));
    EXPECT_NEAR(DriveUntil([&] { return !m_Kart.m_Stops->m_OnStopState; }),
                ThunderValues::m_ThunderTimeUpgade + 1, 0.1f);

    Drive(2);
    Strike(Type::ITEM_SLIPSTREAM_SPIN_HITTED, Pattern(Thunder, m_Kart));
    // The car faces forward before the spin, so waiting only for the end would not show that it
    // turned. It must first point backwards; 0.8 means within about 37 degrees of the axis.
    DriveUntil([&] { return m_Kart.Object().ForwardDirection().z < -0.8f; }, 1);
    DriveUntil([&] { return !m_Kart.m_Motion->m_RotateWithImpulse; }, 2);
    EXPECT_GT(m_Kart.Object().ForwardDirection().z, 0.8f);
}

TEST_F(ItemHitsTest, BombHoldsTheCarAndLetsItGoAgain)
{
    StartRaceAndDrive();
    m_Kart.m_Respawn.StartTimeBombReset(1);
    // The car must already be held before the full second passed to StartTimeBombReset is over.
    Drive(0.8f);
    EXPECT_TRUE(m_Kart.m_Stops->m_OnStopState);
    EXPECT_LT(m_Kart.m_Drive->m_CurrentSpeedPerHour, 5);
    Drive(3);
    EXPECT_GT(m_Kart.m_Drive->m_CurrentSpeedPerHour, 30);
}

// --- the register ---

TEST_F(ItemHitsTest, ANewPatternStaysRegisteredWhenTheOldOneEndsLate)
{
    StartRaceAndDrive();
    ToyPattern& first = Pattern(Thunder, m_Kart);
    ToyPattern& second = Pattern(Thunder, m_Kart);
    m_Kart.m_Patterns.AddPattern(first);
    m_Kart.m_Stops.CoroutineStop(5);
    // Making room for the second pattern stops the first, frees the car from its stop of 5 s and
    // raises one cancel event.
    m_Kart.m_Patterns.StopNowAffectedPattern(second);
    m_Kart.m_Patterns.AddPattern(second);
    EXPECT_EQ(first.m_StopCount, 1);
    EXPECT_FALSE(m_Kart.m_Stops->m_OnStopState);
    EXPECT_EQ(m_Master.CountOf(Type::ITEM_CANCEL), 1);

    // Both patterns are of the same kind. The late removal must compare the pattern itself, since
    // removal by kind would drop the second one.
    m_Kart.m_Patterns.RemovePattern(first);
    EXPECT_TRUE(m_Kart.m_Patterns.EnableStop(Thunder));
}

TEST_F(ItemHitsTest, FinishStopsEveryPatternOnceAndTakesNoNewOne)
{
    StartRaceAndDrive();
    ToyPattern* const patterns[] = {&Pattern(Thunder, m_Kart), &Pattern(Shield, m_Kart),
                                    &Pattern(Banana, m_Kart)};
    for (ToyPattern* pattern : patterns)
        m_Kart.m_Patterns.AddPattern(*pattern);
    m_Kart.m_Progress.SetFinished();
    // The end of the race reaches the car through two calls, yet each pattern may only be stopped
    // once.
    m_Kart.RaceEndState();
    for (const ToyPattern* pattern : patterns)
        EXPECT_EQ(pattern->m_StopCount, 1);
    // After the finish both ways into the register must turn patterns away, or an effect could
    // start that nothing ends.
    m_Kart.m_Patterns.AddPattern(*patterns[0]);
    m_Kart.m_Patterns.AddBallon(*patterns[1]);
    EXPECT_FALSE(m_Kart.m_Patterns.HasItemEffects());
}

TEST_F(ItemHitsTest, ANewTimedEffectStopsTheOldOneOfItsKind)
{
    using Effect = TagSkill::eEffects;
    const auto start = [&](Effect effect)
    {
        const RoutineHandle routine = m_Pool.Run(LongEffect());
        m_Kart.m_Patterns.AddOnlySkillCoroutine(effect, routine);
        return routine;
    };
    const RoutineHandle older = start(Effect::shield);
    const RoutineHandle other = start(Effect::taunt);
    const RoutineHandle newer = start(Effect::shield);
    // Removing an entry only forgets the routine: the taunt goes on running. Starting a second
    // effect of the same kind is what stops the older one.
    m_Kart.m_Patterns.RemoveSkillCoroutine(Effect::taunt);
    EXPECT_FALSE(older.IsRunning());
    EXPECT_TRUE(other.IsRunning());
    EXPECT_TRUE(newer.IsRunning());
}

TEST_F(ItemHitsTest, TheOldestRemainingBalloonDecidesIfTheCarIsGuarded)
{
    ToyPattern* const balloons[] = {&Pattern(Shield, m_Kart), &Pattern(Shield, m_Kart),
                                    &Pattern(Shield, m_Kart)};
    for (ToyPattern* balloon : balloons)
        m_Kart.m_Patterns.AddBallon(*balloon);
    // Balloons 0 and 2 guard and 1 does not, so the answer shows which balloon is being asked.
    balloons[0]->m_IsGuarding = balloons[2]->m_IsGuarding = true;
    balloons[0]->Destroy();
    // The destroyed balloon was never removed by a call, so the register has to pass over it.
    // Balloon 1 is then the oldest and says no; once it is removed, balloon 2 says yes.
    Drive(0.1f);
    EXPECT_FALSE(m_Kart.m_Patterns.IsGuardBallonItem(0, 0));
    m_Kart.m_Patterns.RemoveBallon(*balloons[1]);
    EXPECT_TRUE(m_Kart.m_Patterns.IsGuardBallonItem(0, 0));
}

// --- flattening ---

TEST_F(ItemHitsTest, AHammerSquashesTheCarForOneSecondOfGameTime)
{
    StartRaceAndDrive();
    m_Kart.m_Collisions.CollisionObjectProcess(Type::ITEM_HAMMER_HITTED, 0);
    EXPECT_NEAR(Height(), 0.56f, 0.001f);
    EXPECT_TRUE(m_Kart.m_SlowDowns->m_OnSlowDownState);
    // The routine is looked up by its name, so this string must match it exactly. An unknown name
    // would count as at rest.
    const auto isAtRest = [&] { return !m_Kart.IsRoutineRunning("CoroutineFlatten"); };
    EXPECT_NEAR(DriveUntil(isAtRest, 2), 0.7f, 0.03f);
    Drive(0.1f);
    // About 0.8 s of the squash have passed. With the time scale at 0 the next three seconds must
    // not count, so after another 0.1 s the game clock stands at 0.9 s and the car is still flat.
    m_World.Time().SetTimeScale(0);
    Drive(3);
    m_World.Time().SetTimeScale(1);
    Drive(0.1f);
    EXPECT_NEAR(Height(), 0.45f, 0.05f);
    // The squash ends at 1 s, and the body then overshoots its normal height before it settles at
    // exactly 1.
    DriveUntil([&] { return Height() > 1.3f; }, 0.4f);
    Drive(1.5f);
    EXPECT_EQ(Height(), 1);
}

TEST_F(ItemHitsTest, CancelledFlatteningEndsAtOnceButSpringsBackAfterARock)
{
    StartRaceAndDrive();
    m_Kart.m_Flattening.SetVehicleFlatten(1);
    m_Kart.m_Flattening.StopVehicleFlatten();
    // Waits past the second that the flattening would have lasted, to show that no spring back
    // follows later.
    Drive(1.1f);
    EXPECT_EQ(Height(), 1);

    // The third value is the height at which the body settles, as the check below shows.
    m_Kart.m_Flattening.SetVehicleFlatten({2000, 10, 0.2f}, 3);
    Drive(2.5f);
    EXPECT_NEAR(Height(), 0.2f, 0.03f);
    m_Kart.m_Flattening.StopVehicleFlatten();
    // Stopping restores the normal height at once, but here the body still springs beyond it
    // afterwards, unlike in the first case.
    EXPECT_EQ(Height(), 1);
    DriveUntil([&] { return Height() > 1.3f; }, 1);
}
