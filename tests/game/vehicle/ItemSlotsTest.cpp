/*
 * Checks how a kart's two item slots are filled, used, emptied and reported, both for the player
 * and for computer drivers. Each test puts items into m_Slots and compares the slots with what the
 * dummy pool, the HUD and the network recorded. Rivals are added before StartRaceAndDrive(), so
 * that they start together with the player. Waiting times are simulated, since the race only moves
 * on in Drive() and DriveUntil().
 */
#include "game/vehicle/items/CarSkills.h"
#include "tests/game/vehicle/ItemKartTest.h"

using namespace engine;
using namespace game;

namespace
{
// Counts only the skill uses a computer driver makes; the player's event does nothing.
class ToyDriver : public DriverSkills
{
    COMPONENT(ToyDriver, DriverSkills)

public:
    void EVENT_USE_SKILL(int) override {}
    void EVENT_USE_SKILL_AI() override { ++m_UseCount; }

    int m_UseCount = 0;
};
DESCRIBE(ToyDriver)

class ToyParts : public PartsSkills
{
    COMPONENT(ToyParts, PartsSkills)

public:
    // Gives the same percentage for every parts function, so one field controls several chances.
    float GetPartsFunctionValue(PARTS_FUNC) const override { return m_Percent; }
    int GetActiveSkillID() const override { return Nitro; }
    eGAME_MODE GetActiveSkillGameMode(int) const override { return m_Mode; }

    float m_Percent = 0;
    eGAME_MODE m_Mode = eGAME_MODE::SPEED;
};
DESCRIBE(ToyParts)

using ItemSlotsTest = ItemKartTest;
}    // namespace

TEST_F(ItemSlotsTest, HoldsTwoItemsAndReportsChangesToHudAndServer)
{
    StartRaceAndDrive();
    // No item has the code 9999, so it takes no slot. Banana and Shield fill both slots, and Nitro
    // is dropped because none is left.
    for (const int code : {9999, int(Banana), int(Shield), int(Nitro)})
        m_Kart.m_Slots.AddRaceingItemDelayed(code);
    EXPECT_EQ(HeldItems(m_Kart), (Codes{Banana, Shield}));
    EXPECT_FALSE(m_Kart.m_Slots.CheckRaceItemNull());

    m_Kart.m_Input.OnUseRaceItem_1();
    EXPECT_EQ(m_ShownCodes, (Codes{0, Shield}));
    EXPECT_EQ(m_Kart.m_Slots.GetCurrentRaceItem(), m_Kart.m_Slots.GetRaceItemNum(1));
    m_Kart.m_Slots.AddRaceingItemDelayed(Nitro);
    EXPECT_EQ(m_Pool.m_FiredItems, Codes{Banana});
    // Four changes were reported: Banana added, Shield added, Banana fired, and Nitro put into the
    // free first slot. The unknown code and the Nitro that found no room sent nothing.
    EXPECT_EQ(m_SentCodes,
              (std::vector<Codes>{{Banana, 0}, {Banana, Shield}, {0, Shield}, {Nitro, Shield}}));

    m_Kart.RaceEndState();
    EXPECT_EQ(m_ShownCodes, (Codes{0, 0}));
    EXPECT_EQ(m_Pool.m_DiscardedItems, (Codes{Nitro, Shield}));
}

TEST_F(ItemSlotsTest, RefusedPressKeepsTheItem)
{
    m_Kart.m_Slots.AddRacingItem(Nitro);
    EXPECT_FALSE(m_Kart.m_Slots.UseItem(0, true)) << "before the start";
    StartRaceAndDrive();
    EffectFlags& effects = m_Kart.m_Effects;
    Hold hold;
    // Each entry turns one hindrance on and off again, so a refused press has a single cause.
    // Assigning an empty Hold releases the flag that was taken. The item is a Nitro because a jump
    // only blocks items of that kind.
    const std::pair<const char*, std::function<void(bool)>> hindrances[] = {
        {"stopped",
         [&](bool on) { on ? m_Kart.m_Stops.CoroutineStop(1) : m_Kart.m_Stops.CancelStop(); }},
        {"rushing", [&](bool on) { hold = on ? effects.m_OnItemEffectDragonRush.Take() : Hold(); }},
        {"sealed", [&](bool on) { hold = on ? effects.m_OnItemEffectSeal.Take() : Hold(); }},
        {"jumping", [&](bool on) { m_Kart.m_Progress.SetJumpState(on); }},
        {"no item mode",
         [&](bool on) { m_Master.SetGameMode(on ? eGameMode::SPEED : eGameMode::ITEMTEAM); }}};
    for (const auto& [name, hinder] : hindrances)
    {
        hinder(true);
        EXPECT_FALSE(m_Kart.m_Slots.UseItem(0, false)) << name;
        hinder(false);
    }
    // Slots -1 and 2 don't exist, while slot 1 does but is still empty.
    for (const int slot : {-1, 1, 2})
        EXPECT_FALSE(m_Kart.m_Slots.UseItem(slot, false));
    m_Kart.m_Slots.AddRacingItem(Banana);
    // The same Nitro now fires, which proves that none of the refusals used it up. Banana stays in
    // slot 1.
    EXPECT_TRUE(m_Kart.m_Slots.UseItem(0, false));

    m_Kart.m_Progress.SetJumpState(true);    // only blocks items that speed the kart up
    // The press after 0.3 s is refused and the one after 0.6 s works, so the pause needed between
    // two uses lies in that range.
    Drive(0.3f);
    EXPECT_FALSE(m_Kart.m_Slots.UseItem(1, false)) << "too soon";
    Drive(0.3f);
    EXPECT_TRUE(m_Kart.m_Slots.UseItem(1, false));
}

