// How the lists of chips order them, and which of their four tabs a socket has.
#pragma once

#include "game/player/YxInvenItem.h"

namespace game
{
YxCommonChipInfo::Grade GradeOfChip(const YxInvenItem& chip);

// Whether x comes before y: by falling grade, then by falling data index.
bool ChipCompare(const InvenItem& x, const InvenItem& y);

int GetChangeFilterNum(eRESOURCE_INDEX socket);    // 0 to 3; 0 for what is no socket
}    // namespace game
