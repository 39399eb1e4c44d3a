// The time attack menu: the tracks, the ranking of the selected one, and the start button. The
// selected track is stored in the player's room.
#pragma once

#include "game/screens/ServerWait.h"
#include "game/screens/Subscriptions.h"
#include "game/ui/screens/MenuUI.h"

namespace engine
{
class Button;
}

namespace game
{
class TimeAttackRankingInfoUI;
class TimeAttackTrackScrollView;

class TimeAttackModeMenuUI : public MenuUI
{
    COMPONENT(TimeAttackModeMenuUI, MenuUI)

public:
    ViewID ID() const override { return ViewID::TimeAttackModeUI; }
    void Initialize() override;
    bool HandleBackButton() override;    // leaves the mode

protected:
    void PreClose() override;

private:
    void ShowTrackList();
    void RefreshTimeAttackRankList();
    void OnTimeAttackRankingInit(int32_t trackIndex);
    void OnRankingFailed();
    void StopListening();

    void OnPressButton_Play();
    void OnResponseTimeAttackModeStart();

    engine::Handle<engine::Button> playButton;
    engine::Handle<TimeAttackTrackScrollView> trackListScrollView;
    engine::Handle<TimeAttackRankingInfoUI> m_TimeAttackRankingInfoUI;

    int32_t m_prevReqTrackIndex = 0;    // track of the last ranking request; 0 if it failed
    Subscriptions m_Subscriptions;
    ServerWait m_Wait;
};
}    // namespace game
