// Covers the league's menu during the search for opponents, and counts the seconds.
#pragma once

#include "game/context/YxRoomData.h"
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
        engine::Callback<> onCancel;
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    bool HandleBackButton() override { return true; }

    void Show(YxRoomData::Status status);    // updates the popup for this step of the search

private:
    void ShowProgress();    // restarts the timer
    void ShowMatch();
    engine::Routine ShowElapsedTimeText();

    engine::Handle<engine::Button> cancelButton;
    engine::Handle<engine::SceneObject> searchingImage;
    engine::Handle<UILocalizedLabel> progressLabel;
    engine::Handle<UILocalizedLabel> m_Title;
};
}    // namespace game
