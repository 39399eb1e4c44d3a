/*
 * Covers the text-backed databases, from parsing one table into KeyedCells to lookups through
 * HbItemDB and YxInGameDB. The first two tests parse strings directly, while the others write
 * small tab-separated tables to a content folder and load them from there. The content folder and
 * the YxInGameDB instance outlive a test, so a test has to choose its folder before it loads.
 * Captured log text shows which input was refused and, where nothing is logged, which was skipped
 * silently.
 */
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/storage/Files.h"
#include "game/data/HbItemDB.h"
#include "game/data/YxInGameDB.h"

#include <gtest/gtest.h>

using namespace game;

namespace
{
// Callers dereference the result at once, so ask only for cells that the table is expected to
// hold.
const CellValue* Find(const KeyedCells& cells, int32_t id, KEY_ITEMDB key)
{
    return cells.Find(id, static_cast<int32_t>(key));
}

// Switches to a content folder that contains only these tables.
void UsePackage(const std::string& package, std::map<std::string, std::string> tables)
{
    const std::filesystem::path folder = engine::PersistentFolder() / "databases";
    engine::DeleteFile(folder);
    for (const auto& [name, text] : tables)
        engine::WriteFile(folder / package / (name + ".txt"), text);
    engine::Content::SetFolder(folder);
}
}    // namespace

TEST(ItemDatabase, CellTypesFollowTheirKeyAndMissingCellsGiveDefaults)
{
    engine::LogCapture log;
    KeyedCells cells(NamesOfEnum(KEY_ITEMDB()), KeyedCells::KeepFirst);
    // The column "nobody" matches no key and is ignored. Row -5 is dropped for its negative id,
    // row 43 has only cells that count as absent (-1, null and empty), and the blank line ends the
    // table before row 44. None of this is logged.
    cells.Read("Cars", "Key\ti_Index\tf_MaxSpeed\ts_Name\tnobody\r\n42\t7\t12.5\t Car \tx\r\n"
                       "-5\t1\t1\tNo\t\r\n43\t-1\tnull\t\t\r\n\r\n44\t1\t1\tbehind the end\t\r\n");
    EXPECT_EQ(*Find(cells, 42, KEY_ITEMDB::i_Index), CellValue(7));
    EXPECT_EQ(*Find(cells, 42, KEY_ITEMDB::f_MaxSpeed), CellValue(12.5f));
    EXPECT_EQ(*Find(cells, 42, KEY_ITEMDB::s_Name), CellValue(std::string("Car")));
    for (const int32_t absent : {-5, 43, 44})
        EXPECT_FALSE(cells.Contains(absent)) << absent;
    EXPECT_EQ(log.Lines(), 0);

    // Without a stored cell, the prefix of the key picks the default: i_ gives -1, f_ gives 0 and
    // s_ gives "noText". Of the keys without a prefix, ItemDBKey gives -1 and EN gives no value.
    EXPECT_EQ(HbItemDB().GetItemDB(1, KEY_ITEMDB::i_Index).Int(), -1);
    EXPECT_EQ(HbItemDB().GetItemDB(1, KEY_ITEMDB::f_MaxSpeed), CellValue(0.0f));
    EXPECT_EQ(HbItemDB().GetItemDB(1, KEY_ITEMDB::s_Name).Text(), "noText");
    EXPECT_EQ(HbItemDB().GetItemDB(1, KEY_ITEMDB::ItemDBKey).Int(), -1);
    EXPECT_TRUE(HbItemDB().GetItemDB(1, KEY_ITEMDB::EN).IsNone());
}

TEST(ItemDatabase, BadLinesAreLoggedAndTheRestIsRead)
{
    engine::LogCapture log;
    KeyedCells first(NamesOfEnum(KEY_ITEMDB()), KeyedCells::KeepFirst);
    const char* const text =
        "Key\ti_Index\ts_Name\n1\tabc\tA\n2\t5\nid\t1\tB\n99999999999\t1\tC\n3\t99999999999\tD\n"
        "4\t4\tE\n4\t5\tF\n";
    first.Read("Cars", text);
    EXPECT_TRUE(log.Has(
        "Wrong Data Format - Table : Cars / Line : 1 / ID : 1 / Key : i_Index / Data : abc"));
    EXPECT_TRUE(log.Has("Cars, line 3, column 3"));
    EXPECT_TRUE(log.Has("Cars, line 4, column 1"));
    EXPECT_TRUE(log.Has("Cars, line 5, column 1"));
    EXPECT_TRUE(log.Has("이미 등록된 키값 - 파일명: Cars / 키값: i_Index / 인덱스: 4"));
    // A bad number costs only its own cell: rows 1 and 3 keep their names. A row with too few
    // cells, like row 2, is dropped completely.
    EXPECT_EQ(Find(first, 1, KEY_ITEMDB::s_Name)->Text(), "A");
    EXPECT_FALSE(first.Contains(2));
    EXPECT_EQ(Find(first, 3, KEY_ITEMDB::s_Name)->Text(), "D");
    // Id 4 occurs twice, with 4 and then 5. KeepFirst keeps the 4 and logs the second value;
    // KeepLast, below, ends with the 5.
    EXPECT_EQ(Find(first, 4, KEY_ITEMDB::i_Index)->Int(), 4);

    KeyedCells last(NamesOfEnum(KEY_ITEMDB()), KeyedCells::KeepLast);
    last.Read("Cars", text);
    EXPECT_EQ(Find(last, 4, KEY_ITEMDB::i_Index)->Int(), 5);
}

