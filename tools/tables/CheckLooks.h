#pragma once

namespace server
{
struct Tables;
}

namespace game
{
class YxCSVDataPool;

// Reports each item that the menus can't show because its icon, display model, clip or preset is
// missing.
void CheckLooks(const YxCSVDataPool& game, const server::Tables& tables);
}    // namespace game
