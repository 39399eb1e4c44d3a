// What a coupon has brought: a card for each of the first ten rows, in one line or in two.
#pragma once

#include "game/shop/chests/ChestRewardsPopupUI.h"

namespace engine
{
class Grid;
}

namespace game
{
class CouponAnimationPopupUI : public ChestRewardsPopupUI
{
    COMPONENT(CouponAnimationPopupUI, ChestRewardsPopupUI)

public:
    static constexpr int MaxBox = 10;

    struct PopupInfo : BasePopupInfo
    {
        std::vector<YxNetwork::NetChestItems> itemlist;
        engine::Callback<> OnChestOpenCompleteCallback;    // when the rewards are shown
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;

private:
    void SetGrid(int count);
    engine::SceneObject& GetGridRoot(int index) const;
    void ShowItems(const std::vector<YxNetwork::NetChestItems>& rows);

    float upperGridSingle = -10;    // the height of the upper line when it is alone,
    float upperGridMulti = 84;      // and above the other
    float m_ScaleMulti = 1;         // of both lines, so that the chest stays in sight above them
    engine::Handle<engine::SceneObject> rewardRootUpper;
    engine::Handle<engine::Grid> rewardGridUpper;    // tells how many fit into that line
    engine::Handle<engine::SceneObject> rewardRootBottom;
    engine::Handle<engine::Grid> rewardGridBottom;
};
}    // namespace game
