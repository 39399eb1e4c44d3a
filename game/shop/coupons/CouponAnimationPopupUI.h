// Shows a coupon's rewards: one card for each of the first ten entries of `itemlist`, in one or two
// rows.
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
        engine::Callback<> OnChestOpenCompleteCallback;    // called as soon as the popup opens
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;

private:
    void SetGrid(int count);
    engine::SceneObject& GetGridRoot(int index) const;
    void ShowItems(const std::vector<YxNetwork::NetChestItems>& rows);

    float upperGridSingle = -10;    // y of the upper row of cards if it's the only one
    float upperGridMulti = 84;      // y of the upper row of cards if there are two rows
    // Scale of the cards if there are two rows, so that the chest stays visible above them.
    float m_ScaleMulti = 1;
    engine::Handle<engine::SceneObject> rewardRootUpper;
    // The grid's m_MostPerLine is the number of cards that fit into the upper row.
    engine::Handle<engine::Grid> rewardGridUpper;
    engine::Handle<engine::SceneObject> rewardRootBottom;
    engine::Handle<engine::Grid> rewardGridBottom;
};
}    // namespace game
