// Definitions shared by the lists of cars and drivers, their filters and the stats panel.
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

// Return the text key of a type's name and the name of its icon. Type 0 stands for all types.
std::string TypeKey(YxCommonUIDefine::UIScrollViewListType list, int32_t type);
std::string TypeIcon(YxCommonUIDefine::UIScrollViewListType list, int32_t type);
}    // namespace game
