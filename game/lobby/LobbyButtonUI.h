// The lobby's buttons. A badge tells of what the player hasn't looked at yet.
#pragma once

#include "game/ui/screens/BaseUI.h"

namespace engine
{
class Button;
}

namespace game
{
class LobbyButtonUI : public BaseUI
{
    COMPONENT(LobbyButtonUI, BaseUI)

public:
    void Initialize() override;
    void SetButtonEvent(engine::Callback<> onPress);    // in place of all others

protected:
    virtual void SetNewIcon() {}

    engine::Handle<engine::SceneObject> newIcon;

private:
    engine::Handle<engine::Button> button;    // without one, the object's own
};

class LobbyMyRoomButtonUI : public LobbyButtonUI
{
    COMPONENT(LobbyMyRoomButtonUI, LobbyButtonUI)

protected:
    void SetNewIcon() override;    // for new chips
};
}    // namespace game
