// Stands over the league's menu while opponents are sought, and counts the seconds.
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

    void Show(YxRoomData::Status status);    // how far the search has come

private:
    void ShowProgress();    // from the first second
    void ShowMatch();
    engine::Routine ShowElapsedTimeText();

    engine::Handle<engine::Button> cancelButton;
    engine::Handle<engine::SceneObject> searchingImage;
    engine::Handle<UILocalizedLabel> progressLabel;
    engine::Handle<UILocalizedLabel> m_Title;
};
}    // namespace game
