// A chest slot: empty, waiting (with the remaining time and the price), or ready to open for free.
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
    void SetSlotUI(std::shared_ptr<YxInvenChestItem> chest);    // null for an empty slot
    void DisableButtons();                                      // makes the slot display-only

protected:
    void PreClose() override;

private:
    void InitializeButtons();
    void ShowEmptySlot();
    void ShowWaitingSlot();
    void ShowReadySlot();
    void ListenToSlotUpdates(bool follows);
    void OnUpdateSlotUI();

    void OnPressButton_WaitingSlot();
    void OnPressButton_ReadySlot();
    void OnChestOpenComplete();

    // The slot's frame; hidden while a chest is ready.
    engine::Handle<engine::SceneObject> emptySlot;
    engine::Handle<engine::SceneObject> waitingSlot;
    engine::Handle<engine::SceneObject> readySlot;
    engine::Handle<engine::Button> waitingSlotButton;
    engine::Handle<engine::Button> readySlotButton;
    std::vector<engine::Handle<UILocalizedLabel>> nameLabel;    // for waiting and ready chests
    std::vector<engine::Handle<engine::TextureWidget>> chestIcons;
    engine::Handle<UILocalizedLabel> remainingTimeLabel;
    engine::Handle<UILocalizedLabel> priceLabel;

    eGameMode m_ChestGameMode = eGameMode::SPEED;
    int m_ChestSlotIndex = 0;
    std::shared_ptr<YxInvenChestItem> m_ChestInvenItem;
};
}    // namespace game
