// A mode's card in the mode selection. It unlocks automatically when the mode opens.
#pragma once

#include "game/player/YxLeagueData.h"
#include "game/ui/screens/BaseUI.h"

namespace engine
{
class Button;
}

namespace game
{
class UILocalizedLabel;

class GameModeButtonUI : public BaseUI
{
    COMPONENT(GameModeButtonUI, BaseUI)

public:
    engine::Handle<engine::Button> button;

    using BaseUI::Initialize;
    void Initialize(const YxGameModeOpenTimeData* hours);    // null if always open
    void RefreshUI();
    bool IsLocked() const { return m_IsLocked; }

protected:
    void OnDisable() override;

private:
    engine::Routine CheckGameModeOpenTime();

    engine::Handle<UILocalizedLabel> openTimeLabel;
    engine::Handle<engine::SceneObject> cannotEnterLabel;
    bool m_IsLocked = false;
    std::optional<YxGameModeOpenTimeData> m_Data;
};
}    // namespace game
