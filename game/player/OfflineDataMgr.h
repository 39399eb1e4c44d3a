// Keeps a copy of each body and spoiler that it is given, for races without a server.
#pragma once

#include "game/player/OfflineItemData.h"

#include <algorithm>
#include <vector>

namespace game
{
class OfflineDataMgr
{
public:
    // Of several rows with one index the first stays.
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
