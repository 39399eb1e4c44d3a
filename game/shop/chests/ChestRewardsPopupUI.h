// The base of the popups for chests and coupons: rewards leap out of a chest one after another, and
// the exit button only appears once the player has had time to see them.
#pragma once

#include "game/player/YxItemData.h"
#include "game/protocol/web/GarageRecords.h"
#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
class Template;
}    // namespace engine

namespace game
{
class RewardItemSlot;

struct ChestReward
{
    // Lists the row's rewards in this order: gold, stars, car, tyres, spoiler, driver, chip.
    static std::vector<ChestReward> AllOf(const YxNetwork::NetChestItems& row);

    void ShowIn(RewardItemSlot& slot) const;

    std::optional<eSHARE_INDEX> category;    // empty for gold and stars, both shown as gold
    int32_t amountOrIndex = 0;
};

class ChestRewardsPopupUI : public PopupUI
{
    COMPONENT(ChestRewardsPopupUI, PopupUI)

public:
    bool HandleBackButton() override;

protected:
    void OnCreate() override;

    RewardItemSlot& AddSlot(engine::SceneObject& root);    // adds a closed slot
    // Call once the slots are filled and laid out.
    void PresentRewards();

    std::vector<engine::Handle<RewardItemSlot>> m_Rewards;
    bool m_HandleBackButton = false;    // whether the back key closes the popup

private:
    engine::Routine ThrowRewards();
    void ShowExit();
    void OnPressButton_Exit() { DestroyUI(); }

    std::shared_ptr<engine::Template> rewardPrefab;
    engine::Handle<engine::Button> exitButton;
    float closeButtonDelay = 3;                     // seconds
    engine::Handle<engine::SceneObject> m_Mouth;    // the point from which the rewards leap
    float m_FirstRewardDelay = 0;                   // seconds
};
}    // namespace game
