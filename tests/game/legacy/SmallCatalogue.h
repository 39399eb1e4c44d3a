// A small item database and empty tables, for the tests of game/legacy.
#pragma once

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/object/World.h"
#include "engine/storage/Files.h"
#include "game/core/logs/YxLog.h"
#include "game/data/HbItemDB.h"
#include "game/data/YxCSVDataPool.h"

#include <gtest/gtest.h>

namespace game
{
// The enum is unscoped, so its ids convert to int32_t by themselves. The numbers for parts and
// tracks must match the rows that the fixture writes below. The costumes, Recipe, Iron, Wood and
// Piece have no row there.
enum : int32_t
{
    // The default parts.
    Body = 20000000,
    Spoiler = 20300000,
    Wheel = 20600000,
    Paint = 20900000,

    FastBody = 20000001,
    FastSpoiler = 20300001,
    FastWheel = 20600001,
    FastPaint = 20900001,
    BikeBody = 20020000,
    Extra = 21000000,
    Costume = 10100001,
    OtherCostume = 10100002,
    TotoTop = 10300007,
    Recipe = 70000001,
    Iron = 71000001,
    Wood = 71000002,
    Piece = 72000001,
    Kit = 73000001,
    SpeedTrack = 80000001,
    RandomTrack = 80000002
};

// Writes the database files anew for each test. HbItemDB is only cleared here, so a test that
// needs items has to call Load itself.
class SmallCatalogue : public testing::Test
{
protected:
    SmallCatalogue()
    {
        const std::filesystem::path folder = engine::PersistentFolder() / "catalogue";
        const std::filesystem::path database = folder / "assetbundleres_csv_itemdb";
        // Cells are separated by tabs, and blank ones are left empty: FastBody names only a
        // default paint, BikeBody no default part at all.
        engine::WriteFile(
            database / "Parts.txt",
            "Key\ti_Index\ti_PartsType\ti_Class\ti_DefaultSpoiler\ti_DefaultWheel\ti_DefaultPaint\n"
            "20000000\t20000000\t1\t1\t20300000\t20600000\t20900000\n"
            "20000001\t20000001\t1\t3\t\t\t20900001\n"
            "20020000\t20020000\t1\t1\t\t\t\n"
            "20300000\t20300000\t2\t1\t\t\t\n"
            "20300001\t20300001\t2\t3\t\t\t\n"
            "20600000\t20600000\t3\t1\t\t\t\n"
            "20600001\t20600001\t3\t2\t\t\t\n"
            "20900000\t20900000\t4\t\t\t\t\n"
            "20900001\t20900001\t4\t\t\t\t\n"
            "21000000\t21000000\t5\t\t\t\t\n"
            "73000001\t\t3\t2\t\t\t\n");
        engine::WriteFile(database / "Others.txt", "Key\ti_DefaultTop\ti_GameMode\ti_Random\n"
                                                   "10399000\t10300007\t\t\n"
                                                   "80000001\t\t2\t\n"
                                                   "80000002\t\t1\t1\n");
        engine::Content::SetFolder(folder);
        HbItemDB::Instance().Clear();
        ForgetTables();
        // The folder contains only the item database, so these tables stay empty.
        m_Tables.LoadAllData();

        engine::SceneObject::Create("Log").Add<YxLog>();
        YxLog::SetForceWriteLog(true);
    }
    ~SmallCatalogue() override { YxLog::SetForceWriteLog(false); }

    void ForgetTables()
    {
        // The pool is rebuilt at the same address, so m_Tables stays a valid reference while the
        // old rows are dropped.
        std::destroy_at(&m_Tables);
        std::construct_at(&m_Tables);
    }

    // Replaces the table's rows. Each string is the beginning of a row; the remaining cells are
    // left empty.
    static void SetRows(YxCSVTable& table, std::initializer_list<std::string> rows)
    {
        // A row of a table with six columns needs five tabs; one that brings two gets three more.
        // The table must have a column and no row may hold more tabs than this, or the unsigned
        // subtraction wraps.
        const size_t tabs = table.Columns().size() - 1;
        std::string text = std::string(tabs, '\t') + '\n';
        for (const std::string& row : rows)
            text += row + std::string(tabs - std::ranges::count(row, '\t'), '\t') + '\n';
        ASSERT_TRUE(table.RegisterData(table.Name(), text));
    }

    // Declared before the world, so it is destroyed after it and still exists during the world's
    // teardown.
    engine::LogCapture m_Log;
    engine::World m_World;
    YxCSVDataPool& m_Tables = YxCSVDataPool::Init();
};
}    // namespace game
