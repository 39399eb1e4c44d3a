#pragma once

namespace game
{
class YxCSVDataPool;

// Reports everything that the local server would hand out but the game couldn't show: every id
// needs a name, and a row in the game's own tables, which are checked for their models.
void CheckServerTables(const YxCSVDataPool& game);
}    // namespace game
