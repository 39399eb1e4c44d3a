/*
 * Sorts chips for lists and numbers their sockets for filtering.
 */
#include "game/garage/chips/ChipOrder.h"

namespace game
{
YxCommonChipInfo::Grade GradeOfChip(const YxInvenItem& chip)
{
    const YxChipItemData* const kind = chip.GetItemData<YxChipItemData>();
    return kind ? kind->Grade() : YxCommonChipInfo::Grade::None;
}

bool ChipCompare(const InvenItem& x, const InvenItem& y)
{
    // Higher grades come first. Within one grade the larger index wins, so 12 precedes 7.
    return std::pair(GradeOfChip(*x), x->ItemDataIndex()) >
           std::pair(GradeOfChip(*y), y->ItemDataIndex());
}

int GetChangeFilterNum(eRESOURCE_INDEX socket)
{
    const auto found = std::ranges::find(ChipSockets, socket);
    // An unknown socket gives 0, the same as the first socket.
    return found == ChipSockets.end() ? 0 : int(found - ChipSockets.begin());
}
}    // namespace game
