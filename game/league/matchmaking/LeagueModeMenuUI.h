// One league: where the player stands in it, its tracks, and Play, which seeks opponents until a
// room is full. A player who leaves the application meanwhile is taken out of the queue, and put
// back when he returns.
#pragma once

#include "game/context/GameMode.h"
#include "game/screens/Subscriptions.h"
#include "game/ui/screens/MenuUI.h"

namespace engine
{
class Button;
}

namespace game
{
class MatchmakingProgressPopupUI;
class PopupUI;
class UserLeagueInfoUI;
class UserLeagueTrackInfoUI;

class LeagueModeMenuUI : public MenuUI
{
    COMPONENT(LeagueModeMenuUI, MenuUI)

public:
    static LeagueModeMenuUI* Open(eGameMode mode);    // none if it is on top already

    ViewID ID() const override;
    void Initialize() override;
    void Initialize(eGameMode mode);

protected:
    void OnCreate() override;
    void PreClose() override;

private:
    void ShowTitle() const;

    // --- the search; it lasts as long as its popup ---
    void OnPressButton_Play();
    void RequestMatch();
    void QueueAgain();
    void OnResponseStartMatchmaking() { m_IsQueued = true; }
    void OnResponseGameReadyToStart();
    void OnResponseCancelMatchmaking();
    void OnResponseMatchmakingError() { QueueAgain(); }
    void ClosePopup();

    // --- when the servers fail ---
    engine::Routine WatchServer();
    void OnResponseAIPlayerList(bool areSeated);
    void GiveUp();

    // --- in the background ---
    void OnPaused(float pausedAt);
    void OnResumed(float secondsAway);
    engine::Routine WaitOnResumed();

    engine::Handle<engine::Button> playButton;
    engine::Handle<UserLeagueInfoUI> userLeagueInfoUI;
    engine::Handle<UserLeagueTrackInfoUI> userLeagueTrackInfoUI;

    eGameMode m_GameMode = eGameMode::NONE;
    engine::Handle<MatchmakingProgressPopupUI> m_MatchmakingPopupUI;
    engine::Handle<PopupUI> m_QueueAgainPopup;
    bool m_IsQueued = false;      // the server has taken the request
    bool wasCancelled = false;    // by a pause, so the popup stays
    Subscriptions m_Subscriptions;
};
}    // namespace game
