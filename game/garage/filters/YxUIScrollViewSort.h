// One button of a YxUIScrollViewAssist. A sort button orders the grid's cells by type. A filter
// button leaves the cells to the screen that owns the grid, which lists two methods:
//
//     RemoveGridItemList(engine::SceneObject* button)     hands all cells to RemoveItemInfo
//     RefreshGridItemInfo(ScrollViewSortType, Marks)      keeps those that are marked false
#pragma once

#include "engine/widget/layout/Grid.h"
#include "engine/widget/picture/Sprite.h"
#include "game/garage/filters/YxCommonUIDefine.h"

namespace game
{
class YxUIScrollViewSort : public engine::Component
{
    COMPONENT(YxUIScrollViewSort, engine::Component)

public:
    DESCRIBED_NESTED_ENUM(ScrollViewSortType, Compare, Remove)
    using Types = YxCommonUIDefine::UIScrollViewSortType;
    using Records = YxCommonUIDefine::UIGridItemInfoType;
    using Cell = engine::Handle<engine::SceneObject>;
    using Marks = std::vector<std::pair<Cell, bool>>;    // in the cells' order; true: filtered out

    ScrollViewSortType sortType = ScrollViewSortType::Remove;
    engine::Handle<engine::Grid> iteminfoGrid;

    void SetSortInfo(engine::Component& mainClass, Records records, int32_t sortIndex);
    void SetIcon(const std::string& iconName);

    void PressBtn_SortType();
    void CompareItemInfo();    // empty cells come last
    void RemoveItemInfo(const std::vector<Cell>& cells);

private:
    engine::Handle<engine::Sprite> _spriteIcon;

    engine::Handle<engine::Component> m_MainClass;
    Records m_GridItemType = Records::tagShopItemInfo;
    int32_t m_SortIndex = 0;    // the type that it stands for; 0: all
};
}    // namespace game
