// The popup for choosing an online game mode, with one card per mode. Opening a mode's menu only
// hides the popup, and the lobby shows it again when the player returns.
#pragma once

#include "game/screens/ServerWait.h"
#include "game/screens/Subscriptions.h"
#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
}

namespace game
{
class GameModeButtonUI;

class GameModeSelectPopupUI : public PopupUI
{
    COMPONENT(GameModeSelectPopupUI, PopupUI)

public:
    struct PopupInfo : BasePopupInfo
    {
        engine::Callback<> onDestroyCallback;    // called when the player closes the popup
    };

    ViewID ID() const override { return ViewID::GameModeSelectPopup; }
    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    void RefreshAndShowUI();
    bool HandleBackButton() override;

protected:
    void OnEnable() override;
    void PreClose() override;

private:
    void Refresh();
    void RegisterButtonEvents();
    void OnPressButton_GameModeInfo();
    void OnPressButton_Close() { HandleBackButton(); }

    void OnPressButton_TimeAttackMode();
    void OnResponseCreateTimeAttackMode();

    void OnPressButton_SpeedMode() { EnterLeague(eGameMode::SPEED); }
    void OnPressButton_ItemMode() { EnterLeague(eGameMode::ITEMTEAM); }
    void EnterLeague(eGameMode mode);
    void OnResponseEnterGameMode(std::optional<bool> isOpen);
    const GameModeButtonUI& ButtonOfLeague(eGameMode mode) const;
    void ShowGameModeClosedPopup();

    engine::Handle<GameModeButtonUI> timeAttackButton;
    engine::Handle<GameModeButtonUI> speedModeButton;
    engine::Handle<GameModeButtonUI> itemModeButton;
    engine::Handle<GameModeButtonUI> battleModeButton;    // there is no such mode yet
    engine::Handle<engine::Button> gameModeInfoButton;
    engine::Handle<engine::Button> closeButton;

    PopupInfo m_Info;
    // True once the server has been asked whether a league is open. From then on, a league that is
    // closed according to the cached hours is refused without asking.
    bool m_IsOpenTimeChecked = false;
    // The league that the player wants to enter, while the server checks whether it is open.
    eGameMode m_SelectedGameMode = eGameMode::NONE;
    Subscriptions m_Subscriptions;
    ServerWait m_Wait;
};
}    // namespace game
