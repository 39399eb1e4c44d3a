/*
 * Sorts or filters a grid's cells by the type in their records. With Compare, a press sorts
 * iteminfoGrid directly. With Remove, it goes to the owner, which hands its cells to
 * RemoveItemInfo and gets them back with flags through RefreshGridItemInfo; the hiding is the
 * owner's job. SetSortInfo must come first, since it supplies the owner, the kind of record and
 * the type to filter by.
 */
#include "game/garage/filters/YxUIScrollViewSort.h"

#include "engine/widget/control/Toggle.h"
#include "game/data/tagShopItemInfo.h"
#include "game/ui/lists/YxUIGridAssist.h"

namespace game
{
namespace
{
// Takes the field from the first component that shows this kind of record and has one. Components
// for other records or without info are passed over; if none is left, the result is nullopt.
template <class Record, class Field>
std::optional<int32_t> FieldOfCell(const engine::SceneObject& cell, Field field)
{
    for (const engine::Component* const component : cell.Components())
        if (const auto* const filled = dynamic_cast<const YxUIGridItemInfo<Record>*>(component);
            filled && filled->GetItemInfo())
            return *filled->GetItemInfo().*field;
    return std::nullopt;
}

// Returns nullopt for a cell that only pads the grid.
std::optional<int32_t> TypeOfCell(const engine::SceneObject& cell,
                                  YxUIScrollViewSort::Records records)
{
    // The kind must match the grid: with S_CAR, a cell that holds an S_CHARACTER counts as empty.
    switch (records)
    {
    case YxUIScrollViewSort::Records::tagShopItemInfo:
        return FieldOfCell<tagShopItemInfo>(cell, &tagShopItemInfo::itemType);
    case YxUIScrollViewSort::Records::S_CAR:
        return FieldOfCell<YxNetwork::S_CAR>(cell, &YxNetwork::S_CAR::type);
    case YxUIScrollViewSort::Records::S_CHARACTER:
        return FieldOfCell<YxNetwork::S_CHARACTER>(cell, &YxNetwork::S_CHARACTER::type);
    }
    return std::nullopt;
}
}    // namespace

DESCRIBE(GridOwner)
DESCRIBE(YxUIScrollViewSort, sortType, iteminfoGrid, _spriteIcon, PressBtn_SortType)

void YxUIScrollViewSort::SetSortInfo(GridOwner& gridOwner, Records records, int32_t sortIndex)
{
    m_MainClass = gridOwner;
    m_GridItemType = records;
    m_SortIndex = sortIndex;
}

void YxUIScrollViewSort::SetIcon(const std::string& iconName)
{
    if (_spriteIcon)
        _spriteIcon->SetSpriteName(iconName);
}

void YxUIScrollViewSort::PressBtn_SortType()
{
    // Selecting a toggle also calls this for the toggle that it switches off. Ignore that call.
    const engine::Toggle* const changed = engine::Toggle::Current();
    // If no toggle is changing, the press counts as well. Without a grid the button does nothing,
    // even with Remove, which doesn't use the grid itself.
    if (!iteminfoGrid || (changed && (&changed->Object() != &Object() || !changed->IsOn())))
        return;
    if (sortType == ScrollViewSortType::Compare)
        CompareItemInfo();
    else if (m_MainClass)
        m_MainClass->RemoveGridItemList(Object());
}

void YxUIScrollViewSort::CompareItemInfo()
{
    // Cells without a type get the largest number and so end up last: types 3, none, 1 become 1,
    // 3, none. The record kind is captured by value, so the comparison that the grid keeps doesn't
    // depend on this button.
    const auto sortKey = [records = m_GridItemType](const engine::SceneObject& cell)
    { return TypeOfCell(cell, records).value_or(std::numeric_limits<int32_t>::max()); };
    iteminfoGrid->SetComparison(
        [sortKey](const engine::SceneObject& first, const engine::SceneObject& second)
        { return sortKey(first) < sortKey(second); });
    iteminfoGrid->LayOut();
}

void YxUIScrollViewSort::RemoveItemInfo(const std::vector<Cell>& cells)
{
    CellFilterFlags filterFlags;
    for (const Cell& cell : cells)
    {
        const std::optional<int32_t> type = cell ? TypeOfCell(*cell, m_GridItemType) : std::nullopt;
        const auto isFlagOfCell = [&](const auto& flag) { return flag.first == cell; };
        // Null and empty cells get no entry, and a cell that is passed twice gets only one. For a
        // button of type 2, a cell of type 1 is flagged true and one of type 2 false; for type 0
        // all flags are false.
        if (type && std::ranges::none_of(filterFlags, isFlagOfCell))
            filterFlags.emplace_back(cell, m_SortIndex != 0 && *type != m_SortIndex);
    }
    if (m_MainClass)
        m_MainClass->RefreshGridItemInfo(sortType, filterFlags);
}
}    // namespace game
