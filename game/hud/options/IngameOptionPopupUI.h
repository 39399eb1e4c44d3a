// Options for controls and graphics. Each choice is saved and takes effect immediately. Opening the
// popup doesn't pause a race. In the lobby, it also has buttons for the player's account:
//
//     IngameOptionPopupUI::PopupInfo info;
//     info.isLobby = true;
//     YxUIMgr::Get()->ShowPopup<IngameOptionPopupUI>(info);
#pragma once

#include "engine/math/Math.h"
#include "game/hud/pad/PadHelpers.h"
#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
class Label;
class Toggle;
}    // namespace engine

namespace game
{
class RacePad;
class YxIngameUIControl;
class YxIngameUIGauge;
class YxIngameUISkill;

class IngameOptionPopupUI : public PopupUI
{
    COMPONENT(IngameOptionPopupUI, PopupUI)

public:
    struct PopupInfo : BasePopupInfo
    {
        // Elements of the race screen; null in the lobby.
        engine::Handle<RacePad> masterUI;
        engine::Handle<YxIngameUIGauge> gaugeUI;
        engine::Handle<YxIngameUIControl> controlUI;
        engine::Handle<YxIngameUISkill> skillUI;
        bool isLobby = false;
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    bool HandleBackButton() override;

private:
    using ToggleHandle = engine::Handle<engine::Toggle>;
    using ButtonHandle = engine::Handle<engine::Button>;

    void RegisterUIEvents();
    template <class Value>
    void BindToggle(const ToggleHandle& toggle, Value value, const SavedOption<Value>& option,
                    void (IngameOptionPopupUI::*apply)(Value));
    void InitUI();
    void ShowButtons() const;

    void SetControlTypeOption(ControlType type);
    void SetKeypadOption(KeyPad keyPad);
    void SetBoosterType(BoosterType type);
    void SetLayoutType(LayoutType layout);
    void SetResolution(bool isHigh);
    void SetGraphicsQuality(GraphicsQuality quality);

    void OnPressButton_Close();
    void OnPressButton_GoLobby();
    void OnPressButton_ExitGame();
    void OnPressButton_AccountInfo();
    void OnPressButton_customerCenter();
    void OnPressButton_Logout();

    ButtonHandle lobbyButton, inGameCloseButton, exitButton;
    ButtonHandle lobbyCloseButton, accountButton, logoutButton, customerCenterButton;
    ToggleHandle toggleControlNormal, toggleControlEasy;
    ToggleHandle toggleBoosterAuto, toggleBoosterManual;
    ToggleHandle toggleLayoutRight, toggleLayoutLeft;
    ToggleHandle toggleResolutionOn, toggleResolutionOff;
    // In the order of the values of KeyPad and GraphicsQuality.
    Handles<engine::Toggle> toggleKeypadType, toggleGraphicsQuality;
    Handles<engine::Label> graphicsQualityLabels;
    engine::Colour disabledLabelColor;    // of graphicsQualityLabels during a race

    PopupInfo m_Info;
    bool m_IsInitialized = false;
};
}    // namespace game
