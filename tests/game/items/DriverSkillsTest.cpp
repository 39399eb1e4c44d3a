/*
 * Checks active, passive and part skills by handing them to cars of a simulated race and reading
 * what changes. Tests usually set skills through GiveSkills or AddPassiveItem, trigger an event,
 * let the world run for a while and then look at boosts, guards, slots or thrown patterns. When a
 * test sets m_IsOnline, the player's uses are counted in m_SentUses. The waiting times matter,
 * since presses that come too soon and uses during a cooldown are ignored.
 */
#include "game/core/motion/Speed.h"
#include "game/data/HbItemUtil.h"
#include "game/data/YxCSVDataPool.h"
#include "game/items/skills/CharSkillRate.h"
#include "game/items/skills/SkillEvents.h"
#include "game/items/skills/YxPartsSkill.h"
#include "game/patterns/banana/YxPatternBanana.h"
#include "game/patterns/moneybomb/YxPatternMoneyBomb_Throw.h"
#include "tests/game/items/RaceWithItems.h"

using namespace engine;
using namespace game;

namespace
{
class DriverSkillsTest : public RaceWithItems
{
protected:
    // Codes that the caller leaves out become 0, which stands for no skill and is passed over
    // without a log message. Set has to store the codes before SetCharSkill takes them into use.
    void GiveSkills(int slot, std::array<int, 4> codes, int cooldown = 0)
    {
        Skills(slot).Set(Car(slot), CharSkill{codes, {cooldown}});
        Skills(slot).SetCharSkill();
    }
};
}    // namespace

TEST_F(DriverSkillsTest, PlayerUsesHisFirstActiveSkillAndAimsWithTwoPresses)
{
    const LogCapture log;
    GiveSkills(0, {Missile, 0, Nitro, 999});
    // Missile takes the free slot, so Nitro, whose code is 6, finds none, and 999 is reported too.
    // The 0 between them logs nothing, hence exactly two lines.
    EXPECT_TRUE(log.Has("skill 6 finds no free slot") && log.Has("skill 999") && log.Lines() == 2)
        << log.Text();

    m_IsOnline = true;
    Skills(0).EVENT_USE_SKILL_FIRST();
    Skills(0).EVENT_USE_SKILL_FIRST();    // ignored, because it comes too soon
    // The first press only starts aiming: the skill becomes the item of the crosshairs and nothing
    // is sent yet.
    EXPECT_EQ(Car(0).m_Aim.GetUseCrossHairsItem(), Skills(0).m_RaceSkill.Get());
    // Waits until a further press is no longer ignored as too soon.
    m_World.RunSeconds(0.6);
    // The event for the second skill must neither fire the aimed missile nor send a use.
    Skills(0).EVENT_USE_SKILL_SECOND();
    EXPECT_TRUE(m_SentUses.empty());

    m_World.RunSeconds(0.6);
    // The second accepted press fires: one use is sent and the crosshairs are released.
    Skills(0).EVENT_USE_SKILL_FIRST();
    EXPECT_EQ(m_SentUses.size(), 1);
    EXPECT_EQ(Car(0).m_Aim.GetUseCrossHairsItem(), nullptr);
}

TEST_F(DriverSkillsTest, ComputerUsesItsSkillOncePerCooldown)
{
    m_World.RunSeconds(8);    // until the computer has tried to use a skill, and found none
    GiveSkills(1, {Guard}, 7);
    // The checks fall at 1, 6, 6.5, 8 and 13 s after the skill is given. The guard is up at 1 s,
    // has run out by 6 s, stays away at 6.5 s because the cooldown lasts 7 s, is up again at 8 s
    // and has gone by 13 s.
    for (const auto& [wait, guarded] :
         {std::pair(1.0, true), {5, false}, {0.5, false}, {1.5, true}, {5, false}})
    {
        Skills(1).EVENT_USE_SKILL_AI();    // ignored during the cooldown
        m_World.RunSeconds(wait);
        EXPECT_EQ(Car(1).m_Effects.IsGuardPattern(), guarded);
    }
}

TEST_F(DriverSkillsTest, PlayersSkillHasACooldownEvenWithoutAHud)
{
    GiveSkills(0, {Nitro}, 7);
    m_IsOnline = true;
    // Presses come at 0, 3.6 and 7.2 s. With a cooldown of 7 s the second is ignored and the third
    // counts, which gives 1, 1 and 2 uses.
    for (const size_t uses : {1, 1, 2})
    {
        Skills(0).EVENT_USE_SKILL_FIRST();
        EXPECT_EQ(m_SentUses.size(), uses);
        m_World.RunSeconds(3.6);
    }
}

