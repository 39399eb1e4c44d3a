/*
 * Supplies the parts of YxShopView that are special to drivers: the panel with the skills, the
 * character in the showroom and its entrance.
 */
#include "game/shop/goods/YxShopCharacterView.h"

#include "game/data/YxGlobals.h"
#include "game/garage/panels/YxCharacterSkillUIInfoManager.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/ui/Layouts.h"

namespace game
{
DESCRIBE(YxShopCharacterView, m_PrefabNameSkillUIInfo)

void YxShopCharacterView::OnCreate()
{
    if (const engine::SceneObject* const panel =
            InstantiateLayout(m_PrefabNameSkillUIInfo, Object()))
        m_SkillUIInfoManager = panel->Get<YxCharacterSkillUIInfoManager>();
}

engine::Component* YxShopCharacterView::ProductPanel() const
{
    return m_SkillUIInfoManager.Get();
}

bool YxShopCharacterView::ShowProduct(const tagShopItemInfo& goods)
{
    if (m_SkillUIInfoManager)
        m_SkillUIInfoManager->SetSkillInfo(goods.itemIndex, true);
    if (const auto& showroom = YxGlobals::DisplayModelController)
    {
        // Model and camera take the same index, because each driver has a camera position of its
        // own.
        showroom->StartChangeCharacter(goods.itemIndex);
        showroom->StartCharacterSelectCamera(goods.itemIndex);
    }
    // True even without a panel or showroom. No data needs checking here, since GoodsOf has
    // already left out drivers that have none.
    return true;
}

void YxShopCharacterView::PlayEntrance()
{
    if (YxGlobals::DisplayModelController)
        YxGlobals::DisplayModelController->StartInitCharacter();
}
}    // namespace game
