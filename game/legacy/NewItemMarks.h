// An item is new if the player got it after he last looked at its list. The times are ticks; one
// that was never set is 0.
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
    void NewItemAllTickValueChange(VEHICLE_PARTS partsType);    // he looks now
    bool IsNewItemInventory_UserItem(const UserItem& userItem) const;
    bool IsNewItemInventory_MyRoom(VEHICLE_PARTS partsType) const;

    // --- avatars, by the device's ---
    void InitNewAvatarInventory() { m_AvatarItemTickList.clear(); }
    void NewAvatarAllValueChange();    // at every class that has a list
    bool IsNewAvatarInventory_UserItem(const UserItem& userItem) const;    // for any such class
    bool IsNewAvatarInventory_MyRoom() const;

    bool IsNewItemInInventory() const;    // paints don't count

private:
    const OwnedItems& m_Owned;
    std::map<VEHICLE_PARTS, int64_t> VehiclePartsItemDataTick;
    std::map<DqAvatarClass, int64_t> m_AvatarItemTickList;
};
}    // namespace game
