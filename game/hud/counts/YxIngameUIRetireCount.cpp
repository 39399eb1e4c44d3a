#include "game/hud/counts/YxIngameUIRetireCount.h"

#include "engine/tween/Tween.h"
#include "game/race/RaceEvents.h"

namespace game
{
DESCRIBE(YxIngameUIRetireCount, m_TextCount)
REQUIRED(YxIngameUIRetireCount, m_TextCount)

void YxIngameUIRetireCount::OnCreate()
{
    RetireCount.Hear(*this, &YxIngameUIRetireCount::Event_RetireSetCount);
    RetireCountShown.Hear(*this, &YxIngameUIRetireCount::Event_RetireSetActive);
    Event_RetireSetActive(false);
}

void YxIngameUIRetireCount::OnDestroy()
{
    RetireCount.Forget(*this);
    RetireCountShown.Forget(*this);
}

void YxIngameUIRetireCount::Event_RetireSetCount(int32_t seconds)
{
    Event_RetireSetActive(true);
    m_TextCount->SetText(std::to_string(seconds));
    engine::RestartTweens(m_TextCount->Object(), "Punch");
}
}    // namespace game
