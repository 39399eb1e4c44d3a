// Stores copies of bodies and spoilers for races without a server. The game doesn't use this class.
#pragma once

#include "game/player/OfflineItemData.h"

#include <algorithm>
#include <vector>

namespace game
{
class OfflineDataMgr
{
public:
    // If several rows have the same index, the first is kept.
    void Serialize(const YxBodyItemData& body) { AddOnce(bodyItemList, body); }
    void Serialize(const YxSpoilerItemData& spoiler) { AddOnce(spoilerItemList, spoiler); }
    void ClearOfflineData() { *this = {}; }

    std::vector<OfflineBodyItemData> bodyItemList;
    std::vector<OfflineSpoilerItemData> spoilerItemList;

private:
    template <class Copy> static void AddOnce(std::vector<Copy>& copies, const auto& row)
    {
        if (std::ranges::find(copies, row.Index(), &Copy::Index) == copies.end())
            copies.push_back(Copy::Convert(row));
    }
};
}    // namespace game
