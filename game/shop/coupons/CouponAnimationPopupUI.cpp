/*
 * Deals a coupon's rewards onto an upper and a lower row of cards, then leaves the throwing and
 * the exit to the base class. SetGrid places and scales the rows by the number of entries, and
 * ShowItems adds and fills a slot for each entry before laying out both grids.
 */
#include "game/shop/coupons/CouponAnimationPopupUI.h"

#include "engine/widget/layout/Grid.h"
#include "game/results/rewards/RewardItemSlot.h"

namespace game
{
DESCRIBE(CouponAnimationPopupUI, upperGridSingle, upperGridMulti, m_ScaleMulti, rewardRootUpper,
         rewardGridUpper, rewardRootBottom, rewardGridBottom)
REQUIRED(CouponAnimationPopupUI, rewardRootUpper, rewardGridUpper, rewardRootBottom,
         rewardGridBottom)

void CouponAnimationPopupUI::Initialize(const BasePopupInfo* settings)
{
    const PopupInfo info = Read<PopupInfo>(settings).value_or(PopupInfo());
    SetGrid(int(info.itemlist.size()));
    ShowItems(info.itemlist);
    // The cards are still flying at this point, because PresentRewards only starts their routine.
    info.OnChestOpenCompleteCallback();
}

void CouponAnimationPopupUI::SetGrid(int count)
{
    // If five cards fit into a line, five entries keep the single row at full scale, and six move
    // the upper row to upperGridMulti and scale both rows.
    const bool hasTwoLines = count > rewardGridUpper->m_MostPerLine;
    glm::vec3 position = rewardRootUpper->LocalPosition();
    position.y = hasTwoLines ? upperGridMulti : upperGridSingle;
    rewardRootUpper->SetLocalPosition(position);
    for (const auto& line : {rewardRootUpper, rewardRootBottom})
        line->SetLocalScale(glm::vec3(hasTwoLines ? m_ScaleMulti : 1));
}

engine::SceneObject& CouponAnimationPopupUI::GetGridRoot(int index) const
{
    // With five per line, indices 0 to 4 go into the upper row and 5 onwards into the lower one.
    return index < rewardGridUpper->m_MostPerLine ? *rewardRootUpper : *rewardRootBottom;
}

// If an entry of `rows` contains several rewards, its card shows the last one.
void CouponAnimationPopupUI::ShowItems(const std::vector<YxNetwork::NetChestItems>& rows)
{
    for (int index = 0; index < std::min(int(rows.size()), MaxBox); ++index)
    {
        RewardItemSlot& slot = AddSlot(GetGridRoot(index));
        // An entry without rewards still gets a slot, but it stays closed and no card is thrown
        // for it.
        if (const std::vector<ChestReward> all = ChestReward::AllOf(rows[index]); !all.empty())
            all.back().ShowIn(slot);
    }
    rewardGridUpper->LayOut();
    rewardGridBottom->LayOut();
    PresentRewards();
}
}    // namespace game
