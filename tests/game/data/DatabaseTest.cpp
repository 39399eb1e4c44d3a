#include "engine/base/Log.h"
#include "game/data/HbItemDB.h"
#include "game/data/YxInGameDB.h"

#include <gtest/gtest.h>

using namespace game;

namespace
{
const CellValue* Find(const KeyedCells& cells, int32_t id, KEY_ITEMDB key)
{
    return cells.Find(id, static_cast<int32_t>(key));
}
}    // namespace

TEST(ItemDatabase, TypesCellsByTheirKeyAndKnowsWhatIsMissing)
{
    engine::LogCapture log;
    KeyedCells cells(NamesOfEnum(KEY_ITEMDB()), KeyedCells::FirstCounts);
    cells.Read("Cars", "Key\ti_Index\tf_MaxSpeed\ts_Name\tnobody\r\n42\t7\t12.5\t Car \tx\r\n"
                       "-5\t1\t1\tNo\t\r\n43\t-1\tnull\t\t\r\n\r\n44\t1\t1\tbehind the end\t\r\n");
    EXPECT_EQ(*Find(cells, 42, KEY_ITEMDB::i_Index), CellValue(7));
    EXPECT_EQ(*Find(cells, 42, KEY_ITEMDB::f_MaxSpeed), CellValue(12.5f));
    EXPECT_EQ(*Find(cells, 42, KEY_ITEMDB::s_Name), CellValue(std::string("Car")));
    for (const int32_t absent : {-5, 43, 44})
        EXPECT_FALSE(cells.Contains(absent)) << absent;
    EXPECT_EQ(log.Lines(), 0);

    EXPECT_EQ(HbItemDB().GetItemDB(1, KEY_ITEMDB::i_Index).Int(), -1);
    EXPECT_EQ(HbItemDB().GetItemDB(1, KEY_ITEMDB::f_MaxSpeed), CellValue(0.0f));
    EXPECT_EQ(HbItemDB().GetItemDB(1, KEY_ITEMDB::s_Name).Text(), "noText");
    EXPECT_EQ(HbItemDB().GetItemDB(1, KEY_ITEMDB::ItemDBKey).Int(), -1);
    EXPECT_TRUE(HbItemDB().GetItemDB(1, KEY_ITEMDB::EN).IsNone());
}

TEST(ItemDatabase, BadLinesAreToldAndTheRestIsRead)
{
    engine::LogCapture log;
    KeyedCells first(NamesOfEnum(KEY_ITEMDB()), KeyedCells::FirstCounts);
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
    EXPECT_EQ(Find(first, 1, KEY_ITEMDB::s_Name)->Text(), "A");
    EXPECT_FALSE(first.Contains(2));
    EXPECT_EQ(Find(first, 3, KEY_ITEMDB::s_Name)->Text(), "D");
    EXPECT_EQ(Find(first, 4, KEY_ITEMDB::i_Index)->Int(), 4);

    KeyedCells last(NamesOfEnum(KEY_ITEMDB()), KeyedCells::LastCounts);
    last.Read("Cars", text);
    EXPECT_EQ(Find(last, 4, KEY_ITEMDB::i_Index)->Int(), 5);
}
