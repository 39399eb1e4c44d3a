// Stands over the league's menu while opponents are sought, and counts the seconds. That menu
// closes it.
#pragma once

#include "game/screens/ServerWait.h"
#include "game/screens/Subscriptions.h"
#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
}

namespace game
{
class UILocalizedLabel;

class MatchmakingProgressPopupUI : public PopupUI
{
    COMPONENT(MatchmakingProgressPopupUI, PopupUI)

public:
    struct PopupInfo : BasePopupInfo
    {
        eGameMode gameMode = eGameMode::SPEED;
        engine::Callback<> onCancelUnanswered;    // the player has been told
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    bool HandleBackButton() override { return true; }

    void ShowProgress();    // from the first second
    void RequestCancel();

protected:
    void PreClose() override;

private:
    engine::Routine ShowElapsedTimeText();
    void OnResponseStartMatchmaking();
    void OnResponseMatchmakingComplete();

    engine::Handle<engine::Button> cancelButton;
    engine::Handle<engine::SceneObject> searchingImage;
    engine::Handle<UILocalizedLabel> progressLabel;
    engine::Handle<UILocalizedLabel> m_Title;

    PopupInfo m_Info;
    Subscriptions m_Subscriptions;
    ServerWait m_Wait;
};
}    // namespace game
