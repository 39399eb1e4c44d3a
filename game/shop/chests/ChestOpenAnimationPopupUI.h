// Shows a large, closed chest. A tap asks the server to open it; then it bursts open and shows its
// first five rewards.
#pragma once

#include "game/player/YxInvenItem.h"
#include "game/screens/ServerWait.h"
#include "game/shop/chests/ChestRewardsPopupUI.h"

namespace engine
{
class Grid;
class TextureWidget;
}    // namespace engine

namespace game
{
class ChestOpenAnimationPopupUI : public ChestRewardsPopupUI
{
    COMPONENT(ChestOpenAnimationPopupUI, ChestRewardsPopupUI)

public:
    struct PopupInfo : BasePopupInfo
    {
        std::shared_ptr<YxInvenChestItem> chestInvenItem;    // if null, a tap does nothing
        engine::Callback<> OnChestOpenCompleteCallback;      // called when the rewards arrive
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;

    // `rows` is null if the chest couldn't be opened. The player has then already been told why.
    void OnReceiveRewardItems(const std::vector<YxNetwork::NetChestItems>* rows);

private:
    static constexpr size_t SlotCount = 5;

    void OnPressButton_Open();

    engine::Handle<engine::SceneObject> clickObject;    // shown until the rewards arrive
    engine::Handle<engine::SceneObject> openTweenObject;
    engine::Handle<engine::SceneObject> openTweenTextObject;
    engine::Handle<engine::TextureWidget> closedChestImage;
    // Shown just before the chest bursts open.
    engine::Handle<engine::TextureWidget> m_RattlingChestImage;
    engine::Handle<engine::TextureWidget> openedChestImage;
    engine::Handle<engine::SceneObject> rewardRoot;
    engine::Handle<engine::Grid> rewardGrid;
    engine::Handle<engine::Button> openChestButton;

    PopupInfo m_Info;
    ServerWait m_Wait;
};
}    // namespace game
