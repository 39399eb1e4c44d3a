/*
 * Runs the shop screen: it shows one view of goods at a time, remembers the selected product,
 * starts purchases and switches the model-only mode. A view that becomes active reports back
 * through UpdateShopItemInfo and SetCurrentShopMenu, and the latter makes it the currentShopView.
 * From then on the list tabs and refreshes drive it through IShopView. After a purchase the popup
 * calls RefreshCurrentView, and answering the message shown there rebuilds the list.
 */
#include "game/shop/goods/ShopMenuUI.h"

#include "engine/widget/control/Button.h"
#include "engine/widget/control/Toggle.h"
#include "game/core/logs/LogManager.h"
#include "game/data/YxGlobals.h"
#include "game/garage/filters/SlidingFilter.h"
#include "game/shop/goods/ShopPurchasePopupUI.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/tweens/YxWidgetTweenShortcuts.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(ShopMenuUI, viewTypeArr, m_Views, listViewTypeArr, m_Filter, goldType, starType, goldPrice,
         starPrice, m_OwnedMark, soldOutObj, soldoutLabel, m_ListAnchors, m_PoseAnchor,
         m_PoseButtons)
REQUIRED(ShopMenuUI, viewTypeArr, m_Views, listViewTypeArr, m_Filter, goldType, starType, goldPrice,
         starPrice, m_OwnedMark, soldOutObj, soldoutLabel, m_PoseAnchor)

static void StrikePose(DisplayAnimationType pose)
{
    const auto& showroom = YxGlobals::DisplayModelController;
    if (!showroom)
        return;
    showroom->Character()->DestoryAllParticle();
    showroom->StartInitCharacter();
    showroom->PlayCharacterAnimation(pose);
}

void ShopMenuUI::OnCreate()
{
    Super::OnCreate();
    // Views find the shop through this handle when they are enabled and do nothing if it is empty,
    // so it must be set before ShowView runs.
    s_Instance = this;
    WireButtons();
    m_Subscriptions.Add(ServerWait::WebClient(), &Web::OnGarageReloadedListeners,
                        {this, &ShopMenuUI::OnGarageReloaded});
}

void ShopMenuUI::OnDestroy()
{
    // The fade has to end first, or it could overwrite the alpha set below. The task bar doesn't
    // belong to this screen, so closing the shop in the model view must undo what that mode did to
    // it.
    m_Fading.Complete();
    if (engine::Widget* const taskBarRight = UIServices::taskBar->RightAnchor();
        taskBarRight && IsZoomed())
    {
        taskBarRight->SetAlpha(1);
        UIServices::taskBar->EnableTaskbarEffects(true);
    }
    Super::OnDestroy();
}

void ShopMenuUI::Initialize()
{
    Super::Initialize();
    YxUIMgr::Get()->SetBackground(YxBackground::Shop);
    LogManager::Get().SendLog(eLogIndex::ENTER_STORE);
    m_Filter->Reset();
    // A view that has already registered itself stays open if Initialize runs again.
    if (!currentShopView)
        ShowView(0);
}

void ShopMenuUI::WireButtons()
{
    // The index is captured by value and needs a partner in m_Views, because at() in ShowView
    // throws if there is none.
    for (size_t index = 0; index < viewTypeArr.size(); ++index)
        viewTypeArr[index]->m_OnClick.Set([this, index] { ShowView(index); });
    // The current tab is read at the click and passed by value, so it still names the tab being
    // left after InitView has changed the member.
    for (size_t index = 0; index < listViewTypeArr.size(); ++index)
        listViewTypeArr[index]->m_OnClick.Set(
            [this, index] { UpdateShopData(ShopListType(index), m_CurrentShopListType); });
    goldType->m_OnClick.Set([this] { PressBtn_Price(YxCommonMoneyInfo::Type::Gold); });
    starType->m_OnClick.Set([this] { PressBtn_Price(YxCommonMoneyInfo::Type::Star); });

    using enum DisplayAnimationType;
    constexpr std::array poses{Character_Greeting1, Character_Idle1, Character_Idle2};
    // Stops at the shorter of the two lists: with five buttons the last two do nothing, and with
    // two buttons the third pose can't be reached.
    for (size_t index = 0; index < std::min(poses.size(), m_PoseButtons.size()); ++index)
        m_PoseButtons[index]->m_OnClick.Set([pose = poses[index]] { StrikePose(pose); });
}

