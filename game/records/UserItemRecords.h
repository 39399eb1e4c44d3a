// Records of owned items, and of items attached to mailbox messages.
#pragma once

#include "engine/reflect/Enum.h"
#include "game/records/ItemRecords.h"

namespace game::LwNetClass
{
DESCRIBED_ENUM(LwTrackType, DEFAULT, STRAIGHT_TYPE, CORNER_TYPE, POWER_TYPE, SPECIAL_TYPE, MAX)

struct LwUserItem
{
    int64_t itemUid = 0;
    int32_t itemId = 0;          // the item's row in the item database
    int32_t attachItemID = 0;    // the paint of a kart body
    bool isEquip = false;
    uint8_t upgradeLevel = 0;
    uint8_t itemClass = 0;
    int32_t ExpPoint = 0;
    int64_t UpgradeCompleteDate = 0;
    bool isOpenSkill = false;    // whether the item's hidden skill is unlocked
    bool bPeriod = false;        // whether the item expires
    int64_t lExpirationDateTick = 0;
    Array<LwPropertyInfo> PropertyInfoArray;
    Nested<LwSkillInfo> SkillInfo;
    int16_t Quantity = 0;
    int16_t ItemType = 0;
    int64_t RegDateTick = 0;    // when the player received the item

    LW_RECORD(LwUserItem, itemUid, itemId, attachItemID, isEquip, upgradeLevel, itemClass, ExpPoint,
              UpgradeCompleteDate, isOpenSkill, bPeriod, lExpirationDateTick, PropertyInfoArray,
              SkillInfo, Quantity, ItemType, RegDateTick)
};

// An item attached to a mailbox message.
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

// An amount of one currency or resource attached to a mailbox message.
struct LwUserPostGoods
{
    int64_t postUid = 0;
    uint8_t goodsType = 0;
    int32_t totalAmount = 0;

    LW_RECORD(LwUserPostGoods, postUid, goodsType, totalAmount)
};

// The items that a player selected for a track type.
struct LwTrackItemSet
{
    uint8_t TrackType = 0;    // an LwTrackType
    Array<int64_t> ItemUIDArray;

    LW_RECORD(LwTrackItemSet, TrackType, ItemUIDArray)
};

// The performance values of the car in a room slot.
struct LwVehicleStatus
{
    uint8_t SlotID = 0;
    float MaxSpeed = 0;
    float Accel = 0;
    float Turbo = 0;

    LW_RECORD(LwVehicleStatus, SlotID, MaxSpeed, Accel, Turbo)
};
}    // namespace game::LwNetClass
