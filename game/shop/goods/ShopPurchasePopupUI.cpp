/*
 * Fills the popup from its own copy of the chosen product and sends the purchase to the server.
 * Initialize shows the stats or skills and the prices at once, but leaves the model to a routine
 * that waits first. OK sends a request, and the answer arrives in OnPurchase, which passes a
 * success on to ShopMenuUI; that in turn destroys this popup. PreClose ends the model, whether or
 * not the routine got as far as showing it.
 */
#include "game/shop/goods/ShopPurchasePopupUI.h"

#include "engine/widget/control/Button.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/core/text/UtilEnum.h"
#include "game/data/YxGlobals.h"
#include "game/garage/panels/YxCarStatUIInfo.h"
#include "game/garage/panels/YxCharacterSkillUIInfoManager.h"
#include "game/shop/goods/ShopMenuUI.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/showroom/YxDragRotator.h"
#include "game/ui/Layouts.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(ShopPurchasePopupUI, ownPrice, price, afterPrice, m_ShortColour, m_MoneyIcons, carUIBase,
         characaterUIBase, modelTexture, modelDragRotator)
REQUIRED(ShopPurchasePopupUI, ownPrice, price, afterPrice, carUIBase, characaterUIBase,
         modelTexture, modelDragRotator)

ShopPurchasePopupUI::ShopPurchasePopupInfo::ShopPurchasePopupInfo(tagShopItemInfo goods,
                                                                  YxCommonMoneyInfo::Type money)
    : shopItemInfo(std::move(goods)), moneyType(money)
{
    buttonLayout = ButtonLayout::OK_Cancel_Close;
    titleText = "Text_Buy";
    okTextKey = "Text_Buy";
}

void ShopPurchasePopupUI::Initialize(const BasePopupInfo* settings)
{
    if (!settings)
        return DestroyUI();
    Super::Initialize(settings);
    // The copy must exist before the calls below, which read only m_PopupInfo. SetModelView still
    // reads it after its delay, when the caller's settings may be gone.
    m_PopupInfo = *Read<ShopPurchasePopupInfo>(settings);
    // The chosen layout includes a cancel button, but this popup offers only OK and close.
    if (cancelButton)
        cancelButton->Object().SetActive(false);
    SetPurchaseInfo();
    SetPriceInfo();
    Run(SetModelView());
}

void ShopPurchasePopupUI::SetPurchaseInfo()
{
    const tagShopItemInfo& goods = m_PopupInfo.shopItemInfo;
    const bool isDriver = goods.menuType == ShopMenuType::Character;
    const engine::SceneObject* const panel =
        isDriver ? InstantiateLayout("CharacterSkill_Purchase", *characaterUIBase)
                 : InstantiateLayout("UI_Prefabs/Shop/PurchaseStats", *carUIBase);
    // Without a panel the popup still works, just without stats or skills.
    if (panel && isDriver)
        panel->Get<YxCharacterSkillUIInfoManager>()->SetSkillInfo(goods.itemIndex, true);
    else if (panel)
        panel->Get<YxCarStatUIInfo>()->SetCarPartsStatInfo(SharedTableOf(goods.shopType),
                                                           goods.itemIndex);
}

void ShopPurchasePopupUI::SetPriceInfo()
{
    const bool isPricedInStars = m_PopupInfo.moneyType == YxCommonMoneyInfo::Type::Star;
    const int64_t cost =
        isPricedInStars ? m_PopupInfo.shopItemInfo.sellStar : m_PopupInfo.shopItemInfo.sellGold;
    const int64_t balance =
        YxAccountInfo::GetUserMoneyByType(isPricedInStars ? MoneyType::Diamond : MoneyType::Gold);
    ownPrice->SetRawText(std::to_string(balance));
    price->SetRawText(std::to_string(cost));
    // This can be negative: a balance of 300 and a cost of 500 show -200 in m_ShortColour. If both
    // are equal, it shows 0 in the normal colour. OK stays available either way.
    afterPrice->SetRawText(std::to_string(balance - cost));
    if (balance < cost)
        afterPrice->SetColour(m_ShortColour);
    for (const auto& icon : m_MoneyIcons)
        icon->SetSpriteName(UtilEnum::GetString(m_PopupInfo.moneyType, false));
}

engine::Routine ShopPurchasePopupUI::SetModelView()
{
    using enum CameraTransformConfig::eKey;
    modelTexture->Object().SetActive(false);
    co_await engine::RealSeconds(PopupModel::ShowDelay);
    // The popup may have begun to close during the delay. Showing the model now would come after
    // PreClose has ended it, and nothing would end it again.
    if (IsClosing())
        co_return;
    modelTexture->Object().SetActive(true);
    const bool isDriver = m_PopupInfo.shopItemInfo.menuType == ShopMenuType::Character;
    // The controller is used without a null check, so this relies on Show returning false if there
    // is no showroom.
    if (m_Model.Show(*modelTexture, *modelDragRotator))
        YxGlobals::DisplayModelController->UpdatePopupCamera(isDriver ? PopupCamera_Character
                                                                      : Popupcamera_Vehicle);
}

void ShopPurchasePopupUI::PreClose()
{
    Super::PreClose();
    m_Model.End();
}

// --- the buttons ---

void ShopPurchasePopupUI::OnPressDefaultButtons(ButtonReponse response)
{
    // Prevents a second press from sending a second purchase. Close and back are ignored as well
    // until the server has answered.
    if (IsClosing() || m_Wait.IsWaiting())
        return;
    if (response != ButtonReponse::OK)
        return DestroyUI();
    // Nothing is sent if ForWeb returns null. The request names the product by its row in the shop
    // table, buyIndex, and not by itemIndex.
    if (Web* const web =
            m_Wait.ForWeb(&Web::OnPurchaseListeners, {this, &ShopPurchasePopupUI::OnPurchase}))
        web->ReqBuyItem(m_PopupInfo.shopItemInfo.shopType, m_PopupInfo.shopItemInfo.buyIndex);
}

bool ShopPurchasePopupUI::HandleBackButton()
{
    // Back follows the same rules as the close button. It counts as handled even if it is ignored
    // because a purchase is under way.
    OnPressDefaultButtons(ButtonReponse::Close);
    return true;
}

// If the purchase is refused, the popup stays open for another try.
void ShopPurchasePopupUI::OnPurchase(bool isBought)
{
    // This call destroys the popup, so nothing may follow it that uses the popup's members.
    if (isBought && ShopMenuUI::Get())
        ShopMenuUI::Get()->RefreshCurrentView();
}
}    // namespace game
