// The types of cars and drivers, as shown in the filters and cells of their lists.
#pragma once

#include "game/player/YxItemData.h"

namespace game
{
struct YxCommonUIDefine
{
    DESCRIBED_NESTED_ENUM(UIScrollViewSortType, UICarPartsType, UICharacaterType)
    // The type of the record that a grid's cell shows.
    DESCRIBED_NESTED_ENUM(UIGridItemInfoType, tagShopItemInfo, S_CAR, S_CHARACTER)
    DESCRIBED_NESTED_ENUM(UIScrollViewListType, Car, Character)

    struct tagCarPartsStatUIInfo
    {
        YxCommonCarInfo::StatType statType = YxCommonCarInfo::StatType::None;
        float value = 0;
        float maxValue = 0;
    };
};

// The text key of a type's name, and its sprite. Type 0 means all.
std::string TypeKey(YxCommonUIDefine::UIScrollViewListType list, int32_t type);
std::string TypeIcon(YxCommonUIDefine::UIScrollViewListType list, int32_t type);
}    // namespace game
