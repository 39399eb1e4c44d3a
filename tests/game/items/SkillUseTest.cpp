/*
 * Runs skills in a staged race and checks which cars they touch, for how long, and what remains
 * afterwards. A test usually builds a table row or takes an item code, creates the item from the
 * pool, executes it, and lets the world run before it compares the guarded, stopped or hit slots.
 * Effects advance only with world time, so the waits are chosen to fall clearly before or after an
 * expected end. The later tests cover other devices: packets recorded while online are replayed
 * through Execute_RsNet, where the sender's choice of targets must win over local state.
 */
#include "game/items/Targeting.h"
#include "game/patterns/YxPatternItemBase.h"
#include "tests/game/items/RaceWithItems.h"

using namespace engine;
using namespace game;

using SkillUse = RaceWithItems;

TEST_F(SkillUse, EachTargetingRuleChoosesItsCars)
{
    // The order is 1, 0, 3, 2, 5, 4, so the user has rivals and teammates both ahead of it and
    // behind it.
    CarList ranked;    // the user, slot 2, is fourth
    for (const int slot : {1, 0, 3, 2, 5, 4})
    {
        ranked.push_back(Car(slot));
        Car(slot).m_Progress.SetRankCurrent(int(ranked.size()));
        // Slot 4 is the fastest car but a teammate of the user, so the rule for the fastest
        // opponent has to pass over it and choose slot 5.
        Car(slot).m_Drive.ApplyMaxSpeed(slot == 4 ? 190 : slot == 5 ? 180 : 100);
    }
    const auto chosen = [&](TargetingRule rule)
    {
        Slots slots;
        for (const auto& car : ChooseTargets(rule, Car(2), ranked))
            slots.push_back(car->m_PlayerSlot);
        return slots;
    };
    // This rule is checked before slot 1 finishes. A finished car is no longer chosen by any rule,
    // which is why slot 1 is absent from the table below and First_place then yields nothing.
    EXPECT_EQ(chosen(TargetingRule::First_place), Slots{1});
    Car(1).m_Progress.SetFinished();

    const std::map<TargetingRule, Slots> expected{
        {TargetingRule::Myself, {2}},
        {TargetingRule::All_players_above_you, {0, 3}},
        {TargetingRule::Just_above_you_on_your_own, {0}},
        {TargetingRule::All_players_except_yourself, {0, 3, 5, 4}},
        {TargetingRule::All_of_the_same_team, {0, 2, 4}},
        {TargetingRule::All_opponents, {3, 5}},
        {TargetingRule::The_fastest_player_on_the_opponents_team, {5}},
        {TargetingRule::Opponent_team_1st_place, {3}}};
    // The loop also covers numbers without an entry in the table; these must choose no car at all.
    for (int number = 0; number <= 16; ++number)
        EXPECT_EQ(chosen(TargetingRule(number)), expected.contains(TargetingRule(number))
                                                     ? expected.at(TargetingRule(number))
                                                     : Slots())
            << "rule " << number;

    // While the hold exists, the car that has it draws the rule to itself: the opponents shrink
    // from slots 3 and 5 to slot 5 alone.
    const Hold decoy = Car(5).m_Effects.m_OnItemEffectRemoverGod.Take();
    EXPECT_EQ(chosen(TargetingRule::All_opponents), Slots{5});
}

