/*
 * Fades a full-screen effect in and out with the local car's speed. The sprite's alpha carries the
 * state from frame to frame: LateFrame feeds it to NextAlpha and writes the result back. Until
 * there is a local car, the sprite keeps the alpha of 0 from OnStart.
 */
#include "game/hud/labels/YxIngameUIWind.h"

#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxIngameUIWind, m_UISpriteWind)
REQUIRED(YxIngameUIWind, m_UISpriteWind)

void YxIngameUIWind::OnStart()
{
    m_Local = YxGameGlobals::m_ScriptVL;
    m_UISpriteWind->SetAlpha(0);
}

void YxIngameUIWind::LateFrame(float)
{
    if (m_Local)
        m_UISpriteWind->SetAlpha(NextAlpha(m_UISpriteWind->Alpha(),
                                           m_Local->m_Drive->m_CurrentSpeedPerHour,
                                           m_Local->m_Drive->m_MaxSpeedPerHourDefault));
}

float YxIngameUIWind::NextAlpha(float alpha, float kilometresPerHour, float topSpeed)
{
    constexpr float MinSpeed = 180;
    // Fraction by which the alpha approaches its target every frame.
    constexpr float FollowRate = 0.15f;
    // Lerp alone would approach 0 without reaching it, so anything fainter becomes exactly 0.
    constexpr float MinVisibleAlpha = 0.02f;
    // At 1.3 times topSpeed the target is 0.4, so an alpha of 0 rises to 0.06 less the flicker.
    if (kilometresPerHour > MinSpeed)
        return engine::Lerp(alpha, kilometresPerHour / topSpeed - 0.9f, FollowRate) -
               m_FlickerRandom.Range(0.0f, 0.05f);
    return alpha >= MinVisibleAlpha ? engine::Lerp(alpha, 0, FollowRate) : 0;
}
}    // namespace game
