/*
 * Gives a trail one duration, waits, and then gives it another, in a routine that Play starts by
 * name.
 */
#include "game/render/effects/HbTrailRendererDelayedStart.h"

#include "engine/particles/Trail.h"
#include "game/core/logs/YxLog.h"

namespace game
{
DESCRIBE(HbTrailRendererDelayedStart, m_StartTime, m_PrevLifeTime, m_PostLifeTime, Play,
         ChangeTrailLifeTime)

void HbTrailRendererDelayedStart::Play()
{
    YxLog::Nor("HbTrailRendererDelayedStart::Play()");
    Start("ChangeTrailLifeTime");
}

engine::Routine HbTrailRendererDelayedStart::ChangeTrailLifeTime()
{
    const engine::Handle<engine::Trail> trail = Get<engine::Trail>();
    if (!trail)
    {
        engine::WarnOnce(Object().Name() + ": there is no trail to change");
        co_return;
    }
    // With the defaults, the duration is 0 for five seconds and 100 seconds from then on.
    trail->SetDuration(m_PrevLifeTime);
    co_await engine::Seconds(m_StartTime);
    // The trail may have disappeared during the wait, so the handle is tested again.
    if (trail)
        trail->SetDuration(m_PostLifeTime);
}
}    // namespace game
