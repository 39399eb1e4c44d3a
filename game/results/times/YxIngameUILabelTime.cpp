#include "game/results/times/YxIngameUILabelTime.h"

#include "engine/base/Format.h"
#include "game/core/text/TimeUtil.h"

namespace game
{
DESCRIBE(YxIngameUILabelTime, m_UIText)
REQUIRED(YxIngameUILabelTime, m_UIText)

std::string ClockText(float seconds)
{
    const bool isTime = seconds > 0 && seconds < 1e9f;
    const auto hundredths = isTime ? int64_t(seconds * 100) : 0;
    return engine::Format("{0:00}:{1:00}:{2:00}", hundredths / 6000 % 60, hundredths / 100 % 60,
                          hundredths % 100);
}

void YxIngameUILabelTime::UI_SET_TIME(float seconds)
{
    m_UIText->SetText(TimeUtil::GetRaceTimeString(seconds));
}
}    // namespace game
