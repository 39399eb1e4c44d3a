#pragma once

namespace server
{
struct Tables;
}

namespace game
{
class YxCSVDataPool;

// Warns of each item that the menus can't show: one without icon, display model, clip or preset.
void CheckLooks(const YxCSVDataPool& game, const server::Tables& tables);
}    // namespace game
