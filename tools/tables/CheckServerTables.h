#pragma once

namespace game
{
class YxCSVDataPool;

// Reports mistakes in the local server's tables, such as ids without a row in the game's own
// tables, and whatever the game couldn't show because a model or an icon is missing.
void CheckServerTables(const YxCSVDataPool& game);
}    // namespace game
