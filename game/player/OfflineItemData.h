// The copies of bodies and spoilers that OfflineDataMgr stores.
#pragma once

#include "game/player/YxItemData.h"

namespace game
{
// Flattens an item type, a body or a spoiler into a plain aggregate whose strings are its own,
// with the derived copies adding one field to the shared five.
struct OfflineItemData
{
    static OfflineItemData Convert(const YxItemData& data)
    {
        // Values are matched by position, so the order must follow the fields below. Swapping two
        // of the strings would still compile.
        return {data.Index(), data.Name(), data.Comment(), data.Icon(), data.Type()};
    }

    int32_t Index = 0;
    std::string Name;
    std::string Comment;
    std::string Icon;
    int32_t Type = 0;
};

struct OfflineBodyItemData : OfflineItemData
{
    static OfflineBodyItemData Convert(const YxBodyItemData& data)
    {
        // The base part counts as the first element of the aggregate, so it comes before BodyType.
        return {OfflineItemData::Convert(data), data.BodyType()};
    }

    YxCommonCarInfo::Type BodyType = YxCommonCarInfo::Type::None;
};

struct OfflineSpoilerItemData : OfflineItemData
{
    static OfflineSpoilerItemData Convert(const YxSpoilerItemData& data)
    {
        return {OfflineItemData::Convert(data), data.Grade()};
    }

    YxCommonCarInfo::Grade Grade = YxCommonCarInfo::Grade::None;
};
}    // namespace game
