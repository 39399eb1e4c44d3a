// The shop's drivers, with their skills.
#pragma once

#include "game/shop/goods/YxShopView.h"

namespace game
{
class YxCharacterSkillUIInfoManager;

class YxShopCharacterView : public YxShopView
{
    COMPONENT(YxShopCharacterView, YxShopView)

protected:
    void OnCreate() override;

    ShopMenuType MenuType() const override { return ShopMenuType::Character; }
    // Null if the panel couldn't be created. Drivers can still be selected then, but without their
    // skills.
    engine::Component* ProductPanel() const override;
    // Returns true for every driver, so the shop is told about each selection.
    bool ShowProduct(const tagShopItemInfo& goods) override;
    void PlayEntrance() override;

private:
    std::string m_PrefabNameSkillUIInfo = "CharacterSkillInfo";
    engine::Handle<YxCharacterSkillUIInfoManager> m_SkillUIInfoManager;
};
}    // namespace game
