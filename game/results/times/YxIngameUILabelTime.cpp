#include "game/results/times/YxIngameUILabelTime.h"

#include "game/core/text/TimeUtil.h"

namespace game
{
DESCRIBE(YxIngameUILabelTime, m_UIText)
REQUIRED(YxIngameUILabelTime, m_UIText)

std::string ClockText(float seconds)
{
    const bool isTime = seconds > 0 && seconds < 1e9f;
    return TimeUtil::GetRaceTimeString(isTime ? seconds : 0);
}

void YxIngameUILabelTime::UI_SET_TIME(float seconds)
{
    m_UIText->SetText(TimeUtil::GetRaceTimeString(seconds));
}
}    // namespace game
