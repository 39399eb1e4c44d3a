// Codes shared by the client and the web server.
#pragma once

#include "engine/reflect/Enum.h"

namespace game::YxNetwork
{
// Names a shared table, or a kind of item.
enum class eSHARE_INDEX : int32_t
{
    NONE = 0,
    ALL = 1,
    CHARACTER = 10,
    CAR = 12,
    SPOILER = 13,
    TIRE = 14,
    CAR_SET = 15,
    PAINT = 16,
    SKILL = 17,
    LEVEL = 18,
    CHIP = 19,
    MAP = 20,
    LEAGUE = 21,
    CHEST = 22,
    CHEST_UNIT = 23,
    SHOP = 24,
    ACHIEVEMENT = 25,
    PET = 26,
    PET_PIECE = 27,
    TOPIC = 28,
    COUPON = 80,
    CHANNEL = 81,
    COUNTRY = 82,
    REASON = 83,
    LEAGUE_OPEN = 84
};
DESCRIBE_ENUM(eSHARE_INDEX, NONE, ALL, CHARACTER, CAR, SPOILER, TIRE, CAR_SET, PAINT, SKILL, LEVEL,
              CHIP, MAP, LEAGUE, CHEST, CHEST_UNIT, SHOP, ACHIEVEMENT, PET, PET_PIECE, TOPIC,
              COUPON, CHANNEL, COUNTRY, REASON, LEAGUE_OPEN)

// Names a user table, a kind of owned item, or a slot of an equipment set.
enum class eRESOURCE_INDEX : int32_t
{
    NONE = 0,
    ALL = 1,
    ACCOUNT_STATS = 2,
    CAR = 3,
    PAINT = 4,
    CHARACTER = 5,
    CHEST = 6,
    CHIP = 7,
    CHIP_1 = 8,
    CHIP_2 = 9,
    CHIP_3 = 10,
    CHIP_4 = 11,
    INVENTORY = 12,
    PET = 13,
    PROFILE = 14,
    SPOILER = 15,
    TIRE = 16
};
DESCRIBE_ENUM(eRESOURCE_INDEX, NONE, ALL, ACCOUNT_STATS, CAR, PAINT, CHARACTER, CHEST, CHIP, CHIP_1,
              CHIP_2, CHIP_3, CHIP_4, INVENTORY, PET, PROFILE, SPOILER, TIRE)

// What a shop row sells.
DESCRIBED_ENUM(eSHOP_TYPE, NONE, STAR, GOLD, CAR, SPOILER, TIRE, CHARACTER, PET, CHIP, PAINT, CHEST,
               CAR_SET, IAP)

// Why a request was refused. The text for the player has the key "Msg_Error_" plus the name.
enum class ERROR_CODE : int32_t
{
    None = 0,
    Common_M_9 = -99999999,
    Common_0 = 10000000,
    Common_1 = 10000001,
    Common_2 = 10000002,
    Common_3 = 10000003,
    Auth_1 = 200000001,
    Shop_1 = 300000001,
    Shop_2 = 300000002,
    Shop_3 = 300000003,
    Shop_4 = 300000004,
    Shop_5 = 300000005,
    Shop_6 = 300000006,
    Goods_1 = 400000001,
    Goods_2 = 400000002,
    Coupon_1 = 110000001,
    Coupon_2 = 110000002,
    Coupon_3 = 110000003,
    Coupon_4 = 110000004,
    Coupon_5 = 110000005,
    Coupon_6 = 110000006,
    Coupon_7 = 110000007,
    Reward_1 = 120000001,
    Reward_2 = 120000002,
    Reward_3 = 120000003,
    Reward_4 = 120000004,
    Reward_5 = 120000005,
    Chest_1 = 130000001,
    Chest_2 = 130000002,
    Chest_3 = 130000003,
    Chest_4 = 130000004,
    Chest_5 = 130000005,
    Chest_6 = 130000006,
    Chest_7 = 130000007,
    Chest_8 = 130000008
};
DESCRIBE_ENUM(ERROR_CODE, None, Common_M_9, Common_0, Common_1, Common_2, Common_3, Auth_1, Shop_1,
              Shop_2, Shop_3, Shop_4, Shop_5, Shop_6, Goods_1, Goods_2, Coupon_1, Coupon_2,
              Coupon_3, Coupon_4, Coupon_5, Coupon_6, Coupon_7, Reward_1, Reward_2, Reward_3,
              Reward_4, Reward_5, Chest_1, Chest_2, Chest_3, Chest_4, Chest_5, Chest_6, Chest_7,
              Chest_8)
}    // namespace game::YxNetwork
