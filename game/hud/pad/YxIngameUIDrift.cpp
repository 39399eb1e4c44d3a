/*
 * Shows whether a drift is on by swapping the sprites of the drift buttons, and turns the first
 * button by 180 degrees around the up axis for the mirrored layout.
 */
#include "game/hud/pad/YxIngameUIDrift.h"

namespace game
{
DESCRIBE(YxIngameUIDrift, m_UISpriteDriftBtn, m_LoadSpriteDrift, m_LoadSpriteDriftType3)

void YxIngameUIDrift::SetDrift(bool on, bool force)
{
    if (m_UISpriteDriftBtn.empty() || (!force && on == IsOn))
        return;
    IsOn = on;
    const YxOptions& options = YxOptions::Get();
    const bool isMirrored = KeyPad(options.KeypadOption) >= KeyPad::Type3 &&
                            options.ControlTypeOption == ControlType::China;
    m_UISpriteDriftBtn.front()->Object().SetLocalRotation(
        glm::angleAxis(glm::radians(isMirrored ? 180.0f : 0.0f), engine::Up));

    const std::vector<std::string>& names = isMirrored ? m_LoadSpriteDriftType3 : m_LoadSpriteDrift;
    // With fewer than two names the sprites stay, although IsOn and the rotation are already
    // updated.
    if (names.size() < 2)
        return;
    for (const auto& button : m_UISpriteDriftBtn)
        button->SetSpriteName(names[on ? 0 : 1]);
}
}    // namespace game
