// The lobby's buttons that have a badge: it tells of what the player hasn't looked at yet.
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
    void Frame(float) override { SetNewIcon(); }    // a coupon may bring some over the menu
    void SetNewIcon() override;                     // for new chips
};
}    // namespace game
