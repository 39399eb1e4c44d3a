/*
 * Follows table text from the raw string to typed records and on to the complete data pool.
 * HbCSVParser splits the text into rows of equal width, the table classes convert the cells and
 * group or index the records, and YxCSVDataPool loads the files of the content folder. The tests
 * pin down how far damage spreads: a bad cell usually costs its row, a ragged row costs its table,
 * and a lost table leaves the others usable. HbTextParser is a separate tokenizer, tested on its
 * own.
 */
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/storage/Files.h"
#include "engine/storage/StoredValues.h"
#include "game/data/YxCSVDataPool.h"
#include "game/data/reading/HbTextParser.h"
#include "game/data/tables/YxCSVScenarioDialogBox.h"

#include <gtest/gtest.h>

using namespace game;

namespace
{
std::string CellsOf(const HbCSVParser& table)
{
    std::string text;
    // Row 0 is the header, so the data starts at 1.
    for (int row = 1; row < table.RowCount(); ++row)
        for (const std::string_view cell : table.Row(row))
            text += std::string(cell) + ' ';
    return text;
}
}    // namespace

TEST(HbCSVParser, ReadsWhatStandsBetweenTabs)
{
    const std::string header = "a\tb\tc\n";
    // Empty cells read as "0", a last line without a line end still counts, and a header alone is
    // a table without rows. The text ends at a NUL character: the two cells behind it would
    // otherwise make a ragged row and reject the table.
    const std::pair<std::string, std::string> cases[] = {
        {header + "1\t2\t3\n4\t5\t6\n", "1 2 3 4 5 6 "},
        {header + "1\t2\t3\n4\t5\t6", "1 2 3 4 5 6 "},
        {"a\tb\tc\r\n1\t2\t3\r\n", "1 2 3 "},
        {header + "\t2\t\n4\t\t6\n", "0 2 0 4 0 6 "},
        {header + "4\t5\t", "4 5 0 "},
        {"\tb\tc\n1\t2\t3\n", "1 2 3 "},
        {header + "1\t2\t3\n" + '\0' + "4\t5\n", "1 2 3 "},
        {header, ""},
    };
    engine::LogCapture log;
    for (const auto& [text, cells] : cases)
    {
        const HbCSVParser table("table", text);
        EXPECT_TRUE(table.IsTable()) << text;
        EXPECT_EQ(CellsOf(table), cells) << text;
    }
    // With another separator a tab is ordinary content, so "1\t2" stays one cell.
    EXPECT_EQ(CellsOf(HbCSVParser("other", "a;b\n1\t2;3\n", ';')), "1\t2 3 ");
    EXPECT_EQ(log.Lines(), 0);
}

TEST(HbCSVParser, LineWithoutTabIsNoRowAndRaggedRowRejectsTheTable)
{
    engine::LogCapture log;
    const HbCSVParser tableWithNotes("notes", "a\tb\n\n1\t2\nnote\n3\t4\n\n");
    EXPECT_TRUE(tableWithNotes.IsTable());
    EXPECT_EQ(CellsOf(tableWithNotes), "1 2 3 4 ");
    // Rows are numbered without the skipped lines, but LineOf gives the line in the text: header,
    // blank, row 1, note, row 2 makes 5.
    EXPECT_EQ(tableWithNotes.LineOf(2), 5);
    // One message for each line without a tab: 2, 4 and 6.
    EXPECT_EQ(log.Lines(), 3);

    // In the first text the line "1" is merely skipped; the row with three cells is what rejects
    // it. The last one is a header without a line end, which isn't a table.
    for (const char* const ragged :
         {"a\tb\n1\n1\t2\t\n", "a\tb\tc\n1\t2\n", "a\tb\n1\t2\t3", "a\tb"})
        EXPECT_FALSE(HbCSVParser("ragged", ragged).IsTable()) << ragged;
    EXPECT_TRUE(log.Has("파일명 : ragged"));
}

TEST(HbTextParser, SymbolsAreTokensAndIgnoredCharactersSeparateThem)
{
    HbTextParser parser;
    const auto tokensFrom = [&](size_t cursor)
    {
        std::string tokens;
        for (auto token = parser.getTok(cursor); token; token = parser.getTok())
            tokens += *token + '|';
        return tokens;
    };
    parser.readTextString(std::string("속도 = max((1, \"b\")x\r\n") + '\0' + "behind");
    EXPECT_EQ(tokensFrom(0), "속도|max|(|(|1|b|)|x|");
    // Cursor 0 means "go on from here", not "start again", and the text is already used up.
    EXPECT_EQ(tokensFrom(0), "");
    // The cursor counts characters, not bytes. Character 6 is the "a" of "max", whereas byte 6
    // would be the space behind the two Korean letters.
    EXPECT_EQ(tokensFrom(6), "ax|(|(|1|b|)|x|");

    // A character that is both a symbol and ignored counts as a symbol.
    parser.setDelimiter("=", HbTextParser::DelimiterType_Symbol);
    // Changes nothing: "max" stays part of a token. The symbols set above replaced the old ones,
    // so brackets are now ordinary characters, as in "max((1".
    parser.setDelimiter("max", HbTextParser::DelimiterType_Size);
    EXPECT_EQ(tokensFrom(1), "도|=|max((1|b|)x|");
}