// Each effect lasts 0.4 seconds. The state is read after 0.1 and 0.35 seconds, when it must be
// complete, and after 0.7 seconds, when nothing may remain.
TEST_F(SkillUse, EachEffectActsForItsTimeAndLeavesNothing)
{
    YxVehicleBase& car = Car(2);
    const EffectFlags& flags = car.m_Effects;
    const auto state = [&]
    {
        std::string text;
        // The words are joined in this order, so the expected texts below must list them in the
        // same order, each with its trailing space.
        for (const auto& [isOn, word] : std::initializer_list<std::pair<bool, const char*>>{
                 {flags.m_OnItemEffectGuard, "guard "},
                 {flags.GuardRate() > 0, "rate "},
                 {flags.IsGuardUpgradItem() || flags.m_OnItemEffectTeamShield, "strong "},
                 {flags.m_OnItemInvincibility, "invincible "},
                 {flags.m_OnItemEffectTaunt, "taunt "},
                 {flags.m_OnItemEffectRemover, "remover "},
                 {car.m_Boosts.CheckBooster(BOOST::GAUGE), "fast "},
                 {car.m_SlowDowns->m_OnSlowDownState, "slow "}})
            text += isOn ? word : "";
        return text;
    };
    const std::map<Effect, std::string> expected{
        {Effect::shield, "guard rate "},
        {Effect::Pig_Shield, "guard rate "},
        {Effect::Shadow_Shield, "guard rate "},
        {Effect::Invincibility, "guard strong "},
        {Effect::LubuRush, "guard strong invincible "},
        {Effect::Son_Cloud, "guard strong invincible fast "},
        {Effect::taunt, "taunt "},
        {Effect::Remover, "remover "},
        {Effect::Increase_current_speed, "fast "},
        {Effect::Reduced_current_speed, "slow "},
        {Effect::SpikeMissile, "slow "}};

    // Effects without an entry in the table must run and finish too, but change none of these
    // flags.
    for (int number = 0; number <= int(Effect::LubuRush); ++number)
    {
        SCOPED_TRACE(number);
        TagSkill& row = Row(Effect(number), TargetingRule::Myself, 0.4f);
        row.EffectInfos[0].Effect_Rate = 30;
        const Handle<YxSkillItem> item = Use(row, 2);
        for (const float seconds : {0.1f, 0.25f})
        {
            m_World.RunSeconds(seconds);
            EXPECT_EQ(state(),
                      expected.contains(Effect(number)) ? expected.at(Effect(number)) : "");
        }
        m_World.RunSeconds(0.35);
        EXPECT_EQ(state(), "");
        EXPECT_FALSE(car.m_Patterns.HasItemEffects());
        EXPECT_TRUE(item->m_Finish);
    }
}

// Both effects guard the same car. After 1.5 seconds the one-second invincibility is over and must
// not have taken the shield with it; after 2.5 seconds both are over.
TEST_F(SkillUse, EndOfOneProtectionLeavesTheOther)
{
    Use(Row(Effect::shield, TargetingRule::Myself, 2), 0);
    Use(Row(Effect::Invincibility, TargetingRule::Myself, 1), 0);
    m_World.RunSeconds(1.5);
    EXPECT_EQ(GuardedSlots(), Slots{0});
    m_World.RunSeconds(1);
    EXPECT_EQ(GuardedSlots(), Slots{});
}

TEST_F(SkillUse, EffectsEndForEachCarSeparatelyAndOnlyOnce)
{
    YxSkillItem& item = *Pool().Create(Row(Effect::shield), &Car(0));
    const Handle<YxItemBase> object = item.ItemBase();
    // The test keeps this shared record as a pattern would. Until it is released, the item cannot
    // finish, even though ClearWhenDone has been called.
    SharedPatternInfo info = object->MakePatternInfo();
    object->Activate(info, {Car(0), Car(2)});
    object->Activate(info, {Car(4)});    // ignored: each use of an item starts its effect only once
    object->ClearWhenDone();

    object->Call_UnActivate(info, &Car(0));
    // Slot 0 was ended by the call above, and slot 4 never started because the second Activate was
    // ignored.
    EXPECT_EQ(GuardedSlots(), Slots{2});

    // An effect that ends late must not end the effect that replaced it.
    Use(Row(Effect::shield, TargetingRule::Myself, 3), 0);
    // These shields last 3 seconds, so after 2 seconds they are still active when the first item
    // tries to end its own effect on the same cars.
    Use(Row(Effect::shield, TargetingRule::Myself, 3), 2);
    m_World.RunSeconds(2);
    object->Call_UnActivate(info, &Car(0));
    object->Call_UnActivate(info, &Car(2));
    EXPECT_EQ(GuardedSlots(), (Slots{0, 2}));

    EXPECT_FALSE(item.m_Finish) << "a pattern still holds its record";
    info.reset();
    m_World.RunSeconds(0.1);
    EXPECT_FALSE(object);
    EXPECT_TRUE(item.m_Finish);
}

