// Items that represent others: bundles, and sets of kart parts.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"

namespace game
{
struct tagItemsInfo
{
    int32_t m_nId = 0;
    int32_t m_nTargetItemId = 0;
    int32_t m_nQuantity = 0;

    static std::span<const TableColumn> Columns();
};

class HbCSVItemsInfo : public YxCSVLoadBase<tagItemsInfo, &tagItemsInfo::m_nId>
{
public:
    HbCSVItemsInfo() : YxCSVLoadBase("cs_Items") {}

    const tagItemsInfo* GetValue(int32_t id) const { return m_data.Find(id); }

    // The item in the row with this id, and its quantity. 0 if there is no such row.
    int32_t GetItemID(int32_t id) const;
    int32_t GetItemQuantity(int32_t id) const;
    int32_t GetSameItemsIDQuantity(int32_t id) const { return GetItemQuantity(id); }
};

struct tagSetItemInfo
{
    int32_t SetID = 0;
    int32_t SetType = 0;    // 1: body, spoiler and wheels are one piece
    int32_t BodyID = 0;
    int32_t SpoilerID = 0;
    int32_t WheelID = 0;
    int32_t displayPartsID = 0;
    int32_t affectID = 0;

    static std::span<const TableColumn> Columns();
};

class HbCSVSetItemInfo : public YxCSVLoadBase<tagSetItemInfo, &tagSetItemInfo::SetID>
{
public:
    HbCSVSetItemInfo() : YxCSVLoadBase("cs_CarPartsSetItem") {}

    const tagSetItemInfo* GetValue(int32_t set) const { return m_data.Find(set); }
    bool IsAllInOneParts(int32_t set) const;
};
}    // namespace game
