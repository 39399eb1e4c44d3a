// An owned item of the older inventory, and how one is looked for.
#pragma once

#include "engine/base/OrderedMap.h"
#include "game/data/HbItemDB.h"
#include "game/data/HbItemUtil.h"
#include "game/records/UserItemRecords.h"

namespace game
{
// Never copied: one record lies in the table, in its list, and in whatever has it equipped.
using UserItem = std::shared_ptr<LwNetClass::LwUserItem>;
using UserItems = std::vector<UserItem>;
using PartsMap = engine::OrderedMap<VEHICLE_PARTS, UserItem>;
using AvatarMap = engine::OrderedMap<DqAvatarClass, UserItem>;
using LwNetClass::LwTrackType;

// The older model reckons in 32 bits. What is larger stops at their limits.
inline int32_t Within32Bits(int64_t number)
{
    return int32_t(std::clamp<int64_t>(number, INT32_MIN, INT32_MAX));
}

// What lies under that key; none if nothing does.
template <class Key, class Record>
std::shared_ptr<Record> Under(const engine::OrderedMap<Key, std::shared_ptr<Record>>& map,
                              const Key& key)
{
    const std::shared_ptr<Record>* const found = map.Find(key);
    return found ? *found : nullptr;
}

// Whether a key of `working` has a record with another uid in `confirmed`.
template <class Map> bool DiffersFrom(const Map& working, const Map& confirmed)
{
    return std::ranges::any_of(working,
                               [&](const auto& entry)
                               {
                                   const UserItem other = Under(confirmed, entry.first);
                                   return other && other->itemUid != entry.second->itemUid;
                               });
}

// The first of a list, or of a map's values; none if there is none.
UserItem FindItem(const auto& items, auto isIt)
{
    for (const auto& entry : items)
    {
        if constexpr (requires { entry.second; })
        {
            if (isIt(*entry.second))
                return entry.second;
        }
        else if (isIt(*entry))
            return entry;
    }
    return nullptr;
}
UserItem FindByUid(const auto& items, int64_t uid)
{
    return FindItem(items, [&](const auto& item) { return item.itemUid == uid; });
}
UserItem FindByItemId(const auto& items, int32_t itemId)
{
    return FindItem(items, [&](const auto& item) { return item.itemId == itemId; });
}

inline int64_t UidOf(const UserItem& item)
{
    return item ? item->itemUid : 0;
}

inline int32_t ItemIdOr(const UserItem& item, int32_t otherwise)
{
    return item ? item->itemId : otherwise;
}

// A body brings a paint record along. That has the body's id until the parts are taken over.
void PlacePart(PartsMap& parts, VEHICLE_PARTS slot, const UserItem& item);
UserItem CreatePaintItem(int32_t itemId);    // nobody owns it

inline int32_t ItemValue(int32_t itemId, KEY_ITEMDB key)
{
    return HbItemDB::Instance().GetItemDB(itemId, key).Int();
}
}    // namespace game
