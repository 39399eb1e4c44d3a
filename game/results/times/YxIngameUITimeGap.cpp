/*
 * Shows a time gap in one of two displays, depending on whether the player was slower, and can
 * hide both after a delay.
 */
#include "game/results/times/YxIngameUITimeGap.h"

#include "game/core/logs/YxLog.h"

namespace game
{
DESCRIBE(YxIngameUITimeGap, m_ObjTimeReduction, m_TextTimeReduction, m_ObjTimeOver, m_TextTimeOver,
         ObjectHide)
REQUIRED(YxIngameUITimeGap, m_ObjTimeReduction, m_TextTimeReduction, m_ObjTimeOver, m_TextTimeOver)

void YxIngameUITimeGap::SetState(bool over, float gap, bool hide)
{
    YxLog::Nor("gap ", gap);
    m_ObjTimeReduction->SetActive(!over);
    m_ObjTimeOver->SetActive(over);
    (over ? m_TextTimeOver : m_TextTimeReduction)->UI_SET_TIME(gap);
    // The routine starts only while the object is active in the tree. Otherwise the display stays
    // as set above.
    if (hide && Object().IsActiveInTree())
        Start(&YxIngameUITimeGap::ObjectHide);
}

engine::Routine YxIngameUITimeGap::ObjectHide()
{
    co_await engine::Seconds(2);
    m_ObjTimeReduction->SetActive(false);
    m_ObjTimeOver->SetActive(false);
}
}    // namespace game
