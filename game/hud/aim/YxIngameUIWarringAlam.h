// The blinking icon of something that is on its way to the player.
#pragma once

#include "engine/widget/picture/Sprite.h"

namespace game
{
class YxIngameUIWarringAlam : public engine::Component
{
    COMPONENT(YxIngameUIWarringAlam, engine::Component)

public:
    void ChangeIcon(const std::string& name) { _spr_icon->SetSpriteName(name); }
    void Blink(float seconds);    // shows it; the seconds are those of its colour tweeners

private:
    engine::Handle<engine::Sprite> _spr_icon;
};
}    // namespace game
