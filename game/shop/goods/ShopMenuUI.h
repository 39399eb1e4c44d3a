// The shop's tabs and price buttons, and its model-only mode. Separate views list the cars and the
// drivers, and report which product is selected.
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
    static ShopMenuUI* Get() { return s_Instance.Get(); }    // null unless the shop is open

    engine::Handle<IShopView> currentShopView;

    ViewID ID() const override { return ViewID::ShopUI; }
    void Initialize() override;
    bool HandleBackButton() override;

    // --- for the views ---
    void SetCurrentShopMenu(ShopMenuType menu, IShopView& view, bool hasGoods);
    // `goods` is null if nothing is selected.
    void UpdateShopItemInfo(const tagShopItemInfo* goods, ShopListType listType);

    // --- buying ---
    void PressBtn_Price(YxCommonMoneyInfo::Type currency);
    void RefreshCurrentView();    // called after a successful purchase; shows a message

    // --- the view that shows only the model ---
    void SetShopViewMode();    // switches the model view on or off
    void ToggleModelView() override { SetShopViewMode(); }
    bool IsZoomed() const override { return CurrentViewMode == ShopViewMode::Zoomed; }
    glm::vec3 GetCurrentTransformInfo() const;    // the camera's position in the model view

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

    std::vector<engine::Handle<engine::Button>> viewTypeArr;        // one tab per entry of m_Views
    std::vector<engine::Handle<engine::SceneObject>> m_Views;       // initially inactive
    std::vector<engine::Handle<engine::Button>> listViewTypeArr;    // one tab per ShopListType
    engine::Handle<SlidingFilter> m_Filter;
    engine::Handle<engine::Button> goldType;
    engine::Handle<engine::Button> starType;
    engine::Handle<UILocalizedLabel> goldPrice;
    engine::Handle<UILocalizedLabel> starPrice;
    engine::Handle<engine::SceneObject> m_OwnedMark;
    engine::Handle<engine::SceneObject> soldOutObj;
    engine::Handle<UILocalizedLabel> soldoutLabel;
    // Hidden in the model view.
    std::vector<engine::Handle<engine::Widget>> m_ListAnchors;
    // Visible while the model view shows a driver.
    engine::Handle<engine::Widget> m_PoseAnchor;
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
