/*
 * Loads single garage panels without the garage around them, fills them from the data tables and
 * compares what they show with the table rows. Most tests load a layout, call its setter with an
 * item or driver index and read the widgets directly or through PlaySteps. The sort bar needs
 * more: a grid, its cells and an owner are built by hand, and the owner records each filter call
 * it receives. The last test compares table texts with the effects they describe, so a changed
 * table row can fail it without a change in code.
 */
#include "engine/widget/Panel.h"
#include "game/data/YxCSVDataPool.h"
#include "game/garage/ItemIcons.h"
#include "game/garage/filters/YxUIScrollViewAssist.h"
#include "game/player/YxDataManager.h"
#include "game/ui/lists/YxUIGridAssist.h"
#include "tests/game/garage/GarageScreens.h"

using namespace game;

using Panels = GarageScreens;

TEST_F(Panels, StatsAreSummedForASetAndScaledForASinglePart)
{
    auto& panel = Load<YxCarStatUIInfo>("CarsStatUIInfo");
    const YxCSVDataPool& tables = YxCSVDataPool::Init();
    const tagCarPartsInfo& body = *tables.IfCarParts.GetValue(eVehicleParts::BODY, 3);
    // A slider holds a fraction of the table's maximum, so multiplying turns it back into the
    // stat. For example, 0.4 with a maximum of 200 stands for 80.
    const auto shown = [&](const char* bar, const char* maximum)
    {
        return Part<YxUISliderInfo>(panel, bar).slider->Value() *
               tables.IfConstFloatInfo.GetValue(maximum);
    };

    panel.SetCarPartsStatInfo(eSHARE_INDEX::CAR_SET, 3);
    // The bars are read a second after the call, so that the settled values are compared.
    Wait(1);
    EXPECT_NEAR(shown("Speed", "MaxCarStat_Speed"), body.i_max_speed, 0.1);
    EXPECT_NEAR(shown("Accel", "MaxCarStat_Acc"), body.i_max_accel, 0.1);
    EXPECT_NEAR(shown("Power", "MaxCarStat_Power"), body.i_max_power, 0.1);
    EXPECT_NEAR(shown("Drift", "MaxCarStat_Drift"), int(body.i_drift_stats), 0.1);
    EXPECT_EQ(Part<engine::Sprite>(panel, "CarType").SpriteName(), "Icon_CarType_Accel");

    panel.SetCarPartsStatInfo(eSHARE_INDEX::CAR, 3);
    Wait(1);
    EXPECT_NEAR(shown("Accel", "MaxCarStat_Acc"), body.i_max_accel, 0.1);
    // For a single part the Power bar is full, at exactly 1, and the type icon changes from Accel
    // to All. Acceleration still matches the body's own value.
    EXPECT_EQ(Part<YxUISliderInfo>(panel, "Power").slider->Value(), 1);
    EXPECT_EQ(Part<engine::Sprite>(panel, "CarType").SpriteName(), "Icon_CarType_All");

    // Hides the name and the bars but not the whole layout: Wide has to stay visible.
    panel.SetActiveInfo(false);
    EXPECT_TRUE(PlaySteps(R"({ "gone": "CarName" }, { "gone": "Bars" }, { "shown": "Wide" })"));
}

TEST_F(Panels, UnknownItemsAreLoggedOnceAndChangeNothing)
{
    auto& stats = Load<YxCarStatUIInfo>("Garage/CarStatCard");
    auto& skills = Load<YxCharacterSkillUIInfoManager>("CharacterSkill_Purchase");
    // Valid items come first, so that the last step can tell an untouched panel from an empty one.
    stats.SetCarPartsStatInfo(eSHARE_INDEX::CAR_SET, 1);
    skills.SetSkillInfo(1, true);
    for (const eSHARE_INDEX category :
         {eSHARE_INDEX::CAR_SET, eSHARE_INDEX::TIRE, eSHARE_INDEX::CHIP})
    {
        // A fresh capture for each category keeps the previous category's message out of the
        // comparison.
        const engine::LogCapture log;
        stats.SetCarPartsStatInfo(category, 9999);
        EXPECT_TRUE(log.Text().ends_with("Data is null. \n + ID : 9999\n")) << log.Text();
        // The first and the last occurrence coincide, so the index was logged exactly once. The
        // check above already proved that it occurs.
        EXPECT_EQ(log.Text().find("9999"), log.Text().rfind("9999"));
    }
    const engine::LogCapture log;
    skills.SetSkillInfo(9999, true);
    EXPECT_TRUE(log.Has("YxCharacterItemData Data is null"));
    EXPECT_TRUE(PlaySteps(
        R"({ "shown": "CarName", "text": "Classic" }, { "shown": "DriverName", "text": "Fox" })"));
}