TEST_F(ItemSlotsTest, AimedItemTakesTwoPressesAndFindsARivalAhead)
{
    // Every rival but the last is unfit for one reason: same team, behind the kart, too far to the
    // side, too far ahead, invisible, or already finished. Most of them are nearer than the right
    // one at 80, so picking simply the nearest car would fail.
    AddRival({5, 0.1f, 30}, DqTeamColor::RED);
    AddRival({5, 0.1f, -30});
    AddRival({150, 0.1f, 40});
    AddRival({-5, 0.1f, 300});
    // The hold has to live until the end of the test, or this rival would become visible and a
    // valid target.
    const Hold invisibility = AddRival({-5, 0.1f, 30}).m_Effects.m_bIsInvisible.Take();
    AddRival({-10, 0.1f, 60}).m_Progress.SetFinished();
    YxVehicleBase& rival = AddRival({10, 0.1f, 80});
    StartRaceAndDrive();
    m_Kart.m_Slots.AddRacingItem(Missile);
    m_Kart.m_Slots.AddRacingItem(Missile);
    // The first press only starts aiming and returns false. Pressing slot 1 then moves the aim to
    // the second missile, so the third press fires that one and slot 0 keeps its own. The drives
    // of 0.6 s keep the presses from being refused as too soon.
    EXPECT_FALSE(m_Kart.m_Slots.UseItem(0, false));
    Drive(0.6f);
    EXPECT_FALSE(m_Kart.m_Slots.UseItem(1, false)) << "the other missile must aim first";
    Drive(0.6f);
    EXPECT_TRUE(m_Kart.m_Slots.UseItem(1, false));
    EXPECT_EQ(m_Pool.m_AimedCars, std::vector{&rival});
    EXPECT_EQ(HeldItems(m_Kart), (Codes{Missile, 0}));
    EXPECT_FALSE(m_Kart.m_Aim.GetUseCrossHairsItem());
}

TEST_F(ItemSlotsTest, InvalidSlotsFromTheServerAreIgnored)
{
    StartRaceAndDrive();
    m_Kart.m_Slots.AddRacingItem(Banana);
    // Code 0 empties a slot and Nitro fills one, so both changes are tried on slots that don't
    // exist. If one reached the HUD, the at() in SetArrSkill would throw.
    for (const int slot : {-1, 2, 255})
        for (const int code : {0, int(Nitro)})
            m_Kart.m_Slots.RacingItemForceAdd(slot, code);
    m_Kart.m_Slots.RacingItemForceAdd(0, 9999);
    // The HUD shows the forced Nitro at once, while the slot itself is still empty because no time
    // has passed. Forcing code 0 below empties a slot immediately.
    m_Kart.m_Slots.RacingItemForceAdd(1, Nitro);
    EXPECT_EQ(m_ShownCodes, (Codes{Banana, Nitro}));
    EXPECT_EQ(HeldItems(m_Kart), (Codes{Banana, 0}));
    m_Kart.m_Slots.RacingItemForceAdd(0, 0);
    EXPECT_EQ(HeldItems(m_Kart), (Codes{0, 0}));
}

