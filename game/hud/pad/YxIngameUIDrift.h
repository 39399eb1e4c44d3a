// Switches the sprites of drift buttons between drifting and idle. Races don't use this: their
// buttons have highlights.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "game/hud/pad/PadHelpers.h"

namespace game
{
class YxIngameUIDrift : public engine::Component
{
    COMPONENT(YxIngameUIDrift, engine::Component)

public:
    void SetDrift(bool on, bool force);    // unless forced, does nothing if `on` hasn't changed

private:
    Handles<engine::Sprite> m_UISpriteDriftBtn;
    // The names of the sprites for drifting and idle. The second list is used if the player has
    // chosen both the third key pad and the control type China.
    std::vector<std::string> m_LoadSpriteDrift;
    std::vector<std::string> m_LoadSpriteDriftType3;
    bool IsOn = false;
};
}    // namespace game
