/*
 * Tests how long shields last, whom they cover, how many attacks they block and how they replace
 * one another. Most tests create an item from a Defence row and start it with Use, or with
 * ExecuteByNetwork when the received values matter; others spawn the pattern directly to choose
 * its numbers. The result is then read from IsGuardPattern, the flag query that the shields here
 * share, while DriveUntil measures the time until it changes. The karts have slots 0 to 3 in the
 * order leader, player, chaser, mate, so {1, 3} is the blue team.
 */
#include "game/patterns/banana/YxPatternBanana.h"
#include "game/patterns/shields/YxPatternGodShield.h"
#include "game/patterns/shields/YxPatternPigShield.h"
#include "tests/game/patterns/StrikeRace.h"

using namespace engine;
using namespace game;

class ShieldsTest : public StrikeRace
{
protected:
    // Lists the slots in the order of Vehicles(), which the tests rely on when they compare with
    // {1, 3}.
    std::vector<int> GuardedSlots() const
    {
        std::vector<int> slots;
        for (const auto& car : m_Master.Vehicles())
            if (car->m_Effects.IsGuardPattern())
                slots.push_back(car->m_PlayerSlot);
        return slots;
    }
    // Tells the car that it was attacked without needing a real attack pattern, so blocks can be
    // counted exactly.
    void SendAttackEvent() { m_Player.Notify(Event::ITEM_ICE_FIELD_COLLIDE); }
};

TEST_F(ShieldsTest, GodAndTeamShieldsCoverTheTeamForTheirDuration)
{
    struct Case
    {
        const char* item;
        eGameMode mode;
        std::vector<int> covered;
        float seconds;
    };
    // Without teams a god shield covers its user alone, and a team shield covers nobody. In that
    // last case the wait below ends at once, which gives the 0 seconds.
    for (const Case& each :
         {Case{"GodShield", eGameMode::ITEMTEAM, {1, 3}, 4},
          Case{"TeamShield", eGameMode::ITEMTEAM, {1, 3}, 3},
          Case{"GodShield", eGameMode::ITEM, {1}, 4}, Case{"TeamShield", eGameMode::ITEM, {}, 0}})
    {
        SCOPED_TRACE(each.item);
        m_Master.SetGameMode(each.mode);
        Use(Defence(each.item), m_Player);
        Drive(0.05f);
        Use(Defence(each.item), m_Player);    // the first shield stays
        Pause(2);
        EXPECT_EQ(GuardedSlots(), each.covered);
        EXPECT_EQ(Count<CountingShield>(), std::ssize(each.covered));
        // The pause must not use up shield time: of 4 s only the 0.05 s driven before it are gone,
        // and the remaining 3.95 s lie within the tolerance.
        EXPECT_NEAR(DriveUntil([&] { return GuardedSlots().empty(); }), each.seconds, 0.12f);
        ExpectCleanEnd();
        EXPECT_FALSE(m_Sounds.contains(SOUND_FX::GODGUARD_ING));
    }
}

TEST_F(ShieldsTest, ReceivedValueSetsTheDurationAndInvisibleUsersGetNoShield)
{
    struct Case
    {
        const char* item;
        std::vector<float> values;
        bool isInvisible;
        float seconds;
    };
    // A received 2 replaces the usual duration, a 0 makes the god shield fall back to its 4 s, and
    // an empty list gives no shield at all. An invisible user gets none even with a valid value.
    for (const Case& each : {Case{"GodShield", {2}, false, 2}, Case{"GodShield", {0}, false, 4},
                             Case{"GodShield", {}, false, 0}, Case{"GodShield", {2}, true, 0},
                             Case{"TeamShield", {2}, false, 2}, Case{"TeamShield", {}, false, 0},
                             Case{"TeamShield", {2}, true, 0}})
    {
        SCOPED_TRACE(each.item + testing::PrintToString(each.values));
        // An empty Hold leaves the flag alone. A real one is released at the end of the pass, so
        // the next case starts visible.
        const Hold invisibility =
            each.isInvisible ? m_Player.m_Effects.m_bIsInvisible.Take() : Hold();
        ItemOf(Defence(each.item), m_Player).ExecuteByNetwork(&m_Player, nullptr, each.values);
        Drive(0.05f);
        // Watches the mate and not the user, which also shows that the shield reaches the team.
        EXPECT_NEAR(DriveUntil([&] { return !m_Mate.m_Effects.IsGuardPattern(); }), each.seconds,
                    0.12f);
    }
    ExpectCleanEnd();
}