TEST(Tables, DialogBoxesComeInGroups_WithoutTheBadRows)
{
    const engine::LogCapture log;
    YxCSVScenarioDialogBox boxes;
    // Row 3 fails because a position needs two numbers, row 4 because of its type 256. The third
    // number in row 1 is ignored.
    ASSERT_TRUE(boxes.RegisterData("dialogs", "TID\tGroupID\tGroupStep\tType\tTextKey\tPosition\n"
                                              "1\t7\t2\t4\tText_A\t1.5;-2;9\n"
                                              "2\t8\t1\t1\tText_B\t0;0\n"
                                              "3\t7\t3\t1\tText_C\t5\n"
                                              "4\t7\t3\t256\tText_D\t0;0\n"
                                              "5\t7\t1\t1\tText_E\t0;0\n"));
    EXPECT_EQ(log.Lines(), 2);
    EXPECT_TRUE(log.Has("dialogs, line 4, column 6 (Position)"));
    EXPECT_TRUE(log.Has("dialogs, line 5, column 4 (Type)"));
    // The argument is the TID of a box, not a group: box 5 leads to group 7. The boxes come in
    // table order, not by GroupStep, which is 2 for the first and 1 for the second.
    EXPECT_EQ(boxes.GetGroup(5), (std::vector{boxes.GetData(1), boxes.GetData(5)}));
    EXPECT_EQ(boxes.GetData(1)->Position, glm::vec2(1.5f, -2));
    EXPECT_EQ(boxes.GetData(1)->Type, eDialogType::BoosterZoneType);
    // Box 3 was rejected, so it leads to no group even though group 7 exists.
    EXPECT_TRUE(boxes.GetGroup(3).empty());
}

TEST(Tables, TutorialStepsComeInGroups)
{
    YxCSVTutorilaInfo steps;
    // Also serves as the header: the titles aren't compared here, only the number of cells has to
    // agree.
    const std::string rest = "\t1\t0\t0\t TRUE\t0\ta;;b\t0\t\t0\tFun\t0.5\n";
    ASSERT_TRUE(steps.RegisterData("steps", "header\t" + rest + "10\t3" + rest + "11\t4" + rest +
                                                "12\t3" + rest));
    const std::vector<const TutorialTableData*> group = steps.GroupData(3);
    ASSERT_EQ(group.size(), 2u);
    EXPECT_EQ(group[1]->TID, 12);
    EXPECT_EQ(group[1]->TargetPath, (CellList<std::string, ';'>{"a", "", "b"}));
    EXPECT_TRUE(steps.IsGroupID(4));
    // Would be true if the id were cut to 16 bits, since 65536 + 4 then becomes 4.
    EXPECT_FALSE(steps.IsGroupID(65536 + 4));
    EXPECT_EQ(steps.GetGroupIndex(11), 4);
    EXPECT_EQ(steps.GetGroupIndex(13), -1);
    // Parts after the third are ignored, even unreadable ones, but fewer than three give no
    // vector.
    EXPECT_EQ(steps.ConvertVector3("1;2.5;3;x"), glm::vec3(1, 2.5f, 3));
    EXPECT_FALSE(steps.ConvertVector3("1;2"));
}

TEST(Tables, BadRowsAreSkippedAndLoggedWithFileLineAndColumn)
{
    engine::LogCapture log;
    YxCSVSkill skills;
    const std::string rest =
        "\t0\t0\t1\t0\t0\t0\t2.9\t50\t7\tBanana\t1.5_2_x\t3\t0\t12\t0\t0\t0\tcomment\n";
    std::string header = "Code";
    for (size_t i = 1; i < skills.Columns().size(); ++i)
        header += '\t' + std::string(skills.Columns()[i].title);
    ASSERT_TRUE(skills.RegisterData("cs_Skill", header + "\n1\tA\t" + rest + "x\tB\t" + rest +
                                                    "1\tC\t" + rest + "2\tD\t" + rest));

    EXPECT_TRUE(skills.IsDamaged());
    EXPECT_TRUE(log.Has("cs_Skill, line 3, column 1 (Code): \"x\""));
    EXPECT_TRUE(log.Has("cs_Skill, line 4, column 1 (Code): \"1\" already exists"));
    ASSERT_EQ(skills.data().size(), 2u);

    const TagSkill* const skill = skills.GetSkillTag(1);
    ASSERT_TRUE(skill);
    EXPECT_EQ(skill->Name, "A");
    EXPECT_EQ(skill->ExeSkill_Condition, TagSkill::eExeSkill_Condition::at_the_time_of_lift);
    // An unreadable element of a list becomes 0 and doesn't cost the row, unlike an unreadable
    // code.
    EXPECT_EQ(skill->EffectInfos[0].IValue, (CellList<float, '_'>{1.5f, 2, 0}));
    EXPECT_EQ(skill->EffectInfos[0].tagSkill, skill);
    const TagSkill copy = *skill;
    // Effects point back to the skill that contains them, so copying a skill has to redirect the
    // pointers. Otherwise the copy would refer to the original, which may be gone first.
    EXPECT_EQ(copy.EffectInfos[0].tagSkill, &copy);
    EXPECT_EQ(skills.GetGameMode(99), eGAME_MODE::ITEM);
    EXPECT_EQ(skills.GetAffectItemNameForID(2), "D");
    EXPECT_EQ(skills.GetActiveSkillList(), (std::vector{skill, skills.GetSkillTag(2)}));
    EXPECT_EQ(skills.TryGetSkillValue(1), 0.0f);
    // A skill whose value is 0 and a skill that doesn't exist must stay distinguishable.
    EXPECT_FALSE(skills.TryGetSkillValue(99));
}