bool ShopMenuUI::HandleBackButton()
{
    // In the model view, the first press only returns to the list. It counts as handled even if
    // SetShopViewMode refuses to switch.
    if (!IsZoomed())
        return Super::HandleBackButton();
    SetShopViewMode();
    return true;
}

// --- views and tabs ---

void ShopMenuUI::ShowView(size_t index)
{
    const engine::Handle<engine::SceneObject> view = m_Views.at(index);
    if (view->IsActive())
        return;
    // The selection must be cleared before the view is activated, because the view reports its
    // first product while it is being enabled. Clearing it afterwards would lose that product.
    m_CurrentShopItemInfo.reset();
    goldType->Object().SetActive(false);
    m_OwnedMark->SetActive(false);
    for (const auto& other : m_Views)
        other->SetActive(false);
    view->SetActive(true);
}

// A view calls this at the end of its OnEnable. By then its UpdateShopItemInfo call has set
// m_CurrentShopListType, which both calls below rely on.
void ShopMenuUI::SetCurrentShopMenu(ShopMenuType menu, IShopView& view, bool hasGoods)
{
    m_CurrentShopMenu = menu;
    currentShopView = view;
    ShowListTab(m_CurrentShopListType);
    UpdateSoldoutMessage(!hasGoods, m_CurrentShopListType);
}

void ShopMenuUI::UpdateShopItemInfo(const tagShopItemInfo* goods, ShopListType listType)
{
    // Stored even without goods, so that a view can announce its tab before it has a product. Null
    // goods leave the earlier selection, prices and buttons as they are.
    m_CurrentShopListType = listType;
    if (!goods)
        return;
    goldType->Object().SetActive(!IsOwned(*goods));
    m_OwnedMark->SetActive(IsOwned(*goods));
    goldPrice->SetRawText(std::to_string(goods->sellGold));
    starPrice->SetRawText(std::to_string(goods->sellStar));
    m_CurrentShopItemInfo = *goods;
}

// The order matters: ResetUI clears the old cells, SortShopList fills in the new ones, and only
// then can InitView select the first.
void ShopMenuUI::UpdateShopData(ShopListType listType, ShopListType previous)
{
    ShowListTab(listType);
    currentShopView->ResetUI();
    currentShopView->SortShopList(listType);
    UpdateSoldoutMessage(!currentShopView->InitView(), previous);
}

void ShopMenuUI::ShowListTab(ShopListType listType) const
{
    // The buttons must be in the order of the enum. For Own, button 0 is switched off and button 1
    // on.
    for (size_t index = 0; index < listViewTypeArr.size(); ++index)
        listViewTypeArr[index]->Get<engine::Toggle>()->SetOn(ShopListType(index) == listType);
}

void ShopMenuUI::UpdateSoldoutMessage(bool soldOut, ShopListType listType)
{
    // An empty list hides the price button whatever the list type, but the sold-out object appears
    // only for Own.
    soldOutObj->SetActive(soldOut && listType == ShopListType::Own);
    if (!soldOut)
        return;
    soldoutLabel->SetText("Msg_ShopSoldOut");
    goldType->Object().SetActive(false);
}

// --- buying ---

void ShopMenuUI::PressBtn_Price(YxCommonMoneyInfo::Type currency)
{
    // A second finger can still press the button while the model view opens.
    if (!m_CurrentShopItemInfo || m_PurchasePopup || IsZoomed())
        return;
    // The popup gets its own copy of the product, so a later selection can't change what is being
    // bought.
    ShopPurchasePopupUI::ShopPurchasePopupInfo info(*m_CurrentShopItemInfo, currency);
    m_PurchasePopup = YxUIMgr::Get()->ShowPopup<ShopPurchasePopupUI>(std::move(info));
}

void ShopMenuUI::RefreshCurrentView()
{
    // The handle is emptied first, so PressBtn_Price and SetShopViewMode no longer see an open
    // popup. The caller is the popup that is destroyed here.
    YxUIMgr::Get()->DestroyUI(std::exchange(m_PurchasePopup, nullptr).Get());

    BasicPopupUI::PopupInfo info;
    info.titleText = "Text_PurchaseComplete";
    info.mainText = "Msg_PurchaseComplete";
    // The message may outlive the shop, so the callback holds a handle that it can test instead of
    // a bare pointer. Any answer counts as confirmation.
    info.buttonResponseCallback = [shop = engine::Handle(this)](PopupUI::ButtonReponse)
    {
        if (shop)
            shop->OnPurchaseConfirmed();
    };
    YxUIMgr::Get()->ShowPopup<BasicPopupUI>(std::move(info));
}

