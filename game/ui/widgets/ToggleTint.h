// Gives a widget one colour while the toggle beside it is on, and another while it is off: the
// caption of a tab.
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
