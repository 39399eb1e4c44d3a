// Tables, item database and texts together.
#pragma once

namespace game
{
// Forgets what was read and reads what the packages hold now. No row of before stays valid, so only
// the title may call it.
void ReadStaticDataAnew();
}    // namespace game