TEST_F(SkillUse, ReusedItemWorksAtOnceButASkillHasACooldown)
{
    const YxSkillItem& first = Use(Row(Effect::taunt, TargetingRule::Myself, 0.1f), 0);
    m_World.RunSeconds(0.3);
    // The taunt is over after 0.3 seconds, so the pool hands out the same record again. Equal
    // addresses prove the reuse, and the guard on slot 1 proves that no old row or user is left in
    // it.
    EXPECT_EQ(&Use(Row(Effect::shield), 1), &first);
    EXPECT_EQ(GuardedSlots(), Slots{1});

    YxSkillItem& skill =
        *Pool().CreateCharSkill(Row(Effect::taunt, TargetingRule::Myself, 0.1f), &Car(2));
    // The waits add up: the skill is tried at 0, 0.95 and 1.05 seconds. The taunt lasts only 0.1
    // seconds, so a flag that is off at 0.95 means that the use was refused. The refused try must
    // not restart the cooldown.
    for (const auto& [wait, acts] : {std::pair(0.0, true), {0.95, false}, {0.1, true}})
    {
        m_World.RunSeconds(wait);
        skill.Execute();
        EXPECT_EQ(Car(2).m_Effects.m_OnItemEffectTaunt, acts) << wait;
    }
}

// Only race time counts. The guard is still there after 1 + 2.5 = 3.5 seconds of driving, despite
// the 10 paused seconds between them, and is gone after 4.5.
TEST_F(SkillUse, PauseStopsTheEffectTimers)
{
    Use(Guard, 0);
    m_World.RunSeconds(1);
    m_Master->m_Pause.OnForcedPause(true);
    m_World.RunSeconds(10);
    m_Master->m_Pause.OnForcedPause(false);
    m_World.RunSeconds(2.5);
    EXPECT_EQ(GuardedSlots(), Slots{0});
    m_World.RunSeconds(1);
    EXPECT_EQ(GuardedSlots(), Slots{});
}

TEST_F(SkillUse, InvalidSkillRowsAreLoggedOnceAndHaveNoEffect)
{
    TagSkill& unknownTemplate = Row(Effect::shield);
    unknownTemplate.EffectInfos[0].Effect_Model = "Anvil";
    // The list keeps pointers to the rows, so Row must return references that stay valid while
    // further rows are added.
    const std::pair<const TagSkill*, const char*> cases[] = {
        {&unknownTemplate, "has no Anvil"},
        {&Row(Effect(40)), "no effect type 40"},
        {&Row(Effect::shield, TargetingRule(-3)), "no targeting rule -3"},
        {&Row(Effect::Increase_current_speed, TargetingRule::Myself, 1, {20}), "needs 2 values"},
        {&Row(Effect::shield, TargetingRule::Myself, -1), "negative"}};
    for (const auto& [row, line] : cases)
    {
        const LogCapture log;
        EXPECT_TRUE(Use(*row, 0).m_Finish);
        // The second use of the same row must add no line, so the log still holds exactly one.
        Use(*row, 0);
        EXPECT_TRUE(log.Has(line) && log.Lines() == 1) << log.Text();
        EXPECT_FALSE(Car(0).m_Patterns.HasItemEffects());
    }

    const LogCapture log;
    EXPECT_EQ(Pool().Create(999, &Car(0)), nullptr);
    EXPECT_TRUE(log.Has("cs_Skill, 999"));
}

// --- steps that item classes share ---

TEST_F(SkillUse, NearestEnemyIsSoughtTowardsTheLead)
{
    for (int slot = 0; slot < 6; ++slot)
        Car(slot).m_Progress.SetRankOnRace(slot + 1);
    // The search begins at the given rank itself: rank 4 is slot 3. With a colour, cars of that
    // colour are skipped, so RED moves on to slot 2 at rank 3. From rank 1, BLUE finds only its
    // own car and gets null, as does a rank that no car has.
    EXPECT_EQ(YxItemBase::GetEnemyFromOnRaceRank(4), &Car(3));
    EXPECT_EQ(YxItemBase::GetEnemyFromOnRaceRank(4, DqTeamColor::RED), &Car(2));
    EXPECT_EQ(YxItemBase::GetEnemyFromOnRaceRank(1, DqTeamColor::BLUE), nullptr);
    EXPECT_EQ(YxItemBase::GetEnemyFromOnRaceRank(7), nullptr);
}

