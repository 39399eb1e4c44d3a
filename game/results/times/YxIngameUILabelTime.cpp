/*
 * Turns seconds into clock text and writes it to a label, which is looked up on first use if none
 * was assigned.
 */
#include "game/results/times/YxIngameUILabelTime.h"

#include "game/core/text/TimeUtil.h"

namespace game
{
DESCRIBE(YxIngameUILabelTime, m_UIText)

std::string ClockText(float seconds)
{
    constexpr double FloatError = 0.01;    // otherwise 1.15, stored as 1.14999998, becomes 1.14
    const double hundredths = std::floor(seconds * 100.0 + FloatError);
    // Zero, negative, NaN and huge values all become a time of 0.
    const bool isTime = seconds > 0 && seconds < 1e9f;
    return TimeUtil::GetRaceTimeString(isTime ? hundredths / 100 : 0);
}

void YxIngameUILabelTime::UI_SET_TIME(float seconds)
{
    Show(TimeUtil::GetRaceTimeString(seconds));
}

void YxIngameUILabelTime::Show(const std::string& text)
{
    if (!m_UIText)
        m_UIText = Get<engine::Label>();
    m_UIText->SetText(text);
}
}    // namespace game
