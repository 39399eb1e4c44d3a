// The order of chips in lists, and the tab of each socket.
#pragma once

#include "game/player/YxInvenItem.h"

namespace game
{
YxCommonChipInfo::Grade GradeOfChip(const YxInvenItem& chip);

// For sorting chips by grade, then by data index, both descending: whether x comes before y.
bool ChipCompare(const InvenItem& x, const InvenItem& y);

// The socket's tab, 0 to 3; 0 if it isn't a socket.
int GetChangeFilterNum(eRESOURCE_INDEX socket);
}    // namespace game
