// Searches for opponents in one league, from pressing Play until the room is full. The search's
// progress is only stored in the room's status, which the popup shows. If the player switches to
// another application, the search is cancelled, and a popup lets them queue again when they return.
#pragma once

#include "game/context/YxRoomData.h"
#include "game/screens/ServerWait.h"

namespace game
{
class MatchmakingProgressPopupUI;
class PopupUI;

class OpponentSearch : public engine::Component
{
    COMPONENT(OpponentSearch, engine::Component)

public:
    void Begin(eGameMode mode);    // ignored during a search

private:
    using Status = YxRoomData::Status;

    void Queue();
    engine::Routine FollowStatus();
    void OnResponseGameReadyToStart();
    void OnResponseMatchmakingError();
    void OnResponseAIPlayerList(bool isRoomFull);

    // --- ending the search early ---
    void RequestCancel();
    void OnResponseCancelMatchmaking();
    void AbortSearch();
    void End();

    // --- in the background ---
    void OnPaused(float pausedAt);
    engine::Routine LeaveGrantedRoom();
    void OnResumed(float secondsInBackground);
    engine::Routine WaitOnResumed();

    eGameMode m_GameMode = eGameMode::NONE;
    engine::Handle<MatchmakingProgressPopupUI> m_MatchmakingPopupUI;    // open during the search
    engine::Handle<PopupUI> m_QueueAgainPopup;
    // True if the search was cancelled because the player switched to another application.
    bool wasCancelled = false;
    Subscriptions m_Subscriptions;
    ServerWait m_Wait;
};
}    // namespace game