TEST_F(DriverSkillsTest, EachDriverHasAUniqueSkillThatTakesEffect)
{
    const auto isBoosted = [](YxVehicleBase& car)
    { return car.m_Boosts.CheckBooster(BOOST::GAUGE); };
    // What one driver's skill should bring about: the slots that are guarded, the slots that are
    // boosted, and how many bananas and bombs are thrown. Slots 0, 2 and 4 together are the
    // player's whole team.
    struct Case
    {
        int driver;
        Slots guarded, faster;
        size_t bananas = 0, bombs = 0;
    };
    std::set<int> codes;
    for (const Case& each : {Case{1, {}, {0}},
                             {2, {0}, {}},
                             {3, {}, {}, 1},
                             {4, {}, {0}},
                             {5, {0, 2, 4}, {}},
                             {6, {}, {}, 0, 1},
                             {7, {0}, {}},
                             {8, {}, {0, 2, 4}}})
    {
        SCOPED_TRACE(each.driver);
        // A fresh race, so that guards, boosts and thrown patterns of the previous driver aren't
        // counted again.
        BeginAnotherRace();
        const LogCapture log;
        const tagCharacter& driver = *YxCSVDataPool::Init().IfCharacter.GetValue(each.driver);
        // insert reports false in second if an earlier driver already had this code.
        EXPECT_TRUE(codes.insert(driver.m_SkillInfo[0].i_SkillID).second);
        GiveSkills(0, CharSkill::Create(driver).m_SkillID);
        Skills(0).EVENT_USE_SKILL_FIRST();
        m_World.RunSeconds(1);
        EXPECT_EQ(GuardedSlots(), each.guarded);
        EXPECT_EQ(SlotsWhere(isBoosted), each.faster);
        EXPECT_EQ(m_World.FindComponents<YxPatternBanana_Throw>().size(), each.bananas);
        EXPECT_EQ(m_World.FindComponents<YxPatternMoneyBomb_Throw>().size(), each.bombs);
        // Skills that are unknown or find no free slot are logged with the word "skill", so its
        // absence shows that the driver's codes were accepted.
        EXPECT_EQ(log.Text().find("skill"), std::string::npos) << log.Text();
    }
}

TEST_F(DriverSkillsTest, PassivesReachTheOwnTeamAndChangeItsCars)
{
    TagSkill& pigShield = Passive(Effect::Pig_Shield, TargetingRule::All_opponents, {2});
    pigShield.EffectInfos[0].Effect_Rate = 40;
    Skills(1).AddPassiveItem(pigShield.EffectInfos[0]);
    // The rule names all opponents, yet the effect must land on slot 1 and its team mates, with
    // the rate 40 and the count 2 set above.
    EXPECT_EQ(SlotsWhere(
                  [](const YxVehicleBase& car)
                  {
                      return car.m_Effects.m_OnItemEffectGuardRatePass == 40 &&
                             car.m_Effects.m_OnItemEffectGuardRatePassCount == 2;
                  }),
              (Slots{1, 3, 5}));
    // Only the car that owns the passive lists it; its team mates merely feel the effect.
    EXPECT_TRUE(Skills(1).HasPassive(pigShield.Code));
    EXPECT_FALSE(Skills(3).HasPassive(pigShield.Code));

    TagSkill& faster =
        Passive(Effect::Current_driving_speed_Percent, TargetingRule::Myself, {1, 36});
    faster.ExeSkill_Condition = TagSkill::eExeSkill_Condition::Additional_maximum_speed;
    Skills(0).AddPassiveItem(faster.EffectInfos[0]);
    // 36 km/h are 10 m/s.
    EXPECT_NEAR(Car(0).m_Boosts->m_CurrentMaxSpeedIncrease, 10, 0.01);
    Skills(0).AddPassiveItem(
        Passive(Effect::Increase_current_speed, TargetingRule::Myself, {1, 25.92f}).EffectInfos[0]);
    // The new value replaces the 10 instead of adding to it; 25.92 divided by 3.6 twice is 2.
    EXPECT_NEAR(Car(0).m_Boosts->m_CurrentMaxSpeedIncrease, 2, 0.01);
}

TEST_F(DriverSkillsTest, PassivesSwapItems)
{
    GiveSkills(0, {33});
    GiveSkills(1, {34});
    // The swap happens when the pool creates an item for a car. Skill 33 turns 7 into 29 but
    // leaves 10 alone, skill 34 turns 10 into 11 but leaves 7 alone, and slot 2 has neither skill.
    for (const auto& [slot, asked, got] :
         {std::tuple(0, 7, 29), {0, 10, 10}, {1, 10, 11}, {1, 7, 7}, {2, 7, 7}})
        EXPECT_EQ(Pool().Create(asked, &Car(slot))->m_BaseSkillID, got);
}

