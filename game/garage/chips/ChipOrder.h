// The order of chips in lists, and the tab of each socket.
#pragma once

#include "game/player/YxInvenItem.h"

namespace game
{
YxCommonChipInfo::Grade GradeOfChip(const YxInvenItem& chip);

// Comparator that sorts chips by grade, then by data index, both descending.
bool ChipCompare(const InvenItem& x, const InvenItem& y);

// Returns the index of the socket's tab, 0 to 3, or 0 if `socket` isn't a chip socket.
int GetChangeFilterNum(eRESOURCE_INDEX socket);
}    // namespace game
