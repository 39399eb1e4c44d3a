// Reads the input as each of the game's tables, because packages from a server can replace them.
#include "game/data/YxCSVDataPool.h"
#include "game/data/YxInGameDB.h"
#include "tests/fuzz/Reader.h"

using namespace game;

READER(Tables)
{
    YxCSVDataPool pool;
    for (YxCSVTable* const table : pool.Tables())
        table->RegisterData("table", bytes);
    for (const auto repeated : {KeyedCells::KeepFirst, KeyedCells::KeepLast})
        KeyedCells(NamesOfEnum(KEY_INGAMEDB()), repeated).Read("table", bytes);
}
