// Tints a widget, such as a tab's caption, depending on whether this object's toggle is on or off.
#pragma once

#include "engine/widget/Widget.h"

namespace game
{
class ToggleTint : public engine::Component
{
    COMPONENT(ToggleTint, engine::Component)

protected:
    void LateFrame(float seconds) override;

private:
    engine::Handle<engine::Widget> m_Target;
    engine::Colour m_OnColour;
    engine::Colour m_OffColour;
};
}    // namespace game
