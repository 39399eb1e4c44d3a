// The card of a product in the shop's grid. A template can leave out any of its parts.
#pragma once

#include "game/garage/filters/YxCommonUIDefine.h"
#include "game/shop/goods/IShopView.h"
#include "game/shop/goods/ShopGoods.h"
#include "game/ui/lists/YxUIGridAssist.h"

namespace engine
{
class Sprite;
}

namespace game
{
class UILocalizedLabel;

class YxUIGridShopItemInfo : public YxUIGridItemInfo<tagShopItemInfo>
{
    COMPONENT(YxUIGridShopItemInfo, engine::Component)

public:
    void SetName(const std::string& name);
    void SetType(YxCommonUIDefine::UIScrollViewListType listType, int32_t type);
    // The price isn't shown for ShopListType::Own.
    void SetPrice(ShopListType listType, int32_t amount, YxCommonMoneyInfo::Type money);
    void SetImg(const std::string& spriteName);
    void SetSelected(bool isSelected);
    void SetHaveItem(bool isHave);

protected:
    void OnEnable() override;
    void OnStart() override;

private:
    void PressBtn_SelectItemInfo();

    engine::Handle<engine::SceneObject> emptyBase;
    engine::Handle<engine::SceneObject> notEmptyBase;
    engine::Handle<UILocalizedLabel> info;    // the product's name
    engine::Handle<UILocalizedLabel> price;
    engine::Handle<engine::Sprite> priceType;
    engine::Handle<engine::Sprite> itemType;
    engine::Handle<engine::Sprite> thumbnail;
    // The thumbnail's size if it shows a driver.
    glm::vec2 m_PortraitSize{100};
    engine::Handle<engine::Sprite> selected;
    engine::Handle<engine::SceneObject> haveItem;
};
}    // namespace game
