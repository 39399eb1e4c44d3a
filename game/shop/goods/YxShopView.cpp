/*
 * Fills the grid with cards for a menu's goods, selects one, and passes the selection to the
 * product panel, the showroom and ShopMenuUI. OnEnable prepares the filter, fills the grid,
 * selects the first card and then registers the view with the shop. All changes of the cards go
 * through LayOut, which gets either the full list or the part that the filter kept.
 * m_CurrentListType must be set before that, because Fill reads it to choose how a price is shown.
 */
#include "game/shop/goods/YxShopView.h"

#include "engine/base/Format.h"
#include "game/data/YxGlobals.h"
#include "game/garage/filters/YxUIScrollViewAssist.h"
#include "game/shop/goods/ShopMenuUI.h"
#include "game/shop/goods/YxUIGridShopItemInfo.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/ui/config/YxUIConst.h"

namespace game
{
using engine::SceneObject;

DESCRIBE(IShopView)
DESCRIBE(YxShopView, scrollViewAssist, gridAssist)
REQUIRED(YxShopView, scrollViewAssist, gridAssist)

void YxShopView::OnEnable()
{
    ShopMenuUI* const shop = ShopMenuUI::Get();
    if (!shop)
        return;
    // A menu without goods opens on Own, the only list type for which the shop shows its sold-out
    // object.
    const ShopListType listType =
        GetShopItemInfoList().empty() ? ShopListType::Own : ShopListType::Unowned;
    shop->UpdateShopItemInfo(nullptr, listType);
    // The views share one filter, so it may still be set up for the other view.
    SetUpFilter();
    ResetUI();
    SortShopList(listType);
    // InitView runs before the call because it is an argument. The first product is thus reported
    // before the shop switches to this view.
    shop->SetCurrentShopMenu(MenuType(), *this, InitView());
}

void YxShopView::ResetUI()
{
    scrollViewAssist->ResetScrollViewAssist();
    gridAssist->ResetGridAssist();
    HideProduct();
}

bool YxShopView::InitView()
{
    // ResetUI has cleared the filter, so it is set up again before a card is selected.
    SetUpFilter();
    if (!SelectFirst())
        return false;
    PlayEntrance();
    return true;
}

void YxShopView::RefreshView()
{
    // Unlike InitView, this leaves the filter alone and plays no entrance.
    SortShopList(m_CurrentListType);
    SelectFirst();
}

void YxShopView::ShowPanel(bool isShown) const
{
    if (const engine::Component* const panel = ProductPanel())
        panel->Object().SetActive(isShown);
}

void YxShopView::HideProduct() const
{
    ShowPanel(false);
    if (YxGlobals::DisplayModelController)
        YxGlobals::DisplayModelController->DisableModleController();
}

// --- the cards ---

std::vector<tagShopItemInfo> YxShopView::GetShopItemInfoList() const
{
    return GoodsOf(MenuType());
}

void YxShopView::SortShopList(ShopListType listType)
{
    m_CurrentListType = listType;
    // Both tabs get the same goods. The list type only changes how Fill shows the prices.
    LayOut(GetShopItemInfoList());
}

// Replaces all cards, and returns those that show goods.
std::vector<engine::Handle<SceneObject>>
YxShopView::LayOut(const std::vector<tagShopItemInfo>& goods)
{
    if (!gridAssist->RemoveAllGridItemInfo())
        return {};
    auto cells = gridAssist->InitData<YxUIGridShopItemInfo>(goods, YxUIConst::SHOP_UI_MIN_COUNT);
    // Fill needs a product in every cell. If the counts differ, the cards stay unfilled and the
    // caller gets an empty list.
    if (cells.size() != goods.size())
    {
        const bool isCars = MenuType() == ShopMenuType::Car;
        engine::Warn(engine::Format("{0}Method:SortShopList\nCount of {1} N {2} is not equal!!",
                                    Object().Name(), isCars ? "shopItemInfos" : "ListSortInfo",
                                    isCars ? "shopItemUIInfos" : "ListUIInfo"));
        return {};
    }
    for (const auto& cell : cells)
        Fill(*cell->Get<YxUIGridShopItemInfo>());
    return cells;
}

void YxShopView::Fill(YxUIGridShopItemInfo& cell) const
{
    using enum YxCommonUIDefine::UIScrollViewListType;
    const tagShopItemInfo& goods = *cell.GetItemInfo();
    const bool isOwned = IsOwned(goods);
    cell.SetName(goods.info);
    cell.SetType(MenuType() == ShopMenuType::Car ? Car : Character, goods.itemType);
    // An owned product is shown as Own on either tab. On Unowned, only the goods that the player
    // lacks are passed as Unowned.
    cell.SetPrice(isOwned ? ShopListType::Own : m_CurrentListType, goods.sellGold,
                  YxCommonMoneyInfo::Type::Gold);
    cell.SetHaveItem(isOwned);
    cell.SetImg(goods.iconName);
}

bool YxShopView::SelectFirst()
{
    SceneObject* const first = gridAssist->GetItemInfo(0);
    const YxUIGridShopItemInfo* const cell = first ? first->Get<YxUIGridShopItemInfo>() : nullptr;
    // An empty list may leave no first cell, or one without goods. Nothing is selected then, and
    // the caller learns it from the result.
    if (!cell || !cell->GetItemInfo())
        return false;
    ShowPanel(true);    // the panel must be active to animate its contents
    UpdateShopItemInfo(*first, *cell->GetItemInfo());
    return true;
}

void YxShopView::UpdateShopItemInfo(SceneObject& cell, tagShopItemInfo goods)
{
    // Comparing addresses selects the given cell and deselects the others in the same pass.
    for (SceneObject* const each : gridAssist->GetItemInfoList())
        each->Get<YxUIGridShopItemInfo>()->SetSelected(each == &cell);
    // ShowProduct comes first because it also updates the panel and the model, which must happen
    // even without a shop. If it returns false, the shop keeps its earlier selection.
    if (ShowProduct(goods) && ShopMenuUI::Get())
        ShopMenuUI::Get()->UpdateShopItemInfo(&goods, m_CurrentListType);
}

// --- the filter ---

void YxShopView::SetUpFilter()
{
    using enum YxCommonUIDefine::UIScrollViewSortType;
    scrollViewAssist->InitAssistInfo();
    scrollViewAssist->SetAssistInfo(
        *this, MenuType() == ShopMenuType::Car ? UICarPartsType : UICharacaterType,
        YxCommonUIDefine::UIGridItemInfoType::tagShopItemInfo);
    scrollViewAssist->RefreshGrid();
}

void YxShopView::RemoveGridItemList(SceneObject& button)
{
    // Lays out the full list first, so that the filter works on all goods and not just on those
    // that an earlier filter left.
    button.Get<YxUIScrollViewSort>()->RemoveItemInfo(LayOut(GetShopItemInfoList()));
}

void YxShopView::RefreshGridItemInfo(YxUIScrollViewSort::ScrollViewSortType kind,
                                     const YxUIScrollViewSort::CellFilterFlags& filterFlags)
{
    // The goods are copied out of the cells because LayOut removes those cells. With the flags
    // false, true, false, a Remove keeps the first and third product. Any other kind keeps nothing
    // and empties the list.
    std::vector<tagShopItemInfo> kept;
    for (const auto& [cell, isFilteredOut] : filterFlags)
        if (kind == YxUIScrollViewSort::ScrollViewSortType::Remove && !isFilteredOut)
            kept.push_back(*cell->Get<YxUIGridShopItemInfo>()->GetItemInfo());
    LayOut(kept);
    SelectFirst();
}
}    // namespace game