TEST_F(ShieldsTest, EachBlockedAttackUsesUpOneBlock)
{
    for (const bool isGodShield : {true, false})
        for (const int blocks : {0, 1, 3})
        {
            const int before = EventCount(Event::ITEM_ANI_RESULT_GUARD_SUCCESS);
            if (isGodShield)
                YxPatternGodShield::Spawn(LoadPattern("GodShieldWings"), &m_Player, 9, blocks);
            else
                HbPatternTeamShield::Spawn(LoadPattern("TeamShieldBlue"), &m_Player, 9, blocks);
            Drive(0.05f);
            // This event must not cost a block: with one block, the guard is still expected before
            // the first attack below.
            m_Player.Notify(Event::ITEM_PAINT_PAINT);
            for (int attack = 0; attack < 5; ++attack)
            {
                // Checked before the attack is sent. With 3 blocks the guard stands before attacks
                // 0, 1 and 2 and is gone before 3 and 4, so five attacks give three successes.
                EXPECT_EQ(m_Player.m_Effects.IsGuardPattern(), attack < blocks);
                SendAttackEvent();
            }
            EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_GUARD_SUCCESS) - before, blocks);
        }
    ExpectCleanEnd();
}

TEST_F(ShieldsTest, NewGodShieldStaysActiveWhenTheOldOneEnds)
{
    Use(Defence("GodShield"), m_Player);
    Drive(0.05f);
    SendAttackEvent();
    Drive(3);
    Use(Defence("GodShield"), m_Player);
    Drive(1);
    // Takes and releases the same flag once more. The flag must stay set, because the new shield
    // still holds it.
    Hold other = m_Player.m_Effects.m_OnItemEffectGodShield.Take();
    other = {};
    Drive(2);
    // By now 6.05 s have passed since the first use, more than a god shield's 4 s, so the guard
    // must come from the second one, which is 3 s old.
    EXPECT_TRUE(m_Player.m_Effects.IsGuardPattern());
    // A shield must also end when its car is switched off, although its time isn't up yet.
    m_Player.Object().SetActive(false);
    ExpectCleanEnd();
}

TEST_F(ShieldsTest, PigShieldReplacesTheGuardAndProtectsOnceUnfolded)
{
    Use(Banana(), m_Chaser);
    DriveUntil([&] { return Count<BananaPeel>() > 0; });
    Drive(0.5f);
    Use(Guard(), m_Player, {At(m_Player)});
    Use(Row(24, "PigShield", Effect::Pig_Shield, 3), m_Player, {At(m_Player)});
    // At 0.6 s the pig shield is still unfolding. It has already taken the guard's place but
    // doesn't protect yet, so the peel makes the kart slip.
    Drive(0.6f);
    PutOn(m_Player, *Find<BananaPeel>());    // slips, but keeps the shield
    EXPECT_EQ(EventCount(Event::ITEM_BANANA_COLLIDE), 1);
    EXPECT_EQ(m_Player.m_Effects.m_ItemAffectedGuard.Get(), Find<YxPatternPigShield>());
    EXPECT_FALSE(m_Player.m_Effects.IsGuardPattern());
    Drive(0.25f);
    EXPECT_TRUE(m_Sounds.contains(SOUND_FX::PIGSHIELD_LOOP));
    // This ends more than 3.7 s after the use (0.6 + 0.25 + 2.9), so the row's 3 s count from the
    // unfolding and not from the use.
    EXPECT_NEAR(DriveUntil([&] { return !m_Player.m_Effects.IsGuardPattern(); }), 2.9f, 0.12f);
    ExpectCleanEnd();
    EXPECT_EQ(EventCount(Event::ITEM_PIG_SHIELD), 1);
    EXPECT_FALSE(m_Sounds.contains(SOUND_FX::PIGSHIELD_LOOP));
}