TEST(ItemDatabase, RowsWithTheSameIdAreMergedAcrossTables)
{
    HbItemDB items;
    UsePackage("assetbundleres_csv_itemdb", {});
    items.Load();    // finds nothing, so the next load tries again
    UsePackage("assetbundleres_csv_itemdb",
               {{"A", "Key\ts_Name\n20301000\tfirst\n20300000\tx\n20600000\tx\n10102000\tx\n"},
                {"B", "Key\ts_Name\ti_Index\n20301000\tsecond\t7\n10103000\tx\t1\n20300005\tx\t1\n"
                      "71500000\tx\t1\n70000001\tx\t1\n72000000\tx\t1\n"}});
    const engine::LogCapture log;
    items.Load();
    // Must do nothing, because the first load found tables. Reading them again would log more
    // duplicates than the single message expected below.
    items.Load();
    EXPECT_EQ(items.GetItemDB(20301000, KEY_ITEMDB::s_Name).Text(), "first");
    // Rows merge cell by cell: A supplies the name, B adds the index, and only B's conflicting
    // name is refused.
    EXPECT_EQ(items.GetItemDB(20301000, KEY_ITEMDB::i_Index).Int(), 7);
    EXPECT_EQ(log.Text(), "이미 등록된 키값 - 파일명: B / 키값: s_Name / 인덱스: 20301000\n");

    using Ids = std::vector<int32_t>;
    // The arguments match the first digit of the id, the next two and the two after those, and 99
    // matches anything. 20301000 splits into 2, 03, 01 and 000, so it fits (2, 3, 99). The result
    // keeps the order in which the rows were read and isn't sorted.
    EXPECT_EQ(items.GetItemList(2, 3, 99), (Ids{20301000, 20300000, 20300005}));
    EXPECT_EQ(items.GetItemList(1, 1, 3), Ids{10103000});
    EXPECT_EQ(items.GetItemList(7, 99, 99), (Ids{71500000, 70000001, 72000000}));
    EXPECT_EQ(items.GetProductType(70000001), 0);
    EXPECT_EQ(items.GetProductType(71500000), 1);
    // 72000000 is loaded but yields no type here, 70000002 is in neither table, and 20300000
    // doesn't begin with 7.
    for (const int32_t other : {72000000, 70000002, 20300000})
        EXPECT_EQ(items.GetProductType(other), -1) << other;

    items.Clear();
    EXPECT_FALSE(items.Contains(20300000));
    // Clear also forgets that a load has succeeded, so this call reads the same folder again.
    items.Load();
    EXPECT_EQ(items.GetItemList(2, 6, 0), Ids{20600000});
}

TEST(TuningDatabase, TablesStaySeparateAndDuplicateFilesAreIgnored)
{
    using enum INGAME_DBTABLE;
    // The files "5" and "c_IngameOptions" name the same table. The second is ignored as a whole,
    // so id 4, which only it contains, falls back to -1 below.
    UsePackage("assetbundleres_csv_ingamedb",
               // 5 is the value of the enumerator c_IngameOptions.
               {{"5", "Key\ti_UseOption\n3\t1\n"},
                {"c_IngameOptions", "Key\ti_UseOption\n3\t2\n4\t2\n"},
                {"c_Misspelt", "Key\ti_UseOption\n3\t3\n"},
                {"c_SlipSensitivity", "Key\t f_AngleX \n3\t1\n3\t0.5\n"}});
    // The misspelt file is reported before the first lookup, so the capture has to exist before
    // Clear and Instance are called.
    const engine::LogCapture log;
    YxInGameDB::Instance().Clear();
    const YxInGameDB& tuning = YxInGameDB::Instance();
    EXPECT_TRUE(log.Has("c_Misspelt"));
    EXPECT_EQ(tuning.GetInGameDB(c_IngameOptions, 3, KEY_INGAMEDB::i_UseOption), CellValue(1));
    EXPECT_EQ(tuning.GetInGameDB(c_IngameOptions, 4, KEY_INGAMEDB::i_UseOption), CellValue(-1));
    EXPECT_EQ(tuning.GetInGameDB(c_ActiveSkillIconName, 3, "i_UseOption"), CellValue(-1));
    // Within a table the last of two equal ids wins, so 0.5 replaces 1. The spaces around the
    // column title don't matter.
    EXPECT_EQ(tuning.GetInGameDB(c_SlipSensitivity, 3, "f_AngleX"), CellValue(0.5f));
    EXPECT_EQ(tuning.GetInGameDB(c_IngameOptions, 3, "f_AngleX"), CellValue(0.0f));

    // The s_ prefix is enough to get the text default. Names without a known prefix give no value,
    // and neither do numbers in text form.
    EXPECT_EQ(tuning.GetInGameDB(c_IngameOptions, 3, "s_Unknown").Text(), "noText");
    for (const char* const key : {"200", "-1", "x", ""})
        EXPECT_TRUE(tuning.GetInGameDB(c_IngameOptions, 3, key).IsNone()) << key;
    EXPECT_TRUE(tuning.GetInGameDB(c_IngameOptions, 3, KEY_INGAMEDB{200}).IsNone());
    // Drops the test tables so that they don't stay in the shared instance.
    YxInGameDB::Instance().Clear();
}
