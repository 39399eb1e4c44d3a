#include "game/ui/widgets/ToggleTint.h"

#include "engine/widget/control/Toggle.h"

namespace game
{
DESCRIBE(ToggleTint, m_Target, m_OnColour, m_OffColour)
REQUIRED(ToggleTint, m_Target)

// Polls the toggle, because screens replace its change listeners.
void ToggleTint::LateFrame(float)
{
    if (const auto* const toggle = Get<engine::Toggle>(); toggle && m_Target)
        m_Target->SetColour(toggle->IsOn() ? m_OnColour : m_OffColour);
}
}    // namespace game
