// The shop's cars, with their stats.
#pragma once

#include "game/shop/goods/YxShopView.h"

namespace game
{
class YxCarStatUIInfo;

class YxShopCarView : public YxShopView
{
    COMPONENT(YxShopCarView, YxShopView)

protected:
    void OnCreate() override;
    void OnStart() override;

    ShopMenuType MenuType() const override { return ShopMenuType::Car; }
    // Null if the panel couldn't be created. The base class then has nothing to show or hide.
    engine::Component* ProductPanel() const override;
    // False if no car set has the product's index. The shop then isn't told about the selection.
    bool ShowProduct(const tagShopItemInfo& goods) override;
    void PlayEntrance() override;

private:
    std::string m_PrefabNameCarStatUIInfo = "CarsStatUIInfo";
    engine::Handle<YxCarStatUIInfo> m_CarStatUIInfo;
};
}    // namespace game
