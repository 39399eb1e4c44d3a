// The last screen before a league race: the six players, the track, and a countdown during which
// players can change cars and get ready. The game server starts the race. Players can't go back;
// they only leave if they are in the background for too long or are removed.
#pragma once

#include "game/screens/Subscriptions.h"
#include "game/ui/screens/MenuUI.h"

namespace engine
{
class Button;
}

namespace game
{
class GameRoomInventoryPopupUI;
class GameRoomPlayerUI;
class UILocalizedLabel;
struct YxRoomPlayer;

class GameRoomMenuUI : public MenuUI
{
    COMPONENT(GameRoomMenuUI, MenuUI)

public:
    static GameRoomMenuUI* Get() { return s_Instance.Get(); }

    bool AlreadyStarted = false;    // the race started without the player, who was away
    // Called when the server starts the race. If the player is still away and this device's
    // countdown hasn't ended, leaves the room. Returns true if the race starts without the player.
    bool LeaveIfStartMissed();

    ViewID ID() const override;
    void Initialize() override;
    bool HandleBackButton() override { return true; }

protected:
    void OnCreate() override;
    void Frame(float seconds) override;
    void PreClose() override;

private:
    static constexpr float SecondsWhenAllReady = 5;

    void Listen();
    GameRoomPlayerUI* CardOf(int slot) const;
    void RefreshRoomPlayers();
    void RefreshTrackInfo();
    void SetTaskbarText() const;

    // --- getting ready and the countdown ---
    void RestartCountdown(float seconds);
    engine::Routine StartCountdown();
    void PrepareGameStart();
    void OnPressButton_Ready();
    void EnsureReady();
    void OnPressButton_ShowInventory();
    void CloseInventory();
    void LockButtons();

    // --- what the other players do ---
    void OnNotifyUserReady(int slot);
    void OnRoomPlayerJoin(const YxRoomPlayer& player);
    void OnRoomPlayerLeave(int slot);
    void OnHostChange();
    void OnChangeItemComplete();

    // --- in the background ---
    void OnPaused(float pausedAt);
    void OnResumed(float secondsInBackground);
    void LeaveGameRoom();
    void ReturnToLobby();

    inline static engine::Handle<GameRoomMenuUI> s_Instance;

    std::vector<engine::Handle<GameRoomPlayerUI>> playerList;    // in the order on the screen
    engine::Handle<UILocalizedLabel> trackNameLabel;
    engine::Handle<UILocalizedLabel> trackDescLabel;
    engine::Handle<UILocalizedLabel> remainingTimeLabel;
    engine::Handle<UILocalizedLabel> readyLabel;
    engine::Handle<engine::Sprite> trackIcon;
    engine::Handle<engine::Sprite> trackMinimapIcon;
    std::vector<engine::Handle<engine::Sprite>> trackDifficultyIcons;
    engine::Handle<engine::Button> showInventoryButton;
    engine::Handle<engine::Button> readyButton;

    engine::Handle<GameRoomInventoryPopupUI> m_InventoryPopup;
    bool m_IsGameStarting = false;                  // all players are ready
    bool m_IsGameStartCountDownComplete = false;    // all are ready, and the countdown has ended
    float m_CurrentCountdownTimer = 0;              // seconds
    double m_CountdownEnd = 0;                      // real time; unaffected by long frames
    // For how many seconds the game has been running in the background. Null while it is in the
    // foreground.
    std::optional<float> m_SecondsRunInBackground;
    Subscriptions m_Subscriptions;
};
}    // namespace game
