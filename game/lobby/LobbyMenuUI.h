// The home screen, in front of the showroom. Its buttons open the other menus.
#pragma once

#include "game/screens/ServerWait.h"
#include "game/ui/screens/MenuUI.h"

namespace game
{
class GameModeSelectPopupUI;
class LobbyButtonUI;

class LobbyMenuUI : public MenuUI
{
    COMPONENT(LobbyMenuUI, MenuUI)

public:
    ViewID ID() const override { return ViewID::LobbyUI; }
    void Initialize() override;
    bool HandleBackButton() override;    // asks whether to quit

    void OnPressButton_Play();    // opens the popup for choosing an online mode

private:
    void ShowGameModeSelectPopupAgain();
    void OnDestroyGameModeSelectPopupUI() { m_GameModeSelectPopupUI = nullptr; }

    void OnPressButton_SinglePlay();
    void OnPressButton_MyRoom();
    void OnPressButton_Shop();
    void OnPressButton_Chest();
    void OnPressButton_Notice();
    void OnPressButton_Coupon();
    void OnPressButton_Ranking();

    engine::Handle<LobbyButtonUI> myRoomButton, chestMenuButton;

    // Remains set while the popup is hidden.
    engine::Handle<GameModeSelectPopupUI> m_GameModeSelectPopupUI;
    ServerWait m_Wait;
};
}    // namespace game
