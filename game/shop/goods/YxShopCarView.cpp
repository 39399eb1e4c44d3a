/*
 * Supplies the parts of YxShopView that are special to cars: the panel with the stats, the vehicle
 * in the showroom and its entrance. The base class decides when each of them is used.
 */
#include "game/shop/goods/YxShopCarView.h"

#include "game/core/time/DeferUtil.h"
#include "game/data/YxGlobals.h"
#include "game/garage/panels/YxCarStatUIInfo.h"
#include "game/player/YxDataManager.h"
#include "game/shop/goods/ShopGoods.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/ui/Layouts.h"
#include "game/ui/lists/YxUIGridAssist.h"

namespace game
{
DESCRIBE(YxShopCarView, m_PrefabNameCarStatUIInfo)

void YxShopCarView::OnCreate()
{
    // If the layout can't be created, the handle stays empty and the view works without stats.
    if (const engine::SceneObject* const panel =
            InstantiateLayout(m_PrefabNameCarStatUIInfo, Object()))
        m_CarStatUIInfo = panel->Get<YxCarStatUIInfo>();
}

// Lays out the cells again, because the shop opens with this view before the list has its final
// size.
void YxShopCarView::OnStart()
{
    Run(DeferUtil::AfterUpdate([this] { gridAssist->RefreshGrid(); }));
}

engine::Component* YxShopCarView::ProductPanel() const
{
    return m_CarStatUIInfo.Get();
}

bool YxShopCarView::ShowProduct(const tagShopItemInfo& goods)
{
    if (m_CarStatUIInfo)
        m_CarStatUIInfo->SetCarPartsStatInfo(SharedTableOf(goods.shopType), goods.itemIndex);
    // The set is looked up by the item's index for all car goods, so a spoiler with index 5 shows
    // car set 5. Without such a set the model stays as it is, and false keeps the base class from
    // reporting the product to the shop.
    const auto set =
        YxDataManager::Get().GetItemData<YxCarSetItemData>(eSHARE_INDEX::CAR_SET, goods.itemIndex);
    if (set && YxGlobals::DisplayModelController)
        YxGlobals::DisplayModelController->StartChangeVehicle(*set);
    return set != nullptr;
}

void YxShopCarView::PlayEntrance()
{
    if (YxGlobals::DisplayModelController)
        YxGlobals::DisplayModelController->StartInitVehicle();
}
}    // namespace game
