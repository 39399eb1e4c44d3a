// Tables, item database and texts together.
#pragma once

namespace game
{
// Reloads all static data from the current packages. This invalidates all rows read before, so only
// the title may call it.
void ReadStaticDataAnew();
}    // namespace game
