// The search for opponents in one league, from Play to the full room. How far it has come stands in
// the room's status alone; its popup shows that. A player who leaves the application meanwhile is
// taken out, and asked on his return whether he wants to queue again.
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
    void Begin(eGameMode mode);    // unless one is on

private:
    using Status = YxRoomData::Status;

    void Queue();
    engine::Routine Follow();
    void OnResponseGameReadyToStart();
    void OnResponseMatchmakingError();
    void OnResponseAIPlayerList(bool areSeated);

    // --- its other ends ---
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
    engine::Handle<MatchmakingProgressPopupUI> m_MatchmakingPopupUI;    // as long as it is on
    engine::Handle<PopupUI> m_QueueAgainPopup;
    bool wasCancelled = false;    // by an absence, so it isn't over
    Subscriptions m_Subscriptions;
    ServerWait m_Wait;
};
}    // namespace game