TEST_F(Panels, EachSkillHasARowWithATooltipWhileHeldAndHelpOnATap)
{
    YxNetwork::S_CHARACTER row;
    row.index = 90;
    row.is_use = 1;
    // Two skill indices joined by a colon: 31 is in the tables and 9999 is not. The second
    // therefore gets a row without an icon, and a third row must not appear.
    row.csk_index = "31:9999";
    YxDataManager::Get().SetCharacterItemData({row});
    auto& panel = Load<YxCharacterSkillUIInfoManager>("Garage/SkillCard");
    // Driver 1 has three skills, so showing it first checks that its third row disappears for
    // driver 90. Hiding and showing the panel afterwards must not bring that row back.
    panel.SetSkillInfo(1, false);
    panel.SetSkillInfo(90, true);
    panel.SetActiveInfo(false);
    panel.SetActiveInfo(true);

    // The x in the delimiter is needed because "(PASSIVE)" contains a bracket followed by a quote,
    // which would end a plain raw string. Releasing the held finger hides the tooltip and also
    // counts as the tap that opens the help popup.
    EXPECT_TRUE(
        PlaySteps(R"x({ "shown": "Skill2" }, { "gone": "Skill2/SkillIcon" }, { "gone": "Skill3" },
        { "hold": "Skill1" }, { "shown": "ToolTip", "text": "(PASSIVE)" }, { "release": 0 }, { "gone": "ToolTip" },
        { "shown": "CharacterSkillAssistPopupUI/SkillName", "text": "Fleet Foot" }, { "tap": "Close" }, { "gone": "Close" },
        { "tap": "Skill2" }, { "shown": "CharacterSkillAssistPopupUI" })x"));
    // The popup of the unknown skill opens too, and the back key must be able to close it.
    EXPECT_TRUE(Screens().HandleBackButton());
    EXPECT_TRUE(PlaySteps(R"({ "gone": "CharacterSkillAssistPopupUI" })"));
}

TEST_F(Panels, ReleasingOneSkillKeepsTheTooltipOfTheOther)
{
    Load<YxCharacterSkillUIInfoManager>("Garage/SkillCard").SetSkillInfo(1, false);
    // The first hold uses finger 0. After its release the tooltip must still show the skill under
    // finger 1, and the short wait gives a wrongly hidden tooltip time to disappear.
    EXPECT_TRUE(
        PlaySteps(R"x({ "hold": "Skill1" }, { "hold": "Skill2", "finger": 1 }, { "release": 0 },
        { "wait": 0.1 }, { "shown": "ToolTip", "text": "Fleet Foot" }, { "release": 1 }, { "gone": "ToolTip" })x"));
}

TEST_F(Panels, TableTextsFollowTheLanguageAndUnknownNamesStayUnchanged)
{
    auto& skills = Load<YxCharacterSkillUIInfoManager>("Garage/SkillCard");
    skills.SetSkillInfo(1, false);
    // The popup is opened in Korean and stays open during the change to Chinese, so its text has
    // to be replaced in place.
    EXPECT_TRUE(PlaySteps(R"({ "language": "KR" }, { "shown": "DriverName", "text": "여우" },
        { "tap": "Skill3" }, { "shown": "CharacterSkillAssistPopupUI", "text": "추격자" },
        { "language": "CN" }, { "shown": "CharacterSkillAssistPopupUI", "text": "道具赛：排名越靠后，加速越快。" })"));
    // This name isn't a table text, so it must survive the language change, including the brackets
    // that look like markup.
    skills.SetCharacterName("[b]Yak");
    EXPECT_TRUE(PlaySteps(R"({ "language": "EN" }, { "shown": "DriverName", "text": "[b]Yak" })"));
}

// --- the bar above a grid ---

class TypedCell : public YxUIGridItemInfo<YxNetwork::S_CHARACTER>
{
    COMPONENT(TypedCell, YxUIGridItemInfo)
};
DESCRIBE(TypedCell)

class OwnerOfCells : public GridOwner
{
    COMPONENT(OwnerOfCells, GridOwner)

public:
    std::string m_KeptCellNames;    // the names of the cells that pass each filter

    // Passes on the children of this object. That works because the test puts this owner on the
    // same object as the grid, whose children are the cells.
    void RemoveGridItemList(engine::SceneObject& button) override
    {
        const std::vector<engine::SceneObject*> cells = Object().Children();
        button.Get<YxUIScrollViewSort>()->RemoveItemInfo({cells.begin(), cells.end()});
    }
    void RefreshGridItemInfo(YxUIScrollViewSort::ScrollViewSortType,
                             const YxUIScrollViewSort::CellFilterFlags& filterFlags) override
    {
        // Adds the names of the kept cells and then one bar per call, so the string shows both the
        // result and the number of calls. Keeping b and d adds "bd|".
        for (const auto& [cell, isOut] : filterFlags)
            m_KeptCellNames += isOut ? "" : cell->Name();
        m_KeptCellNames += '|';
    }
};
DESCRIBE(OwnerOfCells)

TEST_F(Panels, TheSortBarFiltersOncePerChangeAndSortsEmptyCellsLast)
{
    engine::Grid& grid = engine::SceneObject::Create("Cells").Add<engine::Grid>();
    auto& owner = grid.Object().Add<OwnerOfCells>();
    // The cell named _ has type 0 and is never given a record, so it stands for an empty cell.
    for (const auto& [name, type] : {std::pair{"_", 0}, {"a", 4}, {"b", 2}, {"c", 1}, {"d", 2}})
    {
        YxNetwork::S_CHARACTER row;
        row.type = type;
        auto& cell = engine::SceneObject::Create(name, &grid.Object()).Add<TypedCell>();
        if (type != 0)
            cell.InitItemInfo(row);
    }
    auto& slidingFilter = Load<SlidingFilter>("Garage/FilterPill");
    slidingFilter.Object().SetLocalPosition({400, 0, 0});
    // Draws the filter's window above the rest of the filter, as real screens do.
    Part<engine::Panel>(slidingFilter, "FilterWindow").SetDepth(1000);
    auto& bar = *InstantiateLayout("Garage/SortBar", *slidingFilter.Object().FindBelow("Sliding"))
                     ->Get<YxUIScrollViewAssist>();
    // Each button gets its grid before the bar is initialised and used.
    for (YxUIScrollViewSort* const button : bar.Object().GetAllInSubtree<YxUIScrollViewSort>())
        button->iteminfoGrid = grid;
    bar.InitAssistInfo();
    bar.SetAssistInfo(owner, YxUIScrollViewSort::Types::UICharacaterType,
                      YxUIScrollViewSort::Records::S_CHARACTER);

    // The second tap comes while the panel is still sliding open.
    ASSERT_TRUE(PlaySteps(R"({ "gone": "Filter2" }, { "tap": "Pill" }, { "tap": "FilterArrow" })"));
    EXPECT_EQ(slidingFilter.SlidingState(), eSlidingState::Open);
    ASSERT_TRUE(PlaySteps(R"({ "tap": "Filter2" }, { "tap": "FilterArrow" },
                      { "shown": "CurrentFilter", "text": "Support" }, { "gone": "Filter2" })"));
    bar.ResetScrollViewAssist();
    // Three calls: the unfiltered list, type 2 with b and d, and the reset. The two taps on the
    // arrow add none, and the empty cell is never among the kept ones.
    EXPECT_EQ(owner.m_KeptCellNames, "abcd|bd|abcd|");
    EXPECT_EQ(Part<engine::Label>(slidingFilter, "CurrentFilter").Text(), "All");

    auto& sorter = Part<YxUIScrollViewSort>(bar, "Filter1");
    sorter.sortType = YxUIScrollViewSort::ScrollViewSortType::Compare;
    sorter.PressBtn_SortType();
    std::string order;
    for (const engine::SceneObject* const cell : grid.Cells())
        order += cell->Name();
    // Sorted by type: c is 1, b and d are 2, a is 4. The equal cells b and d keep their order, and
    // the empty cell goes last although its type would be the lowest.
    EXPECT_EQ(order, "cbda_");
}

TEST_F(Panels, EveryChipHasItsOwnIconAndListsTheAmountOfEachEffect)
{
    const YxCSVDataPool& tables = YxCSVDataPool::Init();
    engine::Sprite& sprite = engine::SceneObject::Create("Icon").Add<engine::Sprite>();
    std::set<std::string> icons;
    for (const tagEquipMent& chip : tables.IfEquipMent.data())
    {
        ShowChipIcon(&sprite, chip.i_Code);
        // insert reports false for an icon name that is already in the set, so two chips that
        // share an icon fail here.
        EXPECT_TRUE(sprite.Object().IsActive() && icons.insert(chip.s_Icon).second) << chip.s_Name;

        std::string lines;
        // The three arrays run in parallel, and effect 0 marks an unused entry. "Top speed" with
        // amount 2 gives "Top speed +2%:" for kind 2 and "Top speed +2:" for other kinds.
        const auto addEffects = [&](const auto& effects, const auto& kinds, const auto& amounts)
        {
            for (size_t i = 0; i < effects.size(); ++i)
                if (effects[i] != 0)
                    lines += engine::Format(
                        "{0} +{1}{2}:", tables.IfEquipEffectList.GetValue(effects[i])->s_EffectName,
                        amounts[i], kinds[i] == 2 ? "%" : "");
        };
        addEffects(chip.iVal_Main_Effect, chip.iVal_Main_EquipVarType, chip.fVal_Main_EffectVal);
        addEffects(chip.iVal_Sub_Effect, chip.iVal_Sub_EquipVarType, chip.fVal_Sub_EffectVal);
        if (chip.e_EquipType == tagEquipMent::eEquipType::NITRO_EQUIP_EFFECT)
            lines += "In speed races only:";
        // The comment separates its lines with colons but has none at the end, so one is added to
        // match. Main effects must come before sub effects, and the note for speed races last.
        EXPECT_EQ(chip.s_Comment + ':', lines);
    }
}