TEST_F(ItemSlotsTest, AnItemWithAClearTimeExpiresWithoutRemovingOthers)
{
    StartRaceAndDrive();
    for (const int slot : {0, 1})
    {
        m_Kart.m_Slots.AddRacingItem(Banana);
        m_Kart.m_Slots.GetRaceItemNum(slot)->m_ItemClearTime = 3;
        // Sent after m_ItemClearTime is set, so that the countdown uses the 3 seconds. The slots
        // fill in order, so the index belongs to the Banana just added.
        m_Kart.Notify(Type::ITEM_DETERMINED, {slot});
    }
    Drive(2);
    m_Kart.m_Slots.UseItem(0, false);
    m_Kart.m_Slots.AddRacingItem(Nitro);
    EXPECT_EQ(HeldItems(m_Kart), (Codes{Nitro, Banana}));
    // 3.1 s have now passed, so both countdowns are over. Slot 1 loses its Banana, but the
    // countdown that began for the used Banana in slot 0 must not remove the Nitro that replaced
    // it.
    Drive(1.1f);
    EXPECT_EQ(HeldItems(m_Kart), (Codes{Nitro, 0}));
}

TEST_F(ItemSlotsTest, ItemsFromTheTrackAreUsedAtOnceIfASlotIsFree)
{
    StartRaceAndDrive();
    m_Kart.m_Slots.RecordItemPress();
    m_Kart.m_Slots.AddRacingItem(Banana);
    // Slot 1 is free here, so this Dragon fires at once. The next Banana takes that slot, so the
    // second Dragon finds both full and is dropped.
    m_Kart.m_Slots.AddRaceingItemForce(Dragon);
    m_Kart.m_Slots.AddRacingItem(Banana);
    m_Kart.m_Slots.AddRaceingItemForce(Dragon);
    EXPECT_EQ(m_Pool.m_FiredItems, Codes{Dragon});
}

TEST_F(ItemSlotsTest, PartsGiveASkillForTheirKindOfRaceWithACoolTime)
{
    StartRaceAndDrive();
    tagCharacter driver;
    // The 2 is the cool time in seconds: after the first use, the skill is refused at 1.8 s and
    // works again at 2.2 s.
    driver.m_SkillInfo = {{{0, Nitro, 2}}};
    m_Kart.m_CharacterInfo = &driver;
    ToyParts& parts = m_Kart.Object().Add<ToyParts>();
    m_Kart.m_PartsSkill = parts;
    // The parts offer their skill for a speed race, but the fixture runs an item race, so it can't
    // be used until m_Mode changes.
    m_Kart.m_ActiveSkill.InitActiveSkill(Nitro);
    EXPECT_FALSE(m_Kart.m_ActiveSkill.ExecuteActiveSkill(true, false));

    parts.m_Mode = eGAME_MODE::ITEM;
    m_Kart.m_ActiveSkill.InitActiveSkill(Nitro);
    EXPECT_TRUE(m_Kart.m_ActiveSkill.ExecuteActiveSkill(true, false));
    Drive(1.8f);
    EXPECT_FALSE(m_Kart.m_ActiveSkill.ExecuteActiveSkill(true, false));
    Drive(0.4f);
    EXPECT_TRUE(m_Kart.m_ActiveSkill.ExecuteActiveSkill(true, false));

    EXPECT_FALSE(m_Kart.m_Hits.CheckSnowFightPassive());
    // Chances of 0 and 100 percent leave nothing to luck, so the results are the same in every
    // run.
    parts.m_Percent = 100;
    EXPECT_TRUE(m_Kart.m_Hits.CheckSnowFightPassive());
    EXPECT_TRUE(m_Kart.m_Boosts.CheckBooster(BOOST::GAUGE));
}

TEST_F(ItemSlotsTest, ComputerFiresEachKindAfterItsOwnWait)
{
    // The computer starts 30 behind the player, so its missile has a car ahead to aim at.
    YxVehicleBase& computer = AddRival({5, 0.1f, -30});
    StartRaceAndDrive();
    for (const auto& [code, wait] : {std::pair(Banana, 0.f), {Missile, 10.f}, {Shield, 20.f}})
    {
        computer.m_Slots.AddRacingItem(code);
        // Each round begins with empty slots and ends when the item is gone, so the result is the
        // wait of that item alone.
        EXPECT_NEAR(DriveUntil([&] { return !computer.m_Slots.GetCurrentRaceItem(); }), wait, 0.1f)
            << code;
    }
}

