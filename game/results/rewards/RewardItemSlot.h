// A card with one reward: gold, a chest or an item. Its template is
// "UI_Prefabs/Results/RewardItemSlot". Each setter shows the card, unless there is nothing to show.
#pragma once

#include "game/context/GameMode.h"
#include "game/player/YxItemData.h"
#include "game/ui/screens/BaseUI.h"

namespace engine
{
class Sprite;
class TextureWidget;
}    // namespace engine

namespace game
{
class UILocalizedLabel;

class RewardItemSlot : public BaseUI
{
    COMPONENT(RewardItemSlot, BaseUI)

public:
    static constexpr int Nothing = -1;    // amount or chest slot to pass if there is no reward

    void SetGoldRewardSlotUI(int amount);
    // If `chestSlot` contains no chest, shows that all chest slots are full, or hides the card if
    // one is free.
    void SetChestRewardSlotUI(eGameMode mode, int chestSlot);
    void SetItemRewardSlotUI(eSHARE_INDEX category, int32_t dataIndex);

private:
    enum class Icon
    {
        None,
        Texture,
        Sprite
    };

    void ShowIcon(Icon icon);
    void ShowNoChest(eGameMode mode);

    engine::Handle<engine::TextureWidget> iconImage;
    engine::Handle<UILocalizedLabel> iconName;    // a child of iconImage, so hidden with it
    engine::Handle<engine::Sprite> iconImage2;
    engine::Handle<UILocalizedLabel> iconName2;
    engine::Handle<engine::SceneObject> effectParent;
    engine::Handle<engine::SceneObject> noRewardParent;
    engine::Handle<UILocalizedLabel> noRewardLabel;
};
}    // namespace game
