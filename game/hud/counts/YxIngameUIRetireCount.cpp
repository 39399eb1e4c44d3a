/*
 * Displays the retire countdown, driven by two race events: one brings the seconds, the other
 * shows or hides the label.
 */
#include "game/hud/counts/YxIngameUIRetireCount.h"

#include "engine/tween/Tween.h"
#include "game/race/RaceEvents.h"

namespace game
{
DESCRIBE(YxIngameUIRetireCount, m_TextCount)
REQUIRED(YxIngameUIRetireCount, m_TextCount)

void YxIngameUIRetireCount::OnCreate()
{
    RetireCount.Subscribe(*this, &YxIngameUIRetireCount::Event_RetireSetCount);
    RetireCountShown.Subscribe(*this, &YxIngameUIRetireCount::Event_RetireSetActive);
    // Hidden until an event arrives.
    Event_RetireSetActive(false);
}

void YxIngameUIRetireCount::OnDestroy()
{
    RetireCount.Unsubscribe(*this);
    RetireCountShown.Unsubscribe(*this);
}

void YxIngameUIRetireCount::Event_RetireSetCount(int32_t seconds)
{
    // A count shows the label by itself, without waiting for RetireCountShown.
    Event_RetireSetActive(true);
    m_TextCount->SetText(std::to_string(seconds));
    engine::RestartTweens(m_TextCount->Object(), "Punch");
}
}    // namespace game
