// One entry in a shop's list, as the screens show it.
#pragma once

#include "game/protocol/web/WebNumbers.h"

#include <cstdint>
#include <string>

namespace game
{
using YxNetwork::eSHOP_TYPE;

DESCRIBED_ENUM(ShopMenuType, Car, Character)

struct tagShopItemInfo
{
    ShopMenuType menuType = ShopMenuType::Car;
    eSHOP_TYPE shopType = eSHOP_TYPE::NONE;
    int32_t itemIndex = 0;    // index of the kart, part or driver
    std::string info;
    std::string iconName;
    int32_t itemType = 0;
    int32_t sellGold = 0;    // price in gold
    int32_t sellStar = 0;    // price in stars
    int32_t buyIndex = 0;    // identifies the product in purchase requests
};
}    // namespace game
