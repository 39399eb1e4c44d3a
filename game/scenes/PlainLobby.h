// The lobby without its menus: the player's kart on a stand, and one button that starts a race.
#pragma once

#include "engine/render/Camera.h"
#include "game/scenes/LobbyScreens.h"
#include "game/ui/screens/MenuUI.h"

namespace game
{
class PlainLobby : public LobbyScreens
{
    COMPONENT(PlainLobby, LobbyScreens)

public:
    void InitializeDisplayModels() override;
    void ShowLobbyMenu() override;

protected:
    void Frame(float seconds) override;

private:
    void ShowOwnKart();

    engine::Handle<engine::Camera> m_Camera;
    engine::Handle<engine::SceneObject> m_Stand;
    float m_TurnSpeed = 14;    // degrees a second
};

// Enter presses its button, too.
class PlainLobbyMenuUI : public MenuUI
{
    COMPONENT(PlainLobbyMenuUI, MenuUI)

public:
    ViewID ID() const override { return ViewID::LobbyUI; }
    bool HandleBackButton() override;    // asks whether to quit

protected:
    void OnCreate() override;
    void Frame(float seconds) override;
    void OnDestroy() override;

private:
    void OnPressPlay();

    std::string m_Track = "J_02";
};
}    // namespace game