TEST_F(ItemSlotsTest, AComputerFiresItsSecondMissileWhileTheFirstIsAiming)
{
    YxVehicleBase& computer = AddRival({5, 0.1f, -30});
    StartRaceAndDrive();
    computer.m_Slots.AddRacingItem(Banana);
    computer.m_Slots.AddRacingItem(Missile);
    // Banana fires without a wait during these 3 s, which frees slot 0 for the second missile. The
    // older one stays in slot 1.
    Drive(3);
    computer.m_Slots.AddRacingItem(Missile);
    computer.m_Aim.SetTargetingItem(computer.m_Slots.GetRaceItemNum(0));
    Drive(6.5f);
    // Puts the player straight ahead of the computer, wherever the two have driven. The missile in
    // slot 1 is 9.5 s old by now, so its wait of 10 s ends 0.5 s later, even though slot 0 is the
    // one aiming.
    m_Kart.Object().SetPosition(computer.Object().PointToWorld({0, 0, 80}));
    EXPECT_NEAR(DriveUntil([&] { return !computer.m_Slots.GetRaceItemNum(1); }), 0.5f, 0.1f);
    EXPECT_EQ(m_Pool.m_AimedCars.back(), &m_Kart);
}

TEST_F(ItemSlotsTest, OnlyTheComputerGuardsByItselfAndOnlyAgainstAttacks)
{
    YxVehicleRemoteController& computer = AddRival({5, 0.1f, -30});
    StartRaceAndDrive();
    for (YxVehicleBase* car : {&m_Kart, &computer})
    {
        car->m_Slots.AddRacingItem(Missile);
        car->m_Slots.AddRacingItem(Shield);
        // Nitro attacks nobody, so neither car reacts. The Missile announced next makes the
        // computer use its Shield, while the player has to press the key.
        car->m_Slots.Notice_ItemUsing(SkillRow(Nitro));
        EXPECT_EQ(HeldItems(*car), (Codes{Missile, Shield}));
        car->m_Slots.Notice_ItemUsing(SkillRow(Missile));
    }
    EXPECT_EQ(HeldItems(m_Kart), (Codes{Missile, Shield}));
    EXPECT_EQ(HeldItems(computer), (Codes{Missile, 0}));
}

TEST_F(ItemSlotsTest, ComputerBeginsWithItsSkillFiveToTenSecondsAfterTheStart)
{
    YxVehicleRemoteController& computer = AddRival({5, 0.1f, -30});
    ToyDriver& driver = computer.Object().Add<ToyDriver>();
    computer.m_CharSkill = driver;
    StartRaceAndDrive();
    computer.m_ComputerItemUse.OnCharSkill_AI();
    // 7.5 ± 2.6 accepts 4.9 to 10.1 s, which is five to ten seconds with 0.1 s to spare at both
    // ends. The time counts from OnCharSkill_AI().
    EXPECT_NEAR(DriveUntil([&] { return driver.m_UseCount > 0; }), 7.5f, 2.6f);
}

TEST_F(ItemSlotsTest, FirstItemPushesTheSecondOut)
{
    StartRaceAndDrive();
    m_Kart.m_Slots.AddRacingItem(Banana);
    m_Kart.m_Slots.AddRacingItem(Shield);
    // Shield is discarded to make room, and Banana moves from the first slot to the second.
    m_Kart.m_Slots.RacingItemOverlapProcess();
    EXPECT_EQ(HeldItems(m_Kart), (Codes{0, Banana}));
    EXPECT_EQ(m_ShownCodes, (Codes{0, Banana}));
    EXPECT_EQ(m_Pool.m_DiscardedItems, Codes{Shield});
    EXPECT_EQ(m_Master.CountOf(Type::ITEM_DETERMINED), 1);

    // With both slots empty there is nothing to push, so the number of events must stay at 1.
    m_Kart.m_Slots.ClearRacingItem();
    m_Kart.m_Slots.RacingItemOverlapProcess();
    EXPECT_EQ(HeldItems(m_Kart), (Codes{0, 0}));
    EXPECT_EQ(m_Master.CountOf(Type::ITEM_DETERMINED), 1);
}

TEST_F(ItemSlotsTest, GuardNitroFiresWithItsProbabilityAndUsesNoSlot)
{
    StartRaceAndDrive();
    // Nothing may fire while the possibility is unset; a value of 100 then makes it certain. The
    // item that fires is a Shield.
    m_Kart.m_Slots.UseGuardNitro();
    EXPECT_EQ(m_Pool.m_FiredItems, Codes());
    m_Kart.m_SkillVariables.m_fGuardNitroPossibility = 100;
    m_Kart.m_Slots.UseGuardNitro();
    EXPECT_EQ(m_Pool.m_FiredItems, Codes{Shield});
    EXPECT_EQ(HeldItems(m_Kart), (Codes{0, 0}));
    EXPECT_FALSE(m_Kart.m_SkillVariables.m_bGuardNitroCondition);
}
