// One place for a chest: empty, waiting with its time and price, or ready to be opened for nothing.
#pragma once

#include "game/context/GameMode.h"
#include "game/player/YxInvenItem.h"
#include "game/ui/screens/BaseUI.h"

namespace engine
{
class Button;
class TextureWidget;
}    // namespace engine

namespace game
{
class UILocalizedLabel;

class ChestSlotUI : public BaseUI
{
    COMPONENT(ChestSlotUI, BaseUI)

public:
    void Initialize() override;

    void SetSlotUI(eGameMode gameMode, int slotIndex);
    void SetSlotUI(std::shared_ptr<YxInvenChestItem> chest);    // none: empty
    void DisableButtons();                                      // it is only to be looked at

protected:
    void PreClose() override;

private:
    void InitializeButtons();
    void ShowEmptySlot();
    void ShowWaitingSlot();
    void ShowReadySlot();
    void FollowClock(bool follows);
    void OnUpdateSlotUI();

    void OnPressButton_WaitingSlot();
    void OnPressButton_ReadySlot();
    void OnChestOpenComplete();

    engine::Handle<engine::SceneObject> emptySlot;    // the frame, also behind a waiting chest
    engine::Handle<engine::SceneObject> waitingSlot;
    engine::Handle<engine::SceneObject> readySlot;
    engine::Handle<engine::Button> waitingSlotButton;
    engine::Handle<engine::Button> readySlotButton;
    std::vector<engine::Handle<UILocalizedLabel>> nameLabel;    // one on each face
    std::vector<engine::Handle<engine::TextureWidget>> chestIcons;
    engine::Handle<UILocalizedLabel> remainingTimeLabel;
    engine::Handle<UILocalizedLabel> priceLabel;

    eGameMode m_ChestGameMode = eGameMode::SPEED;
    int m_ChestSlotIndex = 0;
    std::shared_ptr<YxInvenChestItem> m_ChestInvenItem;
};
}    // namespace game
