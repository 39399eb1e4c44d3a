// Starts a race against computer drivers on one of two tracks, without a server.
#pragma once

#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
}

namespace game
{
class SinglePlayModePopupUI : public PopupUI
{
    COMPONENT(SinglePlayModePopupUI, PopupUI)

public:
    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo*) override {}

protected:
    void OnCreate() override;

private:
    engine::Handle<engine::Button> speedNewYorkButton;    // the city track
    engine::Handle<engine::Button> itemNewYorkButton;
    engine::Handle<engine::Button> speedEgyptButton;    // the desert track
    engine::Handle<engine::Button> itemEgyptButton;
    engine::Handle<engine::Button> closeButton;
};
}    // namespace game
