// Combines two effects on the player's car. Each pair runs undisturbed, then with a pause, and then
// with the car finishing while the effects are active.
#include "game/patterns/ice/YxItemIceBall.h"
#include "tests/game/items/StagedRace.h"

using namespace engine;
using namespace game;

namespace
{
// Stands for a reset of the car instead of an item, so Apply has to test for it before it fires
// anything.
constexpr Item Reset = Item(0);

// The order within a pair matters: the effect of the first one begins before that of the second.
// Turtle and Dragon therefore appear in both orders.
constexpr std::pair<Item, Item> EffectPairs[] = {
    {Turtle, Turtle},   {Turtle, Dragon}, {Turtle, Cloud},   {Turtle, LubuRush}, {Dragon, Turtle},
    {Dragon, Reset},    {Cloud, Reset},   {LubuRush, Reset}, {Reset, Dragon},    {Reset, Turtle},
    {IceBall, IceBall}, {Guard, Guard},   {Guard, Cloud}};

class OverlappingEffects : public StagedRace,
                           public testing::WithParamInterface<std::pair<Item, Item>>
{
protected:
    // Turtles come from the rival and hit the player. The player uses the remaining items on
    // himself, except for LubuRush, which is aimed at the car in slot 3.
    void Apply(Item item)
    {
        if (item == Reset)
            Player().m_Respawn.ForceReset();
        else if (item == Turtle)
            Fire(Turtle, Rival(), {&Player()});
        else if (item == IceBall)
        {
            // Spawns the ice directly on the player instead of firing the item, so
            // StartBothEffects needs no flight time for it.
            auto& ice = static_cast<YxItemIceBall&>(
                *YxItemPool::Current()->Create(IceBall, &Rival())->ItemBase());
            ice.SpawnPoly(Player(), ice.MakePatternInfo());
            ice.ClearWhenDone();
        }
        else
            Fire(item, Player(), {item == LubuRush ? &Slot(3) : &Player()});
    }

    // Makes the effects begin half a second apart. Turtles are sent earlier, because they take a
    // while to arrive.
    void StartBothEffects()
    {
        constexpr float TurtlesFlightSeconds = 2.4f;
        const auto [first, second] = GetParam();
        Put(Player(), 30);
        Put(Slot(3), 400);
        Run(0.3f);
        // A positive lead is how long the first item is sent before the second. For Turtle then
        // Dragon it is 0.5 + 2.4 = 2.9 s. For Dragon then Turtle it is 0.5 - 2.4 = -1.9 s, so the
        // turtle leaves first and the dragon follows 1.9 s later, half a second before the turtle
        // arrives.
        const float lead = 0.5f + (first == Turtle ? TurtlesFlightSeconds : 0) -
                           (second == Turtle ? TurtlesFlightSeconds : 0);
        Apply(lead > 0 ? first : second);
        Run(std::abs(lead));
        Apply(lead > 0 ? second : first);
        // Ends about 0.3 s after the second effect has begun. For Dragon then Turtle, 0.5 s of the
        // turtle's flight is still left. For two turtles, the second has its whole flight ahead.
        Run(0.3f + (second != Turtle ? 0 : lead > 0 ? TurtlesFlightSeconds : 0.5f));
        ASSERT_TRUE(Find() || Player().m_PassThrough.IsActive());
    }

    // Runs until all effects have ended. Checks that the car is hidden while an effect replaces its
    // model.
    void RunUntilEffectsEnd()
    {
        RunUntil(
            [&]
            {
                bool isCovered = false;
                for (const YxPatternItemBase* each : m_World.FindComponents<YxPatternItemBase>())
                    isCovered |= each->Hides(Player()) != ItemPattern::Hiding::Nothing;
                // This works in one direction only: a car may be hidden without a pattern that
                // covers it. The wait also ends on a failure, so a broken pair doesn't run on.
                EXPECT_TRUE(!isCovered || Player().Looks().IsHidden());
                return !Find() || HasFailure();
            });
        Run(0.5f);
        for (const char* ride : {"CloudIdle", "LubuRush_Loop"})
            EXPECT_FALSE(Player().Looks().Avatar()->GetInSubtree<ClipPlayer>()->IsPlaying(ride));
        ExpectEffectsToEnd();
    }
};
}    // namespace

TEST_P(OverlappingEffects, LeaveNoEffectsBehind)
{
    RemoveFromRace({2});
    StartBothEffects();
    RunUntilEffectsEnd();

    SCOPED_TRACE("with a pause");
    StartBothEffects();
    Pause(6);
    RunUntilEffectsEnd();

    SCOPED_TRACE("with the goal");
    StartBothEffects();
    // Gives the player's car in slot 0 all its laps, so that it finishes while both effects are
    // still active.
    SetLaps(0, m_Master->m_TotalLaps);
    RunUntil(GameState::GOAL_IN);
    RunUntilEffectsEnd();
}

// Builds names from the items' numbers, so a pair that ends with Reset gets a name ending in
// "Then0". The pairs must stay distinct, because test names must be unique.
INSTANTIATE_TEST_SUITE_P(Each, OverlappingEffects, testing::ValuesIn(EffectPairs),
                         [](const auto& each) {
                             return "Item" + std::to_string(each.param.first) + "Then" +
                                    std::to_string(each.param.second);
                         });

// --- after a hit ---

TEST_F(StagedRace, BoostRightAfterAMissilesHitKeepsItsCamera)
{
    Fire(Missile, Rival(), {&Player()});
    ASSERT_TRUE(RunUntil([&] { return Player().m_Stops->m_OnStopState; }));
    // The wait for the stop to begin has to come first. Otherwise this condition would already
    // hold before the missile arrives.
    ASSERT_TRUE(RunUntil([&] { return !Player().m_Stops->m_OnStopState; }));
    FireAtSelf(Nitro, Player());
    Run(0.1f);
    ASSERT_TRUE(m_Watch->HasCameraState(eVehicleState::BOOST));
    Run(0.4f);
    // The second check, half a second after the boost, catches a hit that releases the camera
    // state late.
    EXPECT_TRUE(m_Watch->HasCameraState(eVehicleState::BOOST));
}

TEST_F(StagedRace, CarsHitInMidAirLandAndDriveOn)
{
    m_Settings.track = "J_01";
    for (const Event hit : {Event::ITEM_MISSILE_HITTED, Event::ITEM_THUNDER_UPGRADE_HITTED})
    {
        Restart();
        RemoveFromRace({1, 2, 3});
        Put(Player(), 240);
        ASSERT_TRUE(RunUntil([&] { return Player().m_Progress->m_OnJumpTarget; }, 3));
        Run(0.6f);
        Player().Notify(hit);
        // Gives the hit time to take effect, so that the wait below doesn't judge the car's state
        // from before it.
        Run(0.2f);
        EXPECT_TRUE(RunUntil(
            [&] { return !Player().m_Stops->m_OnStopState && !Player().m_Ground->m_OnFlyState; },
            5))
            << int(hit);
    }
}
