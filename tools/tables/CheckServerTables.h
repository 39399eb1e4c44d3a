#pragma once

namespace game
{
class YxCSVDataPool;

// Warns of each thing that the local server would hand out and the game couldn't show: every id
// needs its row in the game's own tables, which are checked for their models, and a name.
void CheckServerTables(const YxCSVDataPool& game);
}    // namespace game