TEST(Tables, EverythingElseLoadsWhenTablesAreMissingOrRagged)
{
    const std::filesystem::path shipped = "content/Tables";
    const std::filesystem::path folder = engine::PersistentFolder() / "damaged content/Tables";
    std::filesystem::create_directories(folder);
    // Overwrites because the folder may still hold files from an earlier run. The ragged
    // cs_Character has to be written after this loop, or the shipped file would replace it.
    for (const auto& file : std::filesystem::directory_iterator(shipped))
        if (file.path().stem() != "cs_Items")
            std::filesystem::copy_file(file, folder / file.path().filename(),
                                       std::filesystem::copy_options::overwrite_existing);
    ASSERT_TRUE(
        engine::WriteFile(folder / "cs_Character.txt", "i_Code\ts_Model\n1\tFox\tand one more\n"));

    engine::LogCapture log;
    engine::Content::SetFolder(folder.parent_path());
    YxCSVDataPool tables;
    tables.LoadAllData();

    EXPECT_TRUE(tables.IsFinishLoad());
    // One table is missing and one has a row of three cells under a header of two.
    EXPECT_EQ(tables.CountDamagedTables(), 2);
    EXPECT_TRUE(log.Has("cs_Items load failed"));
    EXPECT_TRUE(log.Has("cs_Character register false"));
    EXPECT_TRUE(log.Has("tables damaged: 2"));
    EXPECT_FALSE(tables.IfCharacter.GetValue(9999));
    EXPECT_TRUE(tables.IfCarParts.GetValue(eVehicleParts::BODY, 20000000));
    EXPECT_EQ(engine::SaveStore::Load("CameraFarValue0", 0.0f, "YxOption.sav"), 1000);
    tagQuality saved;
    // LoadFile finds the saved values by this code, so it has to be set first. The results must
    // equal row 2 of the quality table.
    saved.i_Code = 2;
    saved.LoadFile();
    EXPECT_EQ(saved.f_CameraFarValue, tables.IfQualityTable.GetValue(2)->f_CameraFarValue);
    EXPECT_EQ(saved.i_QualityLevel, tables.IfQualityTable.GetValue(2)->i_QualityLevel);
}

TEST(Tables, PartsOfDifferentTypesCanShareACode)
{
    YxCSVCarParts parts;
    std::string text;
    for (const TableColumn& column : parts.Columns())
        text += (text.empty() ? "" : "\t") + std::string(column.title);
    // Gives code 7 to five parts that differ in model and type, the type being the sixth cell.
    for (const std::string kind : {"1", "2", "3", "4", "0"})
    {
        text += "\n7\tModel" + kind + "\t0\t0\t0\t" + kind;
        // Each further cell holds its column number counted from 1, so the last field must read
        // 147; a column missing or swapped at the end would show up there.
        for (size_t i = 6; i < parts.Columns().size(); ++i)
            text += "\t" + std::to_string(i + 1);
    }
    ASSERT_EQ(parts.Columns().size(), 147u);
    ASSERT_TRUE(parts.RegisterData("parts", text));
    EXPECT_FALSE(parts.IsDamaged());
    // Parts are stored by code, then by type, so five parts with one code make a single entry.
    EXPECT_EQ(parts.data().size(), 1u);
    EXPECT_EQ(*parts.GetValueModel(eVehicleParts::WHEEL, 7), "Model3");
    EXPECT_EQ(parts.GetValue(eVehicleParts::SPOILER, 7)->f_FlyToRoad_Booster_time, 147);
    EXPECT_FALSE(parts.GetValue(eVehicleParts::PAINT, 7));
    EXPECT_FALSE(parts.GetValue(eVehicleParts::BODY, 8));
}
