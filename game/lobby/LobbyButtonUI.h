// A lobby button with a badge for things that the player hasn't looked at yet.
#pragma once

#include "game/ui/screens/BaseUI.h"

namespace game
{
class LobbyButtonUI : public BaseUI
{
    COMPONENT(LobbyButtonUI, BaseUI)

public:
    void Initialize() override;

protected:
    virtual void SetNewIcon() = 0;

    engine::Handle<engine::SceneObject> newIcon;
};

class LobbyMyRoomButtonUI : public LobbyButtonUI
{
    COMPONENT(LobbyMyRoomButtonUI, LobbyButtonUI)

protected:
    // Updates the badge each frame, because a coupon can add chips while the menu is open.
    void Frame(float) override { SetNewIcon(); }
    void SetNewIcon() override;    // shows the badge if there are new chips
};
}    // namespace game
