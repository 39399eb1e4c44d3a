// What the shop asks of the list of goods that it shows.
#pragma once

#include "game/data/tagShopItemInfo.h"
#include "game/garage/filters/YxUIScrollViewSort.h"

namespace game
{
// The two tabs list the same goods: the first with their prices, the second without.
DESCRIBED_ENUM(ShopListType, Unowned, Own)

class IShopView : public GridOwner
{
    COMPONENT(IShopView, GridOwner)

public:
    virtual void ResetUI() = 0;    // no filter, no cells, no panel and no model
    virtual void SortShopList(ShopListType listType) = 0;
    virtual bool InitView() = 0;       // selects the first goods; false if there are none
    virtual void RefreshView() = 0;    // the cells anew, and the first selected
    virtual void UpdateShopItemInfo(engine::SceneObject& cell, tagShopItemInfo goods) = 0;
};
}    // namespace game
