/*
 * Checks the buttons for items and skills: which of them a mode shows, when a press uses one up,
 * and how icons, locks, cooling times and passive skills appear. Items are put into the car's
 * slots or straight into the pad's skill panel, keys are pressed through the fixture, and the
 * results are read from the slots and the sprites. Several waits are tuned to delays in the game,
 * so changing such a delay can break a test here.
 */
#include "game/data/YxCSVDataPool.h"
#include "game/hud/pad/YxIngameUISkill.h"
#include "game/items/skills/YxCharSkills.h"
#include "tests/game/hud/pad/PadFixture.h"

using namespace engine;
using namespace game;

namespace
{
// These are codes of rows in the IfSkill table, which Row looks up.
constexpr int Shield = 5;
constexpr int Nitro = 6;

const TagSkill* Row(int code)
{
    return YxCSVDataPool::Init().IfSkill.GetSkillTag(code);
}
}    // namespace

TEST_F(PadTest, EachModeHasItsButtons)
{
    for (const eGameMode mode : {eGameMode::SPEED, eGameMode::TIMEATTACK, eGameMode::ITEMTEAM})
    {
        Race(mode);
        const bool hasItems = mode == eGameMode::ITEMTEAM;
        for (const char* part : {"Item1", "Item2", "Skill1"})
            EXPECT_EQ(IsShown(part), hasItems) << part;
        for (const char* part : {"Nitro", "Gauge"})
            EXPECT_EQ(IsShown(part), !hasItems) << part;
        EXPECT_TRUE(IsShown("Moment"));
    }
}

TEST_F(PadTest, ItemsFireOnceSettled_TheFirstOnThePressAndTheSecondOnTheRelease)
{
    Race(eGameMode::ITEMTEAM);
    // Items fill the slots in the order in which they are added, so Shield goes to slot 0 (Item1,
    // key Z) and Nitro to slot 1 (Item2, key X).
    Car().m_Slots.AddRacingItem(Shield);
    Car().m_Slots.AddRacingItem(Nitro);
    EXPECT_EQ(SpriteAt("Item2/Icon").SpriteName(), Row(Nitro)->Icon);
    EXPECT_EQ(SpriteAt("Item2/Face").SpriteName(), "Slot_RacingItemOn");
    // This tap comes before the new item has settled and must not use it up, or the check after
    // the next press would find the slot empty.
    TapKey(Key::X);
    Frames(30);
    SetKey(Key::X, true);
    EXPECT_TRUE(Car().m_Slots.GetRaceItemNum(1));
    SetKey(Key::X, false);
    EXPECT_FALSE(Car().m_Slots.GetRaceItemNum(1));
    EXPECT_EQ(SpriteAt("Item2/Face").SpriteName(), "Slot_RacingItem");
    EXPECT_EQ(SpriteAt("Item2/Icon").SpriteName(), "");

    Frames(40);
    SetKey(Key::Z, true);
    EXPECT_FALSE(Car().m_Slots.GetRaceItemNum(0));
}

TEST_F(PadTest, ASealLocksBothItemsWhileItHolds)
{
    Race(eGameMode::ITEMTEAM);
    Car().m_Slots.AddRacingItem(Shield);
    for (const bool isSealed : {true, false})
    {
        // The seal lasts as long as this object, so it ends with the first pass. The type is
        // qualified because a plain Hold would mean the fixture's function here.
        const engine::Hold seal =
            isSealed ? Car().m_Effects.m_OnItemEffectSeal.Take() : engine::Hold();
        Frames(2);
        EXPECT_EQ(IsShown("Item1/Lock"), isSealed);
        EXPECT_EQ(IsShown("Item2/Lock"), isSealed);
    }
}

TEST_F(PadTest, ItemIconsAppearAfterThePickupEffect_AndOnlyTheLatestIsShown)
{
    Race(eGameMode::ITEMTEAM);
    YxIngameUISkill& slots = *Pad().m_UISkill;
    slots.SetArrSkill(0, Row(Shield));
    Frames(10);
    slots.SetArrSkill(0, Row(Nitro));
    // 36 frames after the first call and 26 after the second, the first icon is shown. Eight
    // frames later the second has replaced it, so an icon takes more than 26 and at most 34 frames
    // to appear.
    Frames(26);
    EXPECT_EQ(SpriteAt("Item1/Icon").SpriteName(), Row(Shield)->Icon);
    Frames(8);
    EXPECT_EQ(SpriteAt("Item1/Icon").SpriteName(), Row(Nitro)->Icon);

    // The three calls come without a frame between them, and the null in the middle empties the
    // slot. The effects of the earlier calls must not overwrite the last icon.
    for (const TagSkill* item : {Row(Nitro), static_cast<const TagSkill*>(nullptr), Row(Shield)})
        slots.SetArrSkill(0, item);
    Frames(60);
    EXPECT_EQ(SpriteAt("Item1/Icon").SpriteName(), Row(Shield)->Icon);
}

TEST_F(PadTest, ASkillCoolsInRealTime)
{
    Race(eGameMode::ITEMTEAM);
    // Tells whether a tap used the skill, by the block on further presses that follows a use. The
    // 36 frames let an earlier block run out first.
    const auto fires = [&]
    {
        Frames(36);
        TapKey(Key::A);
        return !Car().m_Slots.IsItemPressAllowed();
    };
    EXPECT_TRUE(fires());
    EXPECT_FALSE(fires());

    YxCharSkills& skills = *YxCharSkills::Of(&Car());
    skills.SetCharSkillDuring(0, 2);
    Frames(1);
    EXPECT_EQ(TextOf("Skill1/Seconds"), "2");
    // With the game's time stopped, the cooling must go on. After about 1.92 of its 2 seconds the
    // label says 0 but the skill isn't ready yet; at about 2.12 seconds it is.
    m_World.Time().SetTimeScale(0);
    m_World.RunSeconds(1.9);
    EXPECT_EQ(TextOf("Skill1/Seconds"), "0");
    EXPECT_FALSE(skills.OnSkillDuring(0));
    m_World.RunSeconds(0.2);
    EXPECT_TRUE(skills.OnSkillDuring(0));
    EXPECT_FALSE(SpriteAt("Skill1/Cooling").IsEnabled());
}

TEST_F(PadTest, PassiveSkillsAreShownForAWhileInEveryRace)
{
    for (const eGameMode mode : {eGameMode::ITEMTEAM, eGameMode::SPEED})
    {
        Race(mode);
        // The second time shows that the captions can come back after they have gone.
        for (int time = 0; time < 2; ++time)
        {
            YxGameGlobals::Hud().SetPassiveSkill(Car(), "Icon_Item_Shield");
            YxGameGlobals::Hud().SetPassiveSkill_Start(Car(), *Row(Shield));
            m_World.RunSeconds(1);
            EXPECT_TRUE(IsShown("Passive") && IsShown("PassiveAtStart"));
            EXPECT_EQ(TextOf("PassiveName"), "Shield");
            m_World.RunSeconds(1.2);
            EXPECT_FALSE(IsShown("Passive") || IsShown("PassiveAtStart"));
        }
    }
}

TEST_F(PadTest, ResetPutsTheCarBack)
{
    Race();
    TapKey(Key::R);
    Frames(10);
    // Race leaves the car fast enough to drift, so a low speed shows that the reset took place.
    EXPECT_LT(Car().m_Drive->m_CurrentSpeedPerHour, 20);
}
