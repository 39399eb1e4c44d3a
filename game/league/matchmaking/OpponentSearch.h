// Searches for opponents in one league, from pressing Play until the room is full. The room's
// status is the only record of its progress, and the popup shows it. Players who leave the
// application are taken out of the search and asked on return whether to queue again.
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
    engine::Routine Follow();
    void OnResponseGameReadyToStart();
    void OnResponseMatchmakingError();
    void OnResponseAIPlayerList(bool areSeated);

    // --- other ways to end ---
    void RequestCancel();
    void OnResponseCancelMatchmaking();
    void GiveUp();
    void End();

    // --- in the background ---
    void OnPaused(float pausedAt);
    engine::Routine StayOut();
    void OnResumed(float secondsAway);
    engine::Routine WaitOnResumed();

    eGameMode m_GameMode = eGameMode::NONE;
    engine::Handle<MatchmakingProgressPopupUI> m_MatchmakingPopupUI;    // open during the search
    engine::Handle<PopupUI> m_QueueAgainPopup;
    bool wasCancelled = false;    // the player is away; the search can still go on
    Subscriptions m_Subscriptions;
    ServerWait m_Wait;
};
}    // namespace game
