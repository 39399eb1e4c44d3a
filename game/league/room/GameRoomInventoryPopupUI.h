// Lets the player switch to another car or driver during the room's countdown.
#pragma once

#include "game/league/room/RoomEquipment.h"
#include "game/screens/ServerWait.h"
#include "game/screens/Subscriptions.h"
#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
class Sprite;
class TextureWidget;
}    // namespace engine

namespace game
{
class UILocalizedLabel;
class YxCarStatUIInfo;
class YxCharacterSkillUIInfoManager;
class YxInventoryScrollView;

// Keeps no choice of its own: the selection lives in the inventory, and the equipment in use comes
// from the room. Both are read again for each redraw and request, so there is no copy to keep in
// step.
class GameRoomInventoryPopupUI : public PopupUI
{
    COMPONENT(GameRoomInventoryPopupUI, PopupUI)

public:
    struct PopupInfo : BasePopupInfo
    {
        // Belongs to the room, which outlives the popup.
        const YxRoomPlayer* localPlayer = nullptr;
        std::string remainingTimeText;
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    // The popup doesn't count down itself. Its owner must pass in each new text, or the label
    // keeps showing remainingTimeText.
    void SetCountdownLabel(const std::string& text);

protected:
    void PreClose() override;

private:
    void RegisterButtonEvents();
    // Ignores the slot, because ShowChoice asks the scroll view for the current one.
    void OnInventoryChange(eRESOURCE_INDEX slot) { ShowChoice(); }
    void OnInventoryScrollItemSelected();

    void ShowChoice();
    void SetEquipButton();
    void ShowCarPanel(const YxInvenItem& car);
    void ShowCharacterPanel(const YxInvenItem& driver);
    std::optional<RoomEquipment> ChosenEquipment() const;    // null if there is nothing to change

    void OnPressButton_Equip();
    void OnChangeItemComplete();

    engine::Handle<YxInventoryScrollView> m_InventoryScrollView;
    engine::Handle<engine::Button> equipButton;
    engine::Handle<engine::Button> closeButton;
    engine::Handle<YxCarStatUIInfo> vehicleStatInfo;
    engine::Handle<engine::SceneObject> vehicleStatInfoParent;
    engine::Handle<YxCharacterSkillUIInfoManager> characterSkillInfo;
    engine::Handle<engine::SceneObject> characterSkillInfoParent;
    engine::Handle<UILocalizedLabel> countdownTitleLabel;
    engine::Handle<UILocalizedLabel> countdownLabel;
    engine::Handle<UILocalizedLabel> vehicleButtonLabel;
    engine::Handle<UILocalizedLabel> characterButtonLabel;
    // ShowChoice gives one of the two slot labels this colour and the other the unselected one.
    engine::Colour selectedLabelColor;
    engine::Colour unselectedLabelColor;
    // Hidden when there is no car to show, whereas m_DriverPicture loses its texture instead.
    engine::Handle<engine::Sprite> m_CarPicture;
    engine::Handle<engine::TextureWidget> m_DriverPicture;

    PopupInfo m_Info;
    // Cleared in PreClose, so that server notices no longer reach a closing popup.
    Subscriptions m_Subscriptions;
    ServerWait m_Wait;
};
}    // namespace game