TEST_F(SkillUse, ItemsCannotInterruptItemsOfHigherPriority)
{
    YxItemBase& holder = *Pool().Create(Missile, &Car(0))->ItemBase();
    YxItemBase& other = *Pool().Create(Missile, &Car(2))->ItemBase();
    // An item with a lower priority is refused and the stop stays. Equal priority is enough to
    // interrupt, as the second half shows. The stop lasts 4 seconds, so it cannot run out by
    // itself in between.
    holder.m_Priority = other.m_Priority + 1;
    Car(1).m_Stops.CoroutineStop(4);
    m_World.RunSeconds(0.1);
    EXPECT_FALSE(holder.InterruptItem(Car(1), other));
    EXPECT_EQ(Stopped(), Slots{1});

    other.m_Priority = holder.m_Priority;
    EXPECT_TRUE(holder.InterruptItem(Car(1), other));
    EXPECT_EQ(Stopped(), Slots{});
}

// --- other devices ---

TEST_F(SkillUse, OnlyThePlayersItemsAreReportedToTheServer)
{
    m_IsOnline = true;
    Use(Nitro, 1);
    Car(0).m_Slots.AddRaceingItemDelayed(Banana);
    ASSERT_TRUE(Car(0).m_Slots.UseItem(0, false));

    // Slot 1 used its item first, yet only the player's car appears here: one report when Banana
    // arrives and one with code 0 once it is used.
    EXPECT_EQ(m_SentItemSlots, (std::vector<std::pair<int, int>>{{Banana, 0}, {0, 0}}));
    ASSERT_EQ(m_SentUses.size(), 1);
    EXPECT_EQ(m_SentUses[0].first, Banana);
    const Packet_SkillUse& packet = m_SentUses[0].second.at(0).value();
    ASSERT_EQ(packet.m_TargetInfo.size(), 1);
    // A use without a target still sends one entry, marked with NoSlot.
    EXPECT_EQ(packet.m_TargetInfo[0].TargetSlotID, Packet_SkillUse::NoSlot);
}

TEST_F(SkillUse, ReceivedUseHasTheSendersOutcome)
{
    struct Case
    {
        const char* name;
        std::optional<int> target;
        bool reflects;
        Slots stopped;
    };
    // Runs ten seconds in steps of 0.1 and collects every slot that was hit at some step, since a
    // hit may end long before the run does. The set removes repeats and sorts the slots.
    const auto strikes = [this]
    {
        std::set<int> struck;
        for (int step = 0; step < 100; ++step)
        {
            m_World.RunSeconds(0.1);
            for (const int slot : SlotsWhere([](auto& car) { return car.m_Effects.is_item_hit; }))
                struck.insert(slot);
        }
        return Slots(struck.begin(), struck.end());
    };
    TagSkill& mirror = Passive(Effect::reflect);
    mirror.ExeSkill_Condition = TagSkill::eExeSkill_Condition::When_hit;
    // At a rate of 100 the reflection does not depend on chance.
    mirror.ExeSkill_Rate = 100;

    for (const Case& each : {Case{"hit", 3, false, {3}}, Case{"reflected", 5, true, {0}},
                             Case{"blind", std::nullopt, false, {}}})
    {
        SCOPED_TRACE(each.name);
        m_IsOnline = true;
        YxSkillItem& missile = *Pool().Create(Missile, &Car(0));
        if (each.target)
            missile.AddTarget(Car(*each.target));
        if (each.reflects)
            Skills(*each.target).AddPassiveItem(mirror.EffectInfos[0]);
        missile.Execute();
        EXPECT_EQ(strikes(), each.stopped);

        m_IsOnline = false;
        // No car has the reflecting skill in this race, so only the packet decides who is hit.
        BeginAnotherRace();
        // Car(0) is looked up again because the cars of the earlier race are gone. The packets
        // were copied into m_SentUses and outlast it.
        Pool().Create(Missile, &Car(0))->Execute_RsNet(m_SentUses.back().second);
        EXPECT_EQ(strikes(), each.stopped);
    }
}

