#include "engine/content/Content.h"
#include "game/data/HbItemDB.h"
#include "game/data/YxCSVDataPool.h"
#include "game/data/YxInGameDB.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace
{
const std::filesystem::path Content = "content";

// Loads and parses all tables from their files, as the game does whenever it starts.
void tables_load_ms(benchmark::State& state)
{
    for (auto _ : state)
    {
        engine::Content::SetFolder(Content);
        YxCSVDataPool tables;
        tables.LoadAllData();
        HbItemDB().Load();
        YxInGameDB().LoadAllInGameDB();
    }
}
// Includes the CPU time of worker threads.
BENCHMARK(tables_load_ms)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

// The average of four lookups: a kart's body, a named value, a skill and a cell of the item
// database.
void table_lookup_ns(benchmark::State& state)
{
    engine::Content::SetFolder(Content);
    YxCSVDataPool tables;
    tables.LoadAllData();
    HbItemDB items;
    items.Load();
    int step = 0;
    for (auto _ : state)
        switch (++step % 4)
        {
        case 0:
            benchmark::DoNotOptimize(tables.IfCarParts.GetValue(eVehicleParts::BODY, 1 + step % 3));
            break;
        case 1:
            benchmark::DoNotOptimize(
                tables.IfVehicleStatValues.GetValue("차량과 벽 충돌 횟수 후 힘"));
            break;
        case 2:
            benchmark::DoNotOptimize(tables.IfSkill.GetSkillTag(step % 30));
            break;
        default:
            benchmark::DoNotOptimize(items.GetItemDB(1 + step % 6, KEY_ITEMDB::i_AICostume).Int());
        }
}
BENCHMARK(table_lookup_ns)->Unit(benchmark::kNanosecond);
}    // namespace
