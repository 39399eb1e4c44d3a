// An alternative menu for starting a race, and the only one that offers single play. It doesn't ask
// the server whether a mode is open.
#pragma once

#include "game/ui/screens/MenuUI.h"

namespace engine
{
class Button;
}

namespace game
{
class GameModeSelectMenuUI : public MenuUI
{
    COMPONENT(GameModeSelectMenuUI, MenuUI)

public:
    static GameModeSelectMenuUI* Get() { return s_Instance.Get(); }

    // While this is true, the back key is ignored, and RefreshUI disables single play and the
    // leagues. Only tests set it to true.
    bool IsMatchmaking = false;

    void Initialize() override;
    void RefreshUI();
    void CancelMatching();
    bool HandleBackButton() override { return IsMatchmaking || Super::HandleBackButton(); }

protected:
    void OnCreate() override;
    void DoClose() override;

private:
    void OnPressButton_SinglePlay();
    void OnPressButton_TeamSpeedMode();
    void OnPressButton_TeamItemMode();
    void OnPressButton_TimeAttackPlay();

    inline static engine::Handle<GameModeSelectMenuUI> s_Instance;

    engine::Handle<engine::Button> singlePlayButton;
    engine::Handle<engine::Button> speedModePlayButton;
    engine::Handle<engine::Button> itemModePlayButton;
    engine::Handle<engine::Button> TimeAttackPlayButton;
    engine::Handle<engine::Button> cancelMatchingButton;
};
}    // namespace game
