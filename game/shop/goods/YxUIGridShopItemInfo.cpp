/*
 * Fills in one product card of the shop's grid and reports a press on it to the shop's current
 * view. The setters each write one part of the card and skip it if the template left it out. A
 * press goes from the button through PressBtn_SelectItemInfo to the view's UpdateShopItemInfo,
 * along with the card's object and its product.
 */
#include "game/shop/goods/YxUIGridShopItemInfo.h"

#include "engine/widget/control/Button.h"
#include "game/core/text/UtilEnum.h"
#include "game/shop/goods/ShopMenuUI.h"
#include "game/ui/widgets/AnySprite.h"
#include "game/ui/widgets/TableText.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(YxUIGridShopItemInfo, emptyBase, notEmptyBase, info, price, priceType, itemType, thumbnail,
         m_PortraitSize, selected, haveItem)

void YxUIGridShopItemInfo::OnEnable()
{
    if (engine::Button* const button = Get<engine::Button>())
        button->m_OnClick.Set({this, &YxUIGridShopItemInfo::PressBtn_SelectItemInfo});
}

void YxUIGridShopItemInfo::OnStart()
{
    // An empty card shows only its empty base and can't be pressed. This class reads isEmpty only
    // here, so it must be set before OnStart runs; a later change doesn't switch the bases or the
    // button.
    if (emptyBase)
        emptyBase->SetActive(isEmpty);
    if (notEmptyBase)
        notEmptyBase->SetActive(!isEmpty);
    if (engine::Button* const button = Get<engine::Button>())
        button->SetEnabled(!isEmpty);
}

void YxUIGridShopItemInfo::SetName(const std::string& name)
{
    if (info)
        ShowTableText(*info, name);
}

void YxUIGridShopItemInfo::SetType(YxCommonUIDefine::UIScrollViewListType listType, int32_t type)
{
    if (itemType)
        itemType->SetSpriteName(TypeIcon(listType, type));
    if (thumbnail && listType == YxCommonUIDefine::UIScrollViewListType::Character)
        thumbnail->SetSize(m_PortraitSize);
}

void YxUIGridShopItemInfo::SetPrice(ShopListType listType, int32_t amount,
                                    YxCommonMoneyInfo::Type money)
{
    if (!price)
        return;
    // For an owned product, the amount is still written, but to a hidden label.
    price->Object().SetActive(listType == ShopListType::Unowned);
    price->SetRawText(std::to_string(amount));
    if (!priceType)
        return;
    priceType->Object().SetActive(listType == ShopListType::Unowned);
    priceType->SetSpriteName(UtilEnum::GetString(money, false));
}

// Keeps the template's image if no atlas has the sprite.
void YxUIGridShopItemInfo::SetImg(const std::string& spriteName)
{
    if (thumbnail)
        SetSpriteFromAnyAtlas(*thumbnail, spriteName);
}

void YxUIGridShopItemInfo::SetSelected(bool isSelected)
{
    if (selected)
        selected->Object().SetActive(isSelected);
}

void YxUIGridShopItemInfo::SetHaveItem(bool isHave)
{
    if (haveItem)
        haveItem->SetActive(isHave);
}

void YxUIGridShopItemInfo::PressBtn_SelectItemInfo()
{
    // The press is ignored if the shop has no current view or the card has no product.
    const ShopMenuUI* const shop = ShopMenuUI::Get();
    if (shop && shop->currentShopView && GetItemInfo())
        shop->currentShopView->UpdateShopItemInfo(Object(), *GetItemInfo());
}
}    // namespace game
