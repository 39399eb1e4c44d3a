// What the lists of cars and drivers share: their types, as filters and cells show them.
#pragma once

#include "game/player/YxItemData.h"

namespace game
{
struct YxCommonUIDefine
{
    DESCRIBED_NESTED_ENUM(UIScrollViewSortType, UICarPartsType, UICharacaterType)     // whose types
    DESCRIBED_NESTED_ENUM(UIGridItemInfoType, tagShopItemInfo, S_CAR, S_CHARACTER)    // of a cell
    DESCRIBED_NESTED_ENUM(UIScrollViewListType, Car, Character)

    struct tagCarPartsStatUIInfo
    {
        YxCommonCarInfo::StatType statType = YxCommonCarInfo::StatType::None;
        float value = 0;
        float maxValue = 0;
    };
};

// The key of a type's name, and its sprite. Type 0 stands for all.
std::string TypeKey(YxCommonUIDefine::UIScrollViewListType list, int32_t type);
std::string TypeIcon(YxCommonUIDefine::UIScrollViewListType list, int32_t type);
}    // namespace game
