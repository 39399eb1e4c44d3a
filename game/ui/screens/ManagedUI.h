// A menu or a popup: it takes the whole screen's taps, and the manager keeps track of it.
#pragma once

#include "game/ui/screens/TweenableUI.h"

namespace game
{
class ManagedUI : public TweenableUI
{
    COMPONENT(ManagedUI, TweenableUI)

public:
    // The music is chosen by it.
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

    bool HandleBackButton() override;    // destroys it
    void CheckContent(engine::FieldReader& file) const override;

private:
    bool m_LetsTapsThrough = false;    // on purpose: the showroom lies behind it
};
}    // namespace game
