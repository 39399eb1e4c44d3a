// Reloads the game's static data: tables, item database and texts.
#pragma once

namespace game
{
// Reads everything from the current packages. This invalidates all rows read before, so only the
// title screen may call it.
void ReloadStaticData();
}    // namespace game