void ShopMenuUI::OnPurchaseConfirmed()
{
    // Whichever tab was open, the player ends up on Unowned. Own is passed as the previous tab, so
    // an empty list then shows the sold-out object.
    currentShopView->RefreshView();
    UpdateShopData(ShopListType::Unowned, ShopListType::Own);
}

// Refreshes the shop if the player now owns the selected product. This can happen if a purchase
// succeeded, but the server's reply was lost.
void ShopMenuUI::OnGarageReloaded()
{
    // An active price button means that the product wasn't owned when it was selected. For a
    // product that was already owned, a reload therefore leaves the list and the selection alone.
    if (!m_CurrentShopItemInfo || !goldType->Object().IsActive() ||
        !IsOwned(*m_CurrentShopItemInfo))
        return;
    YxUIMgr::Get()->DestroyUI(m_PurchasePopup.Get());
    UpdateShopData(m_CurrentShopListType, m_CurrentShopListType);
}

// --- the view that shows only the model ---

void ShopMenuUI::SetShopViewMode()
{
    if (m_PurchasePopup || IsClosing())
        return;
    // Everything below reads the new mode, so it has to change first. Coming from Normal, IsZoomed
    // is now true: the title offers the way back, the task bar's effects go off and the list fades
    // out.
    CurrentViewMode = IsZoomed() ? ShopViewMode::Normal : ShopViewMode::Zoomed;
    UIServices::taskBar->SetTitleText(IsZoomed() ? "Text_GoBack" : "Text_Shop");
    UIServices::taskBar->EnableTaskbarEffects(!IsZoomed());
    if (YxGlobals::DisplayModelController)
        YxGlobals::DisplayModelController->StartModelClickCamera(CameraPreset(CurrentViewMode));
    FadeForViewMode();
}

void ShopMenuUI::FadeForViewMode()
{
    // Stops a fade that is still running, so that after a quick second switch two sequences don't
    // drive the same alpha.
    m_Fading.Kill();
    m_Fading = engine::Sequence::Make();
    const auto fade = [this](engine::Widget* anchor, bool isSeen)
    {
        if (anchor)
            m_Fading.Join(YxWidgetTweenShortcuts::Fade(*anchor, isSeen ? 1 : 0, 0.35f));
    };
    for (const auto& anchor : m_ListAnchors)
        fade(anchor.Get(), !IsZoomed());
    fade(UIServices::taskBar->RightAnchor(), !IsZoomed());
    // The pose buttons only suit drivers. For cars their anchor isn't touched.
    if (m_CurrentShopMenu == ShopMenuType::Character)
        fade(m_PoseAnchor.Get(), IsZoomed());
}

std::string ShopMenuUI::CameraPreset(ShopViewMode mode) const
{
    const bool isCloseUp = mode == ShopViewMode::Zoomed;
    if (m_CurrentShopMenu == ShopMenuType::Car)
        return isCloseUp ? "ShopZoom_ClickVehicle" : "Shop_VehicleCamera";
    // Driver 3 gives ShopZoom_InCharacter3 close up and ShopZoom_OutCharacter3 otherwise. Without
    // a selection, index 0 is used.
    return engine::Format(isCloseUp ? "ShopZoom_InCharacter{0}" : "ShopZoom_OutCharacter{0}",
                          m_CurrentShopItemInfo ? m_CurrentShopItemInfo->itemIndex : 0);
}

glm::vec3 ShopMenuUI::GetCurrentTransformInfo() const
{
    const auto& showroom = YxGlobals::DisplayModelController;
    // Asks for the close-up preset even in normal mode. The result is the origin if there is no
    // showroom, the name isn't a known key or the showroom has no such preset.
    const auto key = CameraTransformConfig::ParseKey(CameraPreset(ShopViewMode::Zoomed));
    const TransformConfigInfo* const preset =
        showroom && key ? showroom->GetTransformInfo(*key) : nullptr;
    return preset ? preset->_position : glm::vec3(0);
}
}    // namespace game
