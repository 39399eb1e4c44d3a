// The last screen before a league race: the six players, the track, and a countdown in which to
// change the car and get ready. The game server starts the race. There is no way back, but for who
// stays away from the application too long, or is put out.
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

    bool AlreadyStarted = false;    // without the player, while he was away
    // Whether the race that the server starts now goes on without the player. If he has been away
    // since before the countdown's end, this takes him out of the room.
    bool MissesStart();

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

    // --- toward the start ---
    void RestartCountdown(float seconds);
    engine::Routine StartCountdown();
    void PrepareGameStart();
    void OnPressButton_Ready();
    void MakeReady();
    void OnPressButton_ShowInventory();
    void CloseInventory();
    void LockButtons();

    // --- what the others do ---
    void OnNotifyUserReady(int slot);
    void OnRoomPlayerJoin(const YxRoomPlayer& player);
    void OnRoomPlayerLeave(int slot);
    void OnHostChange();
    void OnChangeItemComplete();

    // --- in the background ---
    void OnPaused(float pausedAt);
    void OnResumed(float secondsAway);
    void LeaveGameRoom();
    void ReturnToLobby();

    inline static engine::Handle<GameRoomMenuUI> s_Instance;

    std::vector<engine::Handle<GameRoomPlayerUI>> playerList;    // by their places on the screen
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
    bool m_IsGameStarting = false;                  // all are ready
    bool m_IsGameStartCountDownComplete = false;    // and the countdown has ended
    float m_CurrentCountdownTimer = 0;              // seconds
    double m_CountdownEnd = 0;                      // real time; long frames don't delay it
    std::optional<float> m_SecondsRunAway;          // of frames that went on in the background
    Subscriptions m_Subscriptions;
};
}    // namespace game
