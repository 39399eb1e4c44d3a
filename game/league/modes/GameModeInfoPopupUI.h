// Describes each mode in a sentence.
#pragma once

#include "game/context/GameMode.h"
#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
}

namespace game
{
class UILocalizedLabel;

class GameModeInfoPopupUI : public PopupUI
{
    COMPONENT(GameModeInfoPopupUI, PopupUI)

public:
    using PopupUI::Initialize;
    // The settings aren't used, so null is accepted.
    void Initialize(const BasePopupInfo* settings) override;
    void CheckContent(engine::FieldReader& file) const override;

private:
    // Number of rows that have a mode and both labels.
    size_t RowCount() const;

    engine::Handle<engine::Button> closeButton;
    // The order matters, because a mode's labels are found at the same index in the two lists
    // below.
    std::vector<eGameMode> gameModeList;
    std::vector<engine::Handle<UILocalizedLabel>> gameModeTitleLabels;    // one per mode
    std::vector<engine::Handle<UILocalizedLabel>> gameModeDescLabels;
};
}    // namespace game
