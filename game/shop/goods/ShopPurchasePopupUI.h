// Shows the product, its price and the remaining balance, and sends the purchase. The server
// decides whether the player can afford it.
#pragma once

#include "game/screens/ServerWait.h"
#include "game/shop/goods/ShopGoods.h"
#include "game/showroom/PopupModel.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace engine
{
class Sprite;
class TextureWidget;
}    // namespace engine

namespace game
{
class ShopPurchasePopupUI : public BasicPopupUI
{
    COMPONENT(ShopPurchasePopupUI, BasicPopupUI)

public:
    struct ShopPurchasePopupInfo : PopupInfo
    {
        explicit ShopPurchasePopupInfo(tagShopItemInfo goods = {},
                                       YxCommonMoneyInfo::Type money = {});

        tagShopItemInfo shopItemInfo;
        YxCommonMoneyInfo::Type moneyType;
    };

    using BasicPopupUI::Initialize;
    // Closes the popup if there are no settings.
    void Initialize(const BasePopupInfo* settings) override;
    void OnPressDefaultButtons(ButtonReponse response) override;
    bool HandleBackButton() override;

protected:
    void PreClose() override;

private:
    void SetPurchaseInfo();
    void SetPriceInfo();
    engine::Routine SetModelView();
    void OnPurchase(bool isBought);

    engine::Handle<UILocalizedLabel> ownPrice;
    engine::Handle<UILocalizedLabel> price;
    engine::Handle<UILocalizedLabel> afterPrice;
    engine::Colour m_ShortColour;    // colour of afterPrice if the player has too little money
    std::vector<engine::Handle<engine::Sprite>> m_MoneyIcons;
    engine::Handle<engine::SceneObject> carUIBase;
    engine::Handle<engine::SceneObject> characaterUIBase;
    engine::Handle<engine::TextureWidget> modelTexture;
    engine::Handle<YxDragRotator> modelDragRotator;

    ShopPurchasePopupInfo m_PopupInfo;
    PopupModel m_Model;
    ServerWait m_Wait;
};
}    // namespace game
