// A list of goods in the shop: their cards, the filter above them, and a panel that describes the
// selected product. The view that was activated last is the shop's current one.
#pragma once

#include "game/shop/goods/IShopView.h"

namespace game
{
class YxUIGridAssist;
class YxUIGridShopItemInfo;
class YxUIScrollViewAssist;

class YxShopView : public IShopView
{
    COMPONENT(YxShopView, IShopView)

public:
    void ResetUI() override;
    void SortShopList(ShopListType listType) override;
    bool InitView() override;
    void RefreshView() override;
    void UpdateShopItemInfo(engine::SceneObject& cell, tagShopItemInfo goods) override;
    void RemoveGridItemList(engine::SceneObject& button) override;
    void RefreshGridItemInfo(YxUIScrollViewSort::ScrollViewSortType kind,
                             const YxUIScrollViewSort::CellFilterFlags& filterFlags) override;

protected:
    void OnEnable() override;

    // --- differences between cars and drivers ---
    virtual ShopMenuType MenuType() const = 0;
    virtual engine::Component* ProductPanel() const = 0;           // can be null
    virtual bool ShowProduct(const tagShopItemInfo& goods) = 0;    // false if its data is missing
    // Plays the entrance animation of the showroom's model.
    virtual void PlayEntrance() = 0;

    engine::Handle<YxUIGridAssist> gridAssist;

private:
    std::vector<tagShopItemInfo> GetShopItemInfoList() const;
    std::vector<engine::Handle<engine::SceneObject>>
    LayOut(const std::vector<tagShopItemInfo>& goods);
    void Fill(YxUIGridShopItemInfo& cell) const;
    bool SelectFirst();
    void ShowPanel(bool isShown) const;
    void HideProduct() const;
    void SetUpFilter();

    engine::Handle<YxUIScrollViewAssist> scrollViewAssist;
    ShopListType m_CurrentListType = ShopListType::Unowned;
};
}    // namespace game