TEST_F(DriverSkillsTest, LapBoosterComesOnceWhenTwoLapsAreDone)
{
    TagSkill& speedSkill = Passive(Effect::Current_driving_speed_Percent);
    speedSkill.ExeSkill_Condition = TagSkill::eExeSkill_Condition::Every_2_wheels;
    speedSkill.ExeSkill_Rate = 100;
    Skills(0).AddPassiveItem(speedSkill.EffectInfos[0]);
    // Going back to one lap and reaching two again must not bring a second boost.
    for (const auto& [laps, boosts] : {std::pair(1, false), {2, true}, {1, false}, {2, false}})
    {
        // Ends an earlier boost, so that one seen below was started in this step.
        Car(0).m_Boosts.AllCancelSpeedUp();
        SetLaps(0, laps);
        m_World.RunSeconds(0.4);
        EXPECT_EQ(Car(0).m_Boosts.CheckBooster(BOOST::GAUGE), boosts) << laps;
    }
}

TEST_F(DriverSkillsTest, LastSpurtWaitsForTheGoalToComeNear)
{
    // The threshold lies 20 m below the current distance to the goal, so the car has to drive
    // these 20 m first. One second isn't enough for that, three are.
    Skills(0).Start(&YxCharSkills::CoroutineCheckLastSpurt,
                    Car(0).m_Progress->m_DistanceToGoal - 20);
    m_World.RunSeconds(1);
    EXPECT_EQ(Car(0).m_Boosts->m_CurrentMaxSpeedIncrease, 0);
    m_World.RunSeconds(2);
    EXPECT_NEAR(Car(0).m_Boosts->m_CurrentMaxSpeedIncrease, KMHToMPS(25), 0.01);
}

TEST_F(DriverSkillsTest, PartSkillsAddUpAndApplyOnlyInTheirGameMode)
{
    YxPartsSkill& parts = *Car(0).Get<YxPartsSkill>();
    EXPECT_EQ(parts.GetActiveSkillGameMode(parts.GetActiveSkillID()), eGAME_MODE::END);

    const auto skillForItemRaces = PARTS_FUNC(33);
    const LwPropertyInfo properties[] = {
        {33, 0, 1, false}, {999, 0, 1, false}, {Nitro, 0, 1, false}};
    parts.Initialize(properties);
    // The unknown code 999 is dropped, while 33 and Nitro are kept.
    EXPECT_EQ(parts.DictionaryFunction().size(), 2);
    EXPECT_EQ(parts.GetActiveSkillID(), Nitro);
    EXPECT_FALSE(parts.IsSuccessDefence(skillForItemRaces));

    parts.SetFunction(skillForItemRaces, YxPartsSkill::ItemType::COSTUME, 40);
    parts.SetFunction(skillForItemRaces, YxPartsSkill::ItemType::COSTUME, 60);
    // Values of the same item type add up: 40 + 60 = 100.
    EXPECT_EQ(parts.GetPartsFunctionValue(skillForItemRaces), 100);
    EXPECT_TRUE(parts.IsSuccessDefence(skillForItemRaces));
    // The car is listed once for this function, although the function was set several times.
    EXPECT_EQ(m_Master->m_dicPartsFuncVehicles.at(33).size(), 1);
    m_Master->SetGameMode(eGameMode::SPEED);
    // The value depends on the current game mode: what was added above counts as 0 in a speed
    // race.
    EXPECT_EQ(parts.GetPartsFunctionValue(skillForItemRaces), 0);
}

TEST_F(DriverSkillsTest, ItemThatIsNotUpgradedBeginsToRunOut)
{
    Car(0).m_Slots.AddRaceingItemDelayed(Nitro);
    Car(0).m_Slots.GetRaceItemNum(0)->m_ItemClearTime = 0.5f;
    // The message says that the item was not upgraded, which starts its clear time of 0.5 s; after
    // 0.7 s the slot must be empty.
    ItemReceived.Send(int(PARTS_FUNC::UPGRADE_ALL), Car(0), 0);
    m_World.RunSeconds(0.7);
    EXPECT_EQ(Car(0).m_Slots.GetRaceItemNum(0), nullptr);
}

TEST_F(DriverSkillsTest, PatternKeepsTheRateThatItHasDrawn)
{
    EXPECT_EQ(CharSkillRate::GetRate(nullptr), 100);
    std::set<int> rates;
    for (int pattern = 0; pattern < 10; ++pattern)
    {
        const auto& banana = SceneObject::Create("Banana").Add<YxPatternBanana_Throw>();
        EXPECT_EQ(CharSkillRate::GetRate(&banana), 100)
            << "the first call draws the rate but still returns 100";
        const int drawn = CharSkillRate::GetRate(&banana);
        EXPECT_EQ(CharSkillRate::GetRate(&banana), drawn);
        rates.insert(drawn);
        // Forgets the drawn rate, so the same pattern starts afresh and its next call returns 100
        // again.
        CharSkillRate::Remove(banana);
        EXPECT_EQ(CharSkillRate::GetRate(&banana), 100);
    }
    // Ten draws may coincide now and then, but fewer than six different values would mean that the
    // rates hardly vary.
    EXPECT_GT(rates.size(), 5u);
    // The last GetRate in each round stored a rate again, and without this call those entries
    // would outlive the test.
    CharSkillRate::Clear();
}
