// The shop's interface to the list of goods that it shows.
#pragma once

#include "game/data/tagShopItemInfo.h"
#include "game/garage/filters/YxUIScrollViewSort.h"

namespace game
{
// The shop's tabs. Both list all goods. Unowned also shows the prices of goods that the player
// doesn't own yet.
DESCRIBED_ENUM(ShopListType, Unowned, Own)

class IShopView : public GridOwner
{
    COMPONENT(IShopView, GridOwner)

public:
    virtual void ResetUI() = 0;    // clears filter, cells, panel and model
    virtual void SortShopList(ShopListType listType) = 0;
    virtual bool InitView() = 0;       // selects the first product; false if there is none
    virtual void RefreshView() = 0;    // refills the cells and selects the first
    virtual void UpdateShopItemInfo(engine::SceneObject& cell, tagShopItemInfo goods) = 0;
};
}    // namespace game
