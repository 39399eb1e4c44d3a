// One entry of a shop's list, as the screens show it.
#pragma once

#include "engine/reflect/Enum.h"

#include <cstdint>
#include <string>

namespace game
{
DESCRIBED_ENUM(ShopMenuType, Car, Character)

// What the server sells, by its numbers.
DESCRIBED_ENUM(eSHOP_TYPE, NONE, STAR, GOLD, CAR, SPOILER, TIRE, CHARACTER, PET, CHIP, PAINT, CHEST,
               CAR_SET, IAP)

struct tagShopItemInfo
{
    ShopMenuType menuType = ShopMenuType::Car;
    eSHOP_TYPE shopType = eSHOP_TYPE::NONE;
    int32_t itemIndex = 0;    // of the kart, part or driver
    std::string info;
    std::string iconName;
    int32_t itemType = 0;
    int32_t sellGold = 0;    // its price in gold,
    int32_t sellStar = 0;    // or in diamonds
    int32_t buyIndex = 0;    // what the server is asked for
};
}    // namespace game
