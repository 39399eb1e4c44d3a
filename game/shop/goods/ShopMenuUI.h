// The frame around the goods: the tabs, the price buttons, and the view of the model alone. What is
// for sale is listed by a view, of cars or of drivers, which reports the selected goods.
#pragma once

#include "engine/tween/Sequence.h"
#include "game/screens/Subscriptions.h"
#include "game/shop/goods/IShopView.h"
#include "game/shop/goods/ShopGoods.h"
#include "game/showroom/ShowroomMenu.h"
#include "game/ui/screens/MenuUI.h"

namespace engine
{
class Button;
class Widget;
}    // namespace engine

namespace game
{
class ShopPurchasePopupUI;
class SlidingFilter;
class UILocalizedLabel;

DESCRIBED_ENUM(ShopViewMode, Normal, Zoomed)

class ShopMenuUI : public MenuUI, public ShowroomMenu
{
    COMPONENT(ShopMenuUI, MenuUI)

public:
    static ShopMenuUI* Get() { return s_Instance.Get(); }    // none unless it is open

    engine::Handle<IShopView> currentShopView;

    ViewID ID() const override { return ViewID::ShopUI; }
    void Initialize() override;
    bool HandleBackButton() override;

    // --- for the views ---
    void SetCurrentShopMenu(ShopMenuType menu, IShopView& view, bool hasGoods);
    void UpdateShopItemInfo(const tagShopItemInfo* goods, ShopListType listType);    // or none

    // --- buying ---
    void PressBtn_Price(YxCommonMoneyInfo::Type currency);
    void RefreshCurrentView();    // after a purchase that has succeeded: says so

    // --- the model alone ---
    void SetShopViewMode();    // there, or back
    void ToggleModelView() override { SetShopViewMode(); }
    bool IsZoomed() const override { return CurrentViewMode == ShopViewMode::Zoomed; }
    glm::vec3 GetCurrentTransformInfo() const;    // where the camera goes for it

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    void WireButtons();
    void ShowView(size_t index);
    void UpdateShopData(ShopListType listType, ShopListType previous);
    void ShowListTab(ShopListType listType) const;
    void UpdateSoldoutMessage(bool soldOut, ShopListType listType);
    void OnPurchaseConfirmed();
    void OnGarageReloaded();

    std::string CameraPreset(ShopViewMode mode) const;
    void FadeForViewMode();

    inline static engine::Handle<ShopMenuUI> s_Instance;

    std::vector<engine::Handle<engine::Button>> viewTypeArr;        // the tabs of the views,
    std::vector<engine::Handle<engine::SceneObject>> m_Views;       // which start inactive
    std::vector<engine::Handle<engine::Button>> listViewTypeArr;    // a tab for each ShopListType
    engine::Handle<SlidingFilter> m_Filter;
    engine::Handle<engine::Button> goldType;
    engine::Handle<engine::Button> starType;
    engine::Handle<UILocalizedLabel> goldPrice;
    engine::Handle<UILocalizedLabel> starPrice;
    engine::Handle<engine::SceneObject> m_OwnedMark;    // in the place of the gold button
    engine::Handle<engine::SceneObject> soldOutObj;
    engine::Handle<UILocalizedLabel> soldoutLabel;
    std::vector<engine::Handle<engine::Widget>> m_ListAnchors;    // all that the model view hides
    engine::Handle<engine::Widget> m_PoseAnchor;                  // only in a driver's model view
    std::vector<engine::Handle<engine::Button>> m_PoseButtons;

    ShopMenuType m_CurrentShopMenu = ShopMenuType::Car;
    std::optional<tagShopItemInfo> m_CurrentShopItemInfo;
    ShopListType m_CurrentShopListType = ShopListType::Unowned;
    ShopViewMode CurrentViewMode = ShopViewMode::Normal;
    engine::Handle<ShopPurchasePopupUI> m_PurchasePopup;
    engine::Sequence m_Fading;
    Subscriptions m_Subscriptions;
};
}    // namespace game
