// One button of a YxUIScrollViewAssist. With the sortType Compare, it orders the grid's cells by
// type. With Remove, it lets the screen that owns the grid filter them.
#pragma once

#include "engine/widget/layout/Grid.h"
#include "engine/widget/picture/Sprite.h"
#include "game/garage/filters/YxCommonUIDefine.h"

namespace game
{
class GridOwner;

class YxUIScrollViewSort : public engine::Component
{
    COMPONENT(YxUIScrollViewSort, engine::Component)

public:
    DESCRIBED_NESTED_ENUM(ScrollViewSortType, Compare, Remove)
    using Types = YxCommonUIDefine::UIScrollViewSortType;
    using Records = YxCommonUIDefine::UIGridItemInfoType;
    using Cell = engine::Handle<engine::SceneObject>;
    // The filled cells in their order, each with a flag that is true if the filter hides the cell.
    using CellFilterFlags = std::vector<std::pair<Cell, bool>>;

    ScrollViewSortType sortType = ScrollViewSortType::Remove;
    engine::Handle<engine::Grid> iteminfoGrid;

    void SetSortInfo(GridOwner& gridOwner, Records records, int32_t sortIndex);
    void SetIcon(const std::string& iconName);

    void PressBtn_SortType();
    void CompareItemInfo();    // sorts the grid by type, empty cells last
    void RemoveItemInfo(const std::vector<Cell>& cells);

private:
    engine::Handle<engine::Sprite> _spriteIcon;

    engine::Handle<GridOwner> m_MainClass;
    Records m_GridItemType = Records::tagShopItemInfo;
    int32_t m_SortIndex = 0;    // the button's type; 0 for all
};

// A screen whose grid is filtered by YxUIScrollViewSort buttons.
class GridOwner : public engine::Component
{
    COMPONENT(GridOwner, engine::Component)

public:
    // Passes all cells to the button's RemoveItemInfo.
    virtual void RemoveGridItemList(engine::SceneObject& button) = 0;
    // `kind` is the button's sortType. For Remove, shows only the cells whose flag in `filterFlags`
    // is false.
    virtual void RefreshGridItemInfo(YxUIScrollViewSort::ScrollViewSortType kind,
                                     const YxUIScrollViewSort::CellFilterFlags& filterFlags) = 0;
};
}    // namespace game