TEST_F(ShieldsTest, ShadowShieldStaysUntilItIsStopped)
{
    YxItemBase& item = ItemOf(Row(25, "Guard", Effect::Shadow_Shield, 30), m_Player);
    YxPatternItemBase::Spawn_CallBack<YxPatternShadowShield>(LoadPattern("ShadowShieldMoons"),
                                                             &m_Player, &m_Player, item, {},
                                                             {&item, &YxItemBase::Activate_Local});
    item.ClearWhenDone();
    Drive(10);
    EXPECT_TRUE(m_Player.m_Effects.IsGuardPattern());
    // The row allows 30 s, of which 10 have passed, so the shield is ended by this call and not by
    // its time.
    m_Player.m_Patterns.StopNowAffectedPatternALL();
    ExpectCleanEnd();
}

TEST_F(ShieldsTest, FollowTheKartBodyWhenAHitThrowsItIntoTheAir)
{
    m_Master.SetGameMode(eGameMode::ITEMTEAM);
    for (const char* item : {"GodShield", "TeamShield", "Guard", "PigShield"})
    {
        SCOPED_TRACE(item);
        Use(Defence(item), m_Player, {At(m_Player)});
        DriveUntil([&] { return m_Player.m_Effects.IsGuardPattern(); }, 2);
        const auto shields = m_Player.Object().GetAllInSubtree<YxPatternItemBase>();
        // Stops the test before shields[0] is read from an empty list, and shows that the previous
        // pass left no shield behind.
        ASSERT_EQ(shields.size(), 1u);
        const SceneObject& shield = shields[0]->Object();
        EXPECT_LT(Distance(shield.Position(), m_Player.BodyPosition()), 0.01f);

        SceneObject& body = *m_Player.m_Chassis->m_KeyRoot;
        const glm::vec3 restPosition = body.LocalPosition();
        body.SetLocalPosition(restPosition + Up * 2.0f);
        // BodyPosition stays down when m_KeyRoot is raised, so only a shield that hangs on that
        // node gets 2 m above it.
        EXPECT_GT(shield.Position().y, m_Player.BodyPosition().y + 1.9f);
        body.SetLocalPosition(restPosition);
        Drive(3);
        ExpectCleanEnd();
    }
}

TEST_F(ShieldsTest, InvisibilityLastsItsDurationPlusItsFades)
{
    // A reference to the flag itself, so the conditions below see its current state.
    const HeldFlag& isInvisible = m_Leader.m_Effects.m_bIsInvisible;
    ItemOf(Defence("Invisible"), m_Leader).ExecuteByNetwork(&m_Leader, nullptr, {});
    EXPECT_FALSE(isInvisible);
    ItemOf(Defence("Invisible"), m_Leader).ExecuteByNetwork(&m_Leader, nullptr, std::array{2.0f});
    Use(Defence("Invisible"), m_Leader);    // ignored, because the car is already invisible
    // The received 2 s plus 1 s for the fades give 3 s. The use further down adds no duration of
    // its own, which leaves the 1 s.
    EXPECT_NEAR(DriveUntil([&] { return !isInvisible; }), 3, 0.1f);
    Use(Defence("Invisible"), m_Leader);
    EXPECT_NEAR(DriveUntil([&] { return !isInvisible; }), 1, 0.1f);
    ExpectCleanEnd();
}
