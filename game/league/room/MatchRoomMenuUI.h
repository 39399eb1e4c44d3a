// A room's menu, where players choose their cars and drivers. When all are ready, it counts down,
// and the host requests the start. Closing the menu leaves the room first. No other menu opens it.
#pragma once

#include "engine/object/Template.h"
#include "game/screens/ServerWait.h"
#include "game/screens/Subscriptions.h"
#include "game/ui/screens/MenuUI.h"

namespace engine
{
class Button;
}

namespace game
{
class MatchRoomPlayerUI;
class UILocalizedLabel;
class YxInventoryScrollView;

class MatchRoomMenuUI : public MenuUI
{
    COMPONENT(MatchRoomMenuUI, MenuUI)

public:
    static MatchRoomMenuUI* Get() { return s_Instance.Get(); }

    void Initialize() override;

protected:
    void OnCreate() override;
    void RegisterEventListeners() override;
    void PreClose() override;
    void DoClose() override;

private:
    void OnLeaveRoomComplete();

    MatchRoomPlayerUI* CardOf(int slot) const;
    void RefreshAllPlayers();
    void SetSelfInfo();
    void AddRoomPlayer(const YxRoomPlayer& player);

    void OnPressButton_Ready();
    void OnNotifyUserReady(int slot);
    void StartCountdown();
    engine::Routine CountDown();

    void OnInventoryScrollItemSelected();
    void OnChangeItemComplete();

    inline static engine::Handle<MatchRoomMenuUI> s_Instance;

    std::vector<engine::Handle<MatchRoomPlayerUI>> playerInfo;    // in on-screen order
    engine::Handle<engine::SceneObject> inventoryParent;
    std::shared_ptr<engine::Template> inventoryTemplate;
    engine::Handle<engine::SceneObject> countdownParent;
    engine::Handle<UILocalizedLabel> countdownLabel;
    engine::Handle<engine::Button> readyButton;
    engine::Handle<UILocalizedLabel> readyLabel;
    engine::Handle<engine::SceneObject> teamBorder;
    engine::Handle<engine::SceneObject> iconSelf;    // moves to the player's own card

    engine::Handle<YxInventoryScrollView> m_InventoryScrollView;
    bool m_IsReady = false;    // as last reported by the server
    bool m_IsGameStarting = false;
    Subscriptions m_Subscriptions;
    ServerWait m_Wait;
};
}    // namespace game
