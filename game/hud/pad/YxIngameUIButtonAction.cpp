/*
 * Broadcasts the event named in m_EventName on a click, and logs an error if Broadcast reports
 * failure; the call itself is logged either way.
 */
#include "game/hud/pad/YxIngameUIButtonAction.h"

#include "engine/object/SceneObject.h"
#include "game/core/YxEventManager.h"
#include "game/core/logs/YxLog.h"

namespace game
{
DESCRIBE(YxIngameUIButtonAction, m_EventName, Click)

void YxIngameUIButtonAction::Click()
{
    if (!YxEventManager::Init().Broadcast(m_EventName))
        engine::LogError(Object().Name() + ": there is no listener for the event " + m_EventName);
    YxLog::Nor("이벤트 호출 : ", m_EventName);
}
}    // namespace game
