/*
 * Checks what guard bubbles survive and what ends them: attacks, time, a newer bubble or the loss
 * of the car. Strike fires a missile whose target entry carries a chosen random number, so a test
 * decides in advance whether the guard holds. The bubble itself is found as a YxPatternGuard_Hit,
 * while the car's m_Effects tells whether the car is guarded.
 */
#include "game/patterns/guard/YxPatternGuard.h"
#include "tests/game/patterns/PatternRace.h"

using namespace engine;
using namespace game;

class GuardTest : public PatternRace
{
protected:
    void Strike(const Car& car, int rate)
    {
        // Hits are counted relative to earlier ones because a test may strike many times. Even the
        // hit that breaks the guard must not stop the car.
        const int before = EventCount(Event::ITEM_MISSILE_HITTED);
        Use(Missile(), m_Chaser, {At(car, rate)});
        DriveUntil([&] { return EventCount(Event::ITEM_MISSILE_HITTED) > before; }, 4);
        EXPECT_FALSE(car.m_Stops->m_OnStopState);
    }
    void SetPassiveSkill(const Car& car, const std::string& icon) override { ++m_IconCount; }

    int m_IconCount = 0;
};

TEST_F(GuardTest, SurvivesAttacksByItsRateOrAPassiveSkill)
{
    struct Case
    {
        int rate, passRate, passCount;
        std::vector<int> rolls;      // each attack's random number; the last one breaks the guard
        int passiveSaveCount = 0;    // attacks that the guard survives thanks to the passive skill
    };
    GivePassive(m_Player, Row(40, "0", TagSkill::eEffects::Pig_Shield, 0));
    // A roll below the rate keeps the guard: at 30, roll 29 holds and 30 breaks. With passCount 2,
    // the first 30 and the 100 each use up one pass, so the last 30 breaks. The two rates aren't
    // added: with 30 and 60, roll 60 breaks.
    for (const Case& each :
         {Case{0, 0, 0, {0}}, Case{30, 0, 0, {29, 0, 30}}, Case{30, 0, 2, {30, 29, 100, 30}, 2},
          Case{0, 40, 0, {39, 40}, 1}, Case{30, 60, 0, {59, 60}, 1}})
    {
        SCOPED_TRACE(testing::PrintToString(each.rolls));
        m_Player.m_Effects.m_OnItemEffectGuardRateONPass = each.passRate > 0;
        m_Player.m_Effects.m_OnItemEffectGuardRatePass = each.passRate;
        m_Player.m_Effects.m_OnItemEffectGuardRatePassCount = each.passCount;
        Use(Guard(each.rate), m_Player, {At(m_Player)});
        Drive(0.1f);
        for (const int roll : each.rolls)
        {
            ASSERT_TRUE(m_Player.m_Effects.IsGuardPattern());
            Strike(m_Player, roll);
        }
        EXPECT_FALSE(m_Player.m_Effects.IsGuardPattern());
        // The exchange also resets the counter for the next case.
        EXPECT_EQ(std::exchange(m_IconCount, 0), each.passiveSaveCount);
        EXPECT_EQ(Find<YxPatternGuard_Hit>()->Object().FindBelow("Flash")->IsActive(),
                  each.rolls.size() > 1);
        Drive(2);
    }
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_SUCCESS1), 0);
    ExpectCleanEnd();
}

TEST_F(GuardTest, GuardsFromOneUseEndIndependently)
{
    Use(Guard(), m_Player, {At(m_Player), At(m_Mate)});
    Strike(m_Player, 50);
    Drive(3);
    EXPECT_EQ(Count<YxPatternGuard_Hit>(), 1);
    EXPECT_TRUE(m_Mate.m_Effects.IsGuardPattern());
    DriveUntil([&] { return !m_Mate.m_Effects.IsGuardPattern(); }, 20);
    ExpectCleanEnd();
}

TEST_F(GuardTest, NewBubbleTakesTheOldOnesPlace)
{
    Use(Guard(), m_Player, {At(m_Player)});
    Drive(0.1f);    // the first bubble is still unfolding
    const Handle<YxPatternGuard_Hit> old = Find<YxPatternGuard_Hit>();
    Use(Guard(50), m_Player, {At(m_Player)});
    Drive(0.5f);
    EXPECT_EQ(old->Get<StatePlayer>()->CurrentState(), "End");
    Drive(1);
    EXPECT_FALSE(old);
    EXPECT_EQ(m_Player.m_Effects.GuardRate(), 50);
    EXPECT_EQ(m_Player.m_Effects.m_ItemAffectedGuard.Get(), Find());

    m_Player.m_Patterns.StopNowAffectedPatternALL();
    EXPECT_FALSE(m_Player.m_Effects.IsGuardPattern());
    ExpectCleanEnd();
}

TEST_F(GuardTest, EndsWhenItsCarLeavesTheRace)
{
    Use(Guard(50), m_Player, {At(m_Player)});
    Use(Guard(50), m_Mate, {At(m_Mate)});
    Drive(1);
    m_Player.Object().SetActive(false);
    m_Mate.Object().Destroy();
    // This drives for 8 seconds, well short of the guard's 20, so the bubbles must end because
    // their cars left.
    ExpectCleanEnd();
}
