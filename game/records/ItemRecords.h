// Records of the items that a player owns, wears and uses for crafting.
#pragma once

#include "game/records/SkillRecords.h"

namespace game::LwNetClass
{
enum class LwProductItemType : int32_t
{
    NONE,
    RECIPE,
    ELEMENT,
    GOODS,
    CARPARTS,
    EVOLUTION_KITS
};

// An item that a purchase added to the inventory.
struct LwBuyItemInfo
{
    int64_t itemUID = 0;
    int32_t itemID = 0;
    uint8_t upgradeLevel = 0;
    uint8_t quantity = 0;
    bool isEquip = false;
    bool isPeriod = false;    // whether the item expires
    int64_t lExpirationDateTick = 0;
    Array<LwPropertyInfo> PropertyInfoArray;
    Nested<LwSkillInfo> SkillInfo;
    int64_t RegDate = 0;

    LW_RECORD(LwBuyItemInfo, itemUID, itemID, upgradeLevel, quantity, isEquip, isPeriod,
              lExpirationDateTick, PropertyInfoArray, SkillInfo, RegDate)
};

// A stack of consumable items.
struct LwActiveItemInfo
{
    int64_t itemUID = 0;
    int32_t ItemID = 0;
    int32_t Quantity = 0;
    int64_t RegDateTick = 0;

    LW_RECORD(LwActiveItemInfo, itemUID, ItemID, Quantity, RegDateTick)
};

// Whether an owned item is equipped.
struct LwEquipInfo
{
    int64_t ItemUID = 0;
    bool isEquip = false;

    LW_RECORD(LwEquipInfo, ItemUID, isEquip)
};

// A racer's character and kart parts as used in a race.
struct LwInGameEquipInfo
{
    uint8_t SlotID = 0;
    int32_t CharacterItemID = 0;
    int32_t BodyItemID = 0;
    uint8_t BodyLevel = 0;
    int32_t SpoilerItemID = 0;
    uint8_t SpoilerLevel = 0;
    int32_t WheelItemID = 0;
    uint8_t WheelLevel = 0;
    Array<LwPropertyInfo> PropertyInfoArray;

    LW_RECORD(LwInGameEquipInfo, SlotID, CharacterItemID, BodyItemID, BodyLevel, SpoilerItemID,
              SpoilerLevel, WheelItemID, WheelLevel, PropertyInfoArray)
};

// A worn item as other players see it.
struct LwItemLook
{
    int32_t ItemID = 0;
    uint8_t level = 0;

    LW_RECORD(LwItemLook, ItemID, level)
};

// An entry in the item collection book.
struct LwItemBook
{
    int32_t ItemID = 0;
    bool IsNew = false;

    LW_RECORD(LwItemBook, ItemID, IsNew)
};

// The price at which an item can be sold.
struct LwItemSellInfo
{
    uint8_t GoodsType = 0;
    int32_t Price = 0;

    LW_RECORD(LwItemSellInfo, GoodsType, Price)
};

// A change in the quantity of an owned item stack.
struct LwModifyItemInfo
{
    int64_t uidItem = 0;
    int32_t ItemID = 0;
    int32_t ApplyQty = 0;     // the new quantity
    int32_t ModifyQty = 0;    // by how much the quantity changed
    uint8_t ModifyType = 0;

    LW_RECORD(LwModifyItemInfo, uidItem, ItemID, ApplyQty, ModifyQty, ModifyType)
};

// An owned crafting item.
struct LwProductItem
{
    int64_t ItemUID = 0;
    int32_t ItemID = 0;
    int32_t Quantity = 0;
    uint8_t ItemType = 0;

    LW_RECORD(LwProductItem, ItemUID, ItemID, Quantity, ItemType)
};

// The new quantity of a crafting item after composing.
struct LwChangeComposeItemInfo
{
    int64_t ItemUID = 0;
    int32_t Quantity = 0;

    LW_RECORD(LwChangeComposeItemInfo, ItemUID, Quantity)
};

struct LwDecomposeResult
{
    int32_t ItemID = 0;
    int32_t Variation = 0;
    Array<LwProductItem> ElementItemDescription;

    LW_RECORD(LwDecomposeResult, ItemID, Variation, ElementItemDescription)
};

struct LwSpecialItemInfo
{
    int32_t SerialNumber = 0;
    bool EnableSell = false;

    LW_RECORD(LwSpecialItemInfo, SerialNumber, EnableSell)
};

// The character and kart of a hall-of-fame player.
struct LwHallOfFameCarPartsInfo
{
    int64_t UserUID = 0;
    int32_t CharacterItemID = 0;
    int32_t BodyItemID = 0;
    int32_t SpoilerItemID = 0;
    int32_t WheelItemID = 0;
    int32_t PaintItemID = 0;

    LW_RECORD(LwHallOfFameCarPartsInfo, UserUID, CharacterItemID, BodyItemID, SpoilerItemID,
              WheelItemID, PaintItemID)
};
}    // namespace game::LwNetClass
