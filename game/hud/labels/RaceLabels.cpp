/*
 * Writes the race's numbers into labels; lap and rank go through ShowNumber, which skips a number
 * already shown.
 */
#include "game/hud/labels/RaceLabels.h"

#include "engine/base/Format.h"
#include "engine/tween/Tween.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"

namespace game
{
DESCRIBE(RaceLabel, m_UIText)
DESCRIBE(YxIngameUILabelSpeedKMH)
DESCRIBE(YxIngameUILabelLap)
DESCRIBE(YxIngameUILabelRank)

void RaceLabel::OnCreate()
{
    if (!m_UIText)
        m_UIText = Get<engine::Label>();
}

void RaceLabel::ShowNumber(int number, int& shown)
{
    // Both counters start at -1, so the first real lap or rank counts as a change.
    if (std::exchange(shown, number) == number)
        return;
    m_UIText->SetText(std::to_string(number));
    engine::RestartTweens(m_UIText->Object(), "Punch");
}

void YxIngameUILabelSpeedKMH::UI_SET_SPEED(float kilometresPerHour)
{
    constexpr float SpeedometerFactor = 1.5f;
    // Rounds up after scaling: 61 becomes 91.5 and is shown as 92.
    m_UIText->SetText(
        engine::Format("{0:00}", int(std::ceil(kilometresPerHour * SpeedometerFactor))));
}

void YxIngameUILabelLap::UI_SET_CUR_LAP(int completedLaps)
{
    // The limit holds the last lap after the finish: 3 completed of 3 shows 3, not 4.
    ShowNumber(std::min(completedLaps + 1, YxGameGlobals::m_ScriptGM->m_TotalLaps), m_iLap);
}
}    // namespace game
