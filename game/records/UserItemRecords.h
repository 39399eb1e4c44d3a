// Owned items, and what the mail brings.
#pragma once

#include "engine/reflect/Enum.h"
#include "game/records/ItemRecords.h"

namespace game::LwNetClass
{
DESCRIBED_ENUM(LwTrackType, DEFAULT, STRAIGHT_TYPE, CORNER_TYPE, POWER_TYPE, SPECIAL_TYPE, MAX)

// An item that a player owns.
struct LwUserItem
{
    int64_t itemUid = 0;         // of this one piece
    int32_t itemId = 0;          // its row in the item database
    int32_t attachItemID = 0;    // a body's paint
    bool isEquip = false;
    uint8_t upgradeLevel = 0;
    uint8_t itemClass = 0;
    int32_t ExpPoint = 0;
    int64_t UpgradeCompleteDate = 0;
    bool isOpenSkill = false;    // its hidden skill
    bool bPeriod = false;        // it expires
    int64_t lExpirationDateTick = 0;
    Array<LwPropertyInfo> PropertyInfoArray;
    Nested<LwSkillInfo> SkillInfo;
    int16_t Quantity = 0;
    int16_t ItemType = 0;
    int64_t RegDateTick = 0;    // when he got it

    LW_RECORD(LwUserItem, itemUid, itemId, attachItemID, isEquip, upgradeLevel, itemClass, ExpPoint,
              UpgradeCompleteDate, isOpenSkill, bPeriod, lExpirationDateTick, PropertyInfoArray,
              SkillInfo, Quantity, ItemType, RegDateTick)
};

// An item attached to a post (a message in the player's post box).
struct LwUserPostItem
{
    int64_t postUid = 0;
    int64_t itemUid = 0;
    int32_t itemId = 0;
    bool isEquip = false;
    uint8_t upgradeLevel = 0;
    uint8_t itemClass = 0;

    LW_RECORD(LwUserPostItem, postUid, itemUid, itemId, isEquip, upgradeLevel, itemClass)
};

// Goods (an amount of one currency or resource) attached to a post.
struct LwUserPostGoods
{
    int64_t postUid = 0;
    uint8_t goodsType = 0;
    int32_t totalAmount = 0;

    LW_RECORD(LwUserPostGoods, postUid, goodsType, totalAmount)
};

// The items that a player has chosen for one track type.
struct LwTrackItemSet
{
    uint8_t TrackType = 0;    // an LwTrackType
    Array<int64_t> ItemUIDArray;

    LW_RECORD(LwTrackItemSet, TrackType, ItemUIDArray)
};

// What a slot's car can do.
struct LwVehicleStatus
{
    uint8_t SlotID = 0;
    float MaxSpeed = 0;
    float Accel = 0;
    float Turbo = 0;

    LW_RECORD(LwVehicleStatus, SlotID, MaxSpeed, Accel, Turbo)
};
}    // namespace game::LwNetClass
