#pragma once

namespace game
{
class YxCSVDataPool;

// Reports everything that the local server would hand out but the game couldn't show: ids without a
// name or a row in the game's own tables, and missing models and icons.
void CheckServerTables(const YxCSVDataPool& game);
}    // namespace game
