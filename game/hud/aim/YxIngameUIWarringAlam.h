// A blinking icon that warns the player of an approaching attack.
#pragma once

#include "engine/widget/picture/Sprite.h"

namespace game
{
class YxIngameUIWarringAlam : public engine::Component
{
    COMPONENT(YxIngameUIWarringAlam, engine::Component)

public:
    void ChangeIcon(const std::string& name) { _spr_icon->SetSpriteName(name); }
    // Shows the icon; `seconds` is the duration of its colour tweeners.
    void Blink(float seconds);

private:
    engine::Handle<engine::Sprite> _spr_icon;
};
}    // namespace game
