/*
 * Tests the money bomb, a mine that waits on the road until an opponent touches it or its time is
 * up. Drop uses the skill and drives one second, so the mine it returns is usually waiting
 * already. Tests then put cars onto the mine, or near it for the blast, and compare who is slowed.
 * States WAIT and ACTIVATE mark the time before and after the mine goes off.
 */
#include "game/patterns/moneybomb/YxPatternMoneyBomb_Throw.h"
#include "tests/game/patterns/PatternRace.h"

using namespace engine;
using namespace game;

class MoneyBombTest : public PatternRace
{
protected:
    MoneyBombTest() { m_Pool.AddTemplate(Content::Load<Template>("Items/MoneyBomb")); }

    Handle<YxPatternMoneyBomb_Throw> Drop(Car& user, std::vector<Target> targets = {{}})
    {
        // The row is copied so that its range can be changed, since Row returns it as const. It is
        // static because the mines and the slowdown go on after Drop returns.
        static TagSkill row = Row(3, "MoneyBomb", TagSkill::eEffects::Reduced_current_speed, 2);
        row.EffectInfos[0].Result_Area_Range = 12;
        Use(row, user, std::move(targets));
        Drive(1);
        return Find<YxPatternMoneyBomb_Throw>();
    }
    static bool IsSlowed(const Car& car) { return car.m_SlowDowns->m_OnSlowDownState; }
};

TEST_F(MoneyBombTest, StrikesTheFirstUnguardedOpponentAndNoSecond)
{
    const auto mine = Drop(m_Player);
    Hold guard = m_Leader.m_Effects.m_OnItemEffectGuard.Take();
    // The user, a team-mate and a guarded opponent drive over the mine in turn without using it
    // up. Only the guarded one causes a defence effect.
    for (Car* spared : {&m_Player, &m_Mate, &m_Leader})
    {
        PutOn(*spared, *mine);
        Drive(0.5f);
        EXPECT_FALSE(IsSlowed(*spared));
    }
    EXPECT_EQ(EventCount(Event::ITEM_HIT_DEFENSE_EFFECT), 1);
    guard = {};

    PutOn(m_Chaser, *mine);
    // The leader is no longer guarded, but the mine has already gone off at the chaser and must
    // not strike again.
    PutOn(m_Leader, *mine);
    EXPECT_TRUE(IsSlowed(m_Chaser));
    EXPECT_FALSE(IsSlowed(m_Leader));
    EXPECT_EQ(EventCount(Event::ITEM_ANI_MISSILE_HIT1), 1);
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_SUCCESS1), 1);

    // With the two PutOn calls, 1.5 of the row's 2 seconds have passed: the mine is gone and the
    // slowdown isn't.
    Drive(1.4f);
    EXPECT_FALSE(mine);
    EXPECT_TRUE(IsSlowed(m_Chaser)) << "the slowdown lasts as long as the skill's row says";
    ExpectCleanEnd();
}

TEST_F(MoneyBombTest, GoesOffByItselfAndSlowsOnlyUnguardedOpponentsNearby)
{
    const auto mine = Drop(m_Player);
    Pause(20);
    // With the second in Drop, the mine has waited 9.2 seconds. It goes off within the next 0.4;
    // the 20 paused seconds don't count.
    Drive(8.2f);
    ASSERT_EQ(mine->CurrentState(), State::WAIT);
    Hold guard = m_Leader.m_Effects.m_OnItemEffectGuard.Take();
    float side = 3;
    // The cars stand 5, 7 and 9 to the side and 6 back, thus about 7.8, 9.2 and 10.8 away. That is
    // too far to touch the mine but within its range of 12, so the mate is spared for its team and
    // not for its distance.
    for (Car* car : {&m_Leader, &m_Chaser, &m_Mate})
        car->Object().SetPosition(mine->Object().Position() + glm::vec3(side += 2, 0.1f, -6));
    Drive(0.4f);
    EXPECT_TRUE(IsSlowed(m_Chaser));
    EXPECT_FALSE(IsSlowed(m_Leader) || IsSlowed(m_Mate));
    guard = {};
    ExpectCleanEnd();
}

TEST_F(MoneyBombTest, HitsARemoteCarOnlyAfterItsDeviceReportsTheHit)
{
    m_Leader.m_IsLocalSimulate = false;
    const auto touched = Drop(m_Player);
    // Touching the mine is not enough for a car that another device simulates. The mine keeps
    // waiting until the hit is reported.
    PutOn(m_Leader, *touched);
    EXPECT_EQ(touched->CurrentState(), State::WAIT);
    m_Leader.m_Hits.AttributeRemoteHit(Event::ITEM_ANI_MISSILE_HIT1);
    EXPECT_EQ(touched->CurrentState(), State::ACTIVATE);
    EXPECT_TRUE(IsSlowed(m_Leader));
    ExpectCleanEnd();

    const auto mine = Drop(m_Player);
    Drive(8.15f);
    float side = 3;
    for (Car* car : {&m_Leader, &m_Chaser})
        car->Object().SetPosition(mine->Object().Position() + glm::vec3(side += 2, 0.1f, -6));
    Drive(0.4f);
    EXPECT_TRUE(IsSlowed(m_Chaser));
    // The leader is nearer to the blast than the chaser, yet it isn't slowed without a report from
    // its device.
    EXPECT_FALSE(IsSlowed(m_Leader));
    ExpectCleanEnd();
}

TEST_F(MoneyBombTest, DropsAMineAtEachTargetAndExplodesWithoutGroundBelow)
{
    Drop(m_Player, {At(m_Leader), At(m_Chaser)});
    // Two targets make three mines, one more than there are targets.
    EXPECT_EQ(Count<YxPatternMoneyBomb_Throw>(), 3);
    Drive(4);
    ExpectCleanEnd();

    m_Leader.Object().SetPosition({3000, 50, 0});
    EXPECT_EQ(Drop(m_Leader)->CurrentState(), State::ACTIVATE);
    ExpectCleanEnd();
}

TEST_F(MoneyBombTest, ExplodesAtOnceIfItsUserHasLeft)
{
    // Instantiated without a skill use, the mine has no user from the start.
    const auto* const mine = Instantiate(LoadPattern("MoneyBombMine"), {-50, 0, 0}, NoRotation)
                                 ->Get<YxPatternMoneyBomb_Throw>();
    Drive(0.1f);
    EXPECT_EQ(mine->CurrentState(), State::ACTIVATE);
}

TEST_F(MoneyBombTest, IncompleteTemplateIsLoggedAndNotStarted)
{
    const LogCapture log;
    Instantiate(Template::FromText(
        R"({"name": "BareMine", "components": [{"type": "YxPatternMoneyBomb_Throw"}]})", "test"));
    Drive(0.1f);
    // The faulty mine must be gone, not merely idle.
    EXPECT_FALSE(Find());
    EXPECT_NE(log.Text().find("BareMine: the template has no m_ObjMoneyRenderer"),
              std::string::npos);
}
