// Asks whether to pay gold to open a chest that isn't ready yet. The price drops as the chest's
// timer runs down.
#pragma once

#include "game/context/GameMode.h"
#include "game/player/YxInvenItem.h"
#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
}

namespace game
{
class ChestSlotUI;
class UILocalizedLabel;

class ChestOpenConfirmPopupUI : public PopupUI
{
    COMPONENT(ChestOpenConfirmPopupUI, PopupUI)

public:
    struct PopupInfo : BasePopupInfo
    {
        std::shared_ptr<YxInvenChestItem> chestItem;
        eGameMode gameMode = eGameMode::SPEED;    // the league that the chest belongs to
        int slotIndex = 0;                        // the chest's slot in its league
    };

    using PopupUI::Initialize;
    // Closes the popup if there is no chest.
    void Initialize(const BasePopupInfo* settings) override;

protected:
    void PreClose() override;

private:
    static const char* GetUserMoneyStringKey(MoneyType moneyType);

    void ListenToSlotUpdates(bool follows);
    void RefreshUI();
    void OnPressButton_Open();
    void OnPressButton_Cancel() { DestroyUI(); }
    void OnChestOpenComplete();

    engine::Handle<engine::Button> okButton;
    engine::Handle<engine::Button> cancelButton;
    engine::Handle<engine::Button> closeButton;
    engine::Handle<engine::SceneObject> chestSlotParent;
    engine::Handle<UILocalizedLabel> descLabel;
    engine::Handle<UILocalizedLabel> currentMoneyLabel;
    engine::Colour enoughMoneyColor;
    engine::Colour notEnoughMoneyColor;

    PopupInfo m_Info;
    engine::Handle<ChestSlotUI> m_ChestSlotUI;
    std::string m_ChestOpenMoneyTypeText;
};
}    // namespace game
