// Stores when the player last viewed each list of items. Items that the player got after that are
// new. Times are in ticks; 0 for a list that hasn't been viewed.
#pragma once

#include "game/legacy/OwnedItems.h"

namespace game
{
class NewItemMarks
{
public:
    explicit NewItemMarks(const OwnedItems& owned) : m_Owned(owned) {}

    // --- car parts, by the game's clock ---
    void InitNewItemInventory() { VehiclePartsItemDataTick.clear(); }
    void NewItemAllTickValueChange(VEHICLE_PARTS partsType);    // marks the list as viewed now
    bool IsNewItemInventory_UserItem(const UserItem& userItem) const;
    bool IsNewItemInventory_MyRoom(VEHICLE_PARTS partsType) const;

    // --- avatars, by the device's clock ---
    void InitNewAvatarInventory() { m_AvatarItemTickList.clear(); }
    void NewAvatarAllValueChange();    // marks the lists of all classes as viewed now
    // True if an avatar list hasn't been viewed since the player got the item.
    bool IsNewAvatarInventory_UserItem(const UserItem& userItem) const;
    bool IsNewAvatarInventory_MyRoom() const;

    bool IsNewItemInInventory() const;    // ignores paints and CAVREL parts

private:
    const OwnedItems& m_Owned;
    std::map<VEHICLE_PARTS, int64_t> VehiclePartsItemDataTick;
    std::map<DqAvatarClass, int64_t> m_AvatarItemTickList;
};
}    // namespace game
