// A menu or popup: it catches taps on the whole screen, and YxUIMgr keeps track of it.
#pragma once

#include "game/ui/screens/TweenableUI.h"

namespace game
{
class ManagedUI : public TweenableUI
{
    COMPONENT(ManagedUI, TweenableUI)

public:
    // Identifies a screen, for example to choose its background music.
    enum class ViewID
    {
        None,
        LobbyUI,
        MyRoomUI,
        ShopUI,
        EnchantUI,
        TimeAttackModeUI,
        SpeedModeUI,
        ItemModeUI,
        SpeedModeReadyUI,
        ItemModeReadyUI,
        IngameUI,
        RewardChestUI,
        GameModeSelectPopup
    };
    virtual ViewID ID() const { return ViewID::None; }

    bool HandleBackButton() override;    // destroys the screen
    void CheckContent(engine::FieldReader& file) const override;

private:
    // Taps may reach what is behind the screen, such as the showroom.
    bool m_LetsTapsThrough = false;
};
}    // namespace game
