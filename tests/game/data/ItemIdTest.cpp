/*
 * Checks what HbItemUtil derives from an item id: first from the digits alone, then against the
 * tables in the content folder, and finally for skill lists from a small pool built in memory. The
 * middle test fills the shared HbItemDB and data pool and leaves the content folder switched,
 * while the last one passes its own pool and touches neither.
 */
#include "engine/content/Content.h"
#include "game/data/HbItemDB.h"
#include "game/data/HbItemUtil.h"
#include "game/data/YxCSVDataPool.h"

#include <gtest/gtest.h>

using namespace game;

TEST(ItemIds, DigitsEncodeTheItemType)
{
    // In these cases the first of eight digits decides: 23'456'789 / 10'000'000 = 2 is a vehicle.
    // 4 and 8 stand for no type, 9'999'999 is one digit short, and negative ids have no type.
    const std::pair<int32_t, ItemType> cases[] = {
        {12'345'678, ItemType::COSTUME}, {23'456'789, ItemType::VEHICLE},
        {38'000'000, ItemType::COUPON},  {61'000'000, ItemType::GOODS},
        {45'000'000, ItemType::NONE},    {81'000'000, ItemType::NONE},
        {9'999'999, ItemType::NONE},     {-20'000'000, ItemType::NONE},
        {71'234'567, ItemType::PRODUCT}};
    for (const auto& [item, type] : cases)
        EXPECT_EQ(HbItemUtil::GetItemType(item), type) << item;
    EXPECT_EQ(HbItemUtil::GetProductType(71'234'567), ProductType::INGREDIENT);
    EXPECT_TRUE(HbItemUtil::IsRecipe(70'000'001) && HbItemUtil::IsElement(71'000'001) &&
                HbItemUtil::IsPuzzle(72'000'001) && HbItemUtil::IsEvolutionKits(73'000'001));
    // The second digit is 0, as in a recipe, but only ids that begin with 7 are products.
    EXPECT_FALSE(HbItemUtil::IsRecipe(60'000'001));
    EXPECT_EQ(HbItemUtil::GetDailyTrackItemResourcePath(12'345'678), "Icon/Costume/");
    EXPECT_EQ(HbItemUtil::GetItemSpriteClassName(ItemClass::SS, true), "Class_SS_Bg");
    // The sprite name falls back to class B for 12, whereas the rating image below just takes the
    // number, padded to two digits.
    EXPECT_EQ(HbItemUtil::GetItemSpriteClassName(ItemClass{12}, false), "Class_B");
    EXPECT_EQ(HbItemUtil::GetItemClassImgName(3, false, true), "rating_m_03");
    EXPECT_EQ(HbItemUtil::GetItemClassImgName(12, false, false), "rating_12");
}

// Races rely on these properties of the shipped karts and drivers.
TEST(ItemIds, ShippedPartsAndDriversHaveValidTypesAndSkills)
{
    engine::Content::SetFolder("content");
    HbItemDB::Instance().Load();
    YxCSVDataPool::Init().LoadAllData();

    const int32_t body = HbItemDB::Instance().GetItemDB(1, KEY_ITEMDB::i_AIBody).Int();
    const int32_t paint = HbItemDB::Instance().GetItemDB(1, KEY_ITEMDB::i_AIPaint).Int();
    const int32_t driver = HbItemDB::Instance().GetItemDB(1, KEY_ITEMDB::i_AICostume).Int();
    EXPECT_TRUE(HbItemUtil::IsCarParts(20'000'000));
    EXPECT_FALSE(HbItemUtil::IsBikeParts(body));
    EXPECT_EQ(HbItemUtil::GetItemType(paint), ItemType::PAINT);
    EXPECT_TRUE(HbItemUtil::IsAvatar(10'199'000));
    EXPECT_EQ(HbItemUtil::GetAvatarSkillList(driver, 1).size(), 1u);
    EXPECT_TRUE(HbItemUtil::GetAvatarSkillList(driver, 0).empty());
    // Level 0 and an unknown driver both give an empty list, not an error.
    EXPECT_TRUE(HbItemUtil::GetAvatarSkillList(999, 1).empty());
    EXPECT_FALSE(HbItemUtil::IsAllInOneParts(body));
}

TEST(ItemIds, ASkillsSlotIndexIsAddedToItsLevelAndItsCode)
{
    // Fills a table. Each string is the beginning of a row; the remaining cells are left empty.
    const auto fill = [](YxCSVTable& table, std::initializer_list<std::string> rows)
    {
        // Pads header and rows to the same number of cells, since a ragged row would reject the
        // table. In a table of 20 columns, a row with 11 tabs gets 20 - 1 - 11 = 8 more.
        std::string text = std::string(table.Columns().size() - 1, '\t') + '\n';
        for (const std::string& row : rows)
            text += row +
                    std::string(table.Columns().size() - 1 - std::ranges::count(row, '\t'), '\t') +
                    '\n';
        ASSERT_TRUE(table.RegisterData(table.Name(), text));
    };
    YxCSVDataPool tables;
    // Both 200 and 201 exist, so a lookup that forgot to add the slot index would find 200 and
    // fail the test.
    fill(tables.IfSkill, {"100", "200", "201"});
    // Slot 0 has level 1 and code 100, slot 1 has level 5 and code 200. With the index added, slot
    // 1 opens at level 5 + 1 = 6 and gives skill 200 + 1 = 201.
    fill(tables.IfCharacter, {"7\t\t\t\t\t\t\t1\t100\t0\t5\t200"});
    const auto codesAt = [&](int level)
    {
        std::vector<int32_t> codes;
        for (const LwPropertyInfo& skill : HbItemUtil::GetAvatarSkillList(7, level, tables))
        {
            codes.push_back(skill.PropertyID);
            EXPECT_EQ(skill.MasteryLevel, level);
        }
        return codes;
    };
    EXPECT_EQ(codesAt(6), std::vector{100}) << "the default is one skill";
    // Raises the limit from one slot to nine; the slots left empty add no skills.
    fill(tables.IfConstValueInfo, {"Skill_Count_Max\t9"});
    EXPECT_EQ(codesAt(5), std::vector{100});
    EXPECT_EQ(codesAt(6), (std::vector{100, 201}));
}
