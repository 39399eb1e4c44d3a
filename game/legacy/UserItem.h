// An owned item in the older inventory, and functions to find one.
#pragma once

#include "engine/base/OrderedMap.h"
#include "game/data/HbItemDB.h"
#include "game/data/HbItemUtil.h"
#include "game/records/UserItemRecords.h"

namespace game
{
// Shared, not copied: the lists of owned items and the equipment usually refer to the same record.
using UserItem = std::shared_ptr<LwNetClass::LwUserItem>;
using UserItems = std::vector<UserItem>;
using PartsMap = engine::OrderedMap<VEHICLE_PARTS, UserItem>;
using AvatarMap = engine::OrderedMap<DqAvatarClass, UserItem>;
using LwNetClass::LwTrackType;

inline int32_t ClampToInt32(int64_t number)
{
    return int32_t(std::clamp<int64_t>(number, INT32_MIN, INT32_MAX));
}

template <class Key, class Record>
std::shared_ptr<Record> FindOrNull(const engine::OrderedMap<Key, std::shared_ptr<Record>>& map,
                                   const Key& key)
{
    const std::shared_ptr<Record>* const found = map.Find(key);
    return found ? *found : nullptr;
}

// Returns true if a key has different items in the two maps. Ignores keys that `confirmed` lacks.
template <class Map> bool DiffersFrom(const Map& current, const Map& confirmed)
{
    return std::ranges::any_of(current,
                               [&](const auto& entry)
                               {
                                   const UserItem other = FindOrNull(confirmed, entry.first);
                                   return other && other->itemUid != entry.second->itemUid;
                               });
}

// The first match in a list or in a map's values; null if there is none.
UserItem FindItem(const auto& items, auto matches)
{
    for (const auto& entry : items)
    {
        if constexpr (requires { entry.second; })
        {
            if (matches(*entry.second))
                return entry.second;
        }
        else if (matches(*entry))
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

// Puts an item into a slot. For a body, also adds a paint record, which has the body's id until the
// parts are confirmed.
void PlacePart(PartsMap& parts, VEHICLE_PARTS slot, const UserItem& item);
UserItem CreatePaintItem(int32_t itemId);    // not owned by the player

inline int32_t ItemValue(int32_t itemId, KEY_ITEMDB key)
{
    return HbItemDB::Instance().GetItemDB(itemId, key).Int();
}
}    // namespace game