TEST_F(SkillUse, HammerHitsTheTargetThatTheUsersDeviceChose)
{
    constexpr int Hammer = 2;
    // Slots that are not named follow in ascending order: {3, 0} becomes 3, 0, 1, 2, 4, 5.
    const auto setRanks = [this](Slots order)
    {
        for (const int slot : {0, 1, 2, 3, 4, 5})
            if (std::ranges::count(order, slot) == 0)
                order.push_back(slot);
        for (size_t rank = 0; rank < order.size(); ++rank)
            Car(order[rank]).m_Progress.SetRankOnRace(int(rank) + 1);
    };
    m_IsOnline = true;
    // In the first case slot 3 leads the user, so the local use and the replay each make a hammer
    // for it. In the second the user leads and has no target; the replay must not choose slot 1
    // instead, although that car is ahead by then.
    for (const auto& [seenByUser, victims] :
         {std::pair(Slots{3, 0}, Slots{3, 3}), std::pair(Slots{0, 3}, Slots{})})
    {
        setRanks(seenByUser);
        Use(Hammer, 0);
        setRanks({1, 0});    // the order that another device sees
        Pool().Create(Hammer, &Car(0))->Execute_RsNet(m_SentUses.back().second);
        m_World.RunSeconds(0.3);
        Slots targetSlots;
        for (const auto* hammer : m_World.FindComponents<YxPatternItemBase>())
            targetSlots.push_back(hammer->TargetVehicle()->m_PlayerSlot);
        EXPECT_EQ(targetSlots, victims);
        // Lets the hammers disappear, as the next case counts all patterns in the world.
        m_World.RunSeconds(5);
    }
}

TEST_F(SkillUse, BadPartsOfAReceivedUseAreDropped)
{
    const auto from = [](uint8_t slot, std::vector<Packet_SkillUse::TargetInfo> targets) {
        return Packet_SkillUse{uint8_t(Effect::shield), slot, std::move(targets)};
    };
    // A bad sender voids its packet, while a bad target loses only its own entry and slot 3 is
    // still guarded. An empty text means that the case must log nothing.
    const std::tuple<SkillUsePackets, Slots, const char*> cases[] = {
        {{}, {}, "no packet"},
        {{std::nullopt}, {}, ""},
        {{from(9, {{3}})}, {}, "from the empty slot 9"},
        {{from(1, {{9}, {3}})}, {3}, "at the empty slot 9"},
        {{from(1, {{2, 0, TargetResponse(7)}, {3}})}, {3}, "receive kind 7"},
        {{from(1, {{3}}), from(1, {{4}})}, {3}, "more packets"},
        {{from(1, {{Packet_SkillUse::NoSlot}})}, {}, ""}};
    for (const auto& [packets, guarded, line] : cases)
    {
        const LogCapture log;
        YxSkillItem& item =
            *Pool().Create(Row(Effect::shield, TargetingRule::Myself, 0.1f), &Car(1));
        item.Execute_RsNet(packets);
        EXPECT_EQ(GuardedSlots(), guarded) << line;
        EXPECT_TRUE(log.Has(line) && log.Lines() == (*line ? 1 : 0)) << log.Text();
        m_World.RunSeconds(0.3);
        // The item must finish even when every part was dropped, or it would never return to the
        // pool.
        EXPECT_TRUE(item.m_Finish) << line;
    }
}

TEST_F(SkillUse, TutorialCanUseAnItemOnAnyCar)
{
    m_Master->m_Items.TutorilaUseskill(Guard, 1, 4, TargetResponse::None);
    m_World.RunSeconds(0.2);
    EXPECT_EQ(GuardedSlots(), Slots{4});
}

TEST_F(SkillUse, ItemsStayValidUntilTheyExpireOrAreUsedUp)
{
    Car(0).m_Slots.AddRacingItem(Guard);
    YxItemBase& guard = *static_cast<YxSkillItem*>(Car(0).m_Slots.GetRaceItemNum(0))->ItemBase();
    guard.Perform(guard.CoroutineCheckLifeTime(0.5f));
    m_World.RunSeconds(1);
    EXPECT_FALSE(Car(0).m_Slots.GetRaceItemNum(0));

    YxItemBase& banana = *Pool().Create(Banana, &Car(0))->ItemBase();
    banana.Upgrade();
    // After one upgrade the item has three uses: it stays valid after the first two and becomes
    // invalid with the third.
    for (const bool staysValid : {true, true, false})
    {
        banana.Use();
        EXPECT_EQ(banana.m_IsValidInInven, staysValid);
    }
}
