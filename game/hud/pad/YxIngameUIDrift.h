// Switches the pictures of drift buttons between drifting and idle. The race doesn't use it: its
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
    void SetDrift(bool on, bool force);    // without force, only if that is a change

private:
    Handles<engine::Sprite> m_UISpriteDriftBtn;
    // Drifting, then idle. The second pair is for the third key pad with the control type China.
    std::vector<std::string> m_LoadSpriteDrift;
    std::vector<std::string> m_LoadSpriteDriftType3;
    bool IsOn = false;
};
}    // namespace game
