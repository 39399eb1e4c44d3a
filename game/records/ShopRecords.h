// Records of shop offers, packages, boxes and events.
#pragma once

#include "game/records/Record.h"

namespace game::LwNetClass
{
struct LwShopItem
{
    int32_t itemID = 0;
    uint8_t discountRate = 0;
    Text tag;

    LW_RECORD(LwShopItem, itemID, discountRate, tag)
};

// An amount of one kind of goods.
struct LwGoodsInfo
{
    int32_t GoodsType = 0;
    int32_t Quantity = 0;

    LW_RECORD(LwGoodsInfo, GoodsType, Quantity)
};

// A racer's gold and bonus gold from a race.
struct LwGoodsBonusUser
{
    uint8_t SlotID = 0;
    Text NickName;
    int32_t GetGold = 0;
    int32_t BonusGold = 0;
    bool Retire = false;

    LW_RECORD(LwGoodsBonusUser, SlotID, NickName, GetGold, BonusGold, Retire)
};

// The purchase state of a package offer.
struct LwPackageInfo
{
    int32_t SerialID = 0;
    int32_t PurchaseCount = 0;
    int64_t ResetTicks = 0;

    LW_RECORD(LwPackageInfo, SerialID, PurchaseCount, ResetTicks)
};

struct LwMonthlyPackageInfo
{
    int32_t SerialNumber = 0;
    int32_t PurchaseCount = 0;

    LW_RECORD(LwMonthlyPackageInfo, SerialNumber, PurchaseCount)
};

// A fixed-charge (subscription) product of the user.
struct LwFixedChargeData
{
    bool bUsed = false;
    int32_t ItemSerialNum = 0;
    int64_t BeginDateTick = 0;
    int64_t EndDateTick = 0;
    int64_t ExpirationDateTick = 0;

    LW_RECORD(LwFixedChargeData, bUsed, ItemSerialNum, BeginDateTick, EndDateTick,
              ExpirationDateTick)
};

struct LwFreeBox
{
    int32_t ChargeCount = 0;
    int64_t ChargeTime = 0;    // when the next charge is added

    LW_RECORD(LwFreeBox, ChargeCount, ChargeTime)
};

struct LwCouponItem
{
    int32_t ItemID = 0;
    int32_t Quantity = 0;

    LW_RECORD(LwCouponItem, ItemID, Quantity)
};

// A running event of the random box (gacha).
struct LwGachaEventInfo
{
    uint8_t EventMainType = 0;
    int32_t DetailData = 0;
    int32_t EventFold = 0;
    int64_t EndDateTick = 0;

    LW_RECORD(LwGachaEventInfo, EventMainType, DetailData, EventFold, EndDateTick)
};

struct LwGameEventInfo
{
    int64_t EventID = 0;
    int32_t CMD = 0;
    int64_t EndDate = 0;
    bool IsReciveReward = false;
    Text EventJsonData;

    LW_RECORD(LwGameEventInfo, EventID, CMD, EndDate, IsReciveReward, EventJsonData)
};

// A setting of a surprise (guerrilla) event.
struct LwGuerrillaData
{
    int32_t Type = 0;
    int32_t Action = 0;
    int32_t DetailNum = 0;
    int32_t Value = 0;

    LW_RECORD(LwGuerrillaData, Type, Action, DetailNum, Value)
};

// A surprise (guerrilla) event with its condition and reward.
struct LwGuerrillaEventInfo
{
    int32_t Type = 0;
    int32_t Action = 0;
    int32_t DetailNum = 0;
    int32_t Condition = 0;
    int32_t RewardItemID = 0;
    int32_t RewardItemQuantity = 0;

    LW_RECORD(LwGuerrillaEventInfo, Type, Action, DetailNum, Condition, RewardItemID,
              RewardItemQuantity)
};
}    // namespace game::LwNetClass
