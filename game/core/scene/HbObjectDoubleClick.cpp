/*
 * Pairs up releases over the object: the first stores its time, and the second, if soon and near
 * enough, broadcasts the event named by m_strCallFunction.
 */
#include "game/core/scene/HbObjectDoubleClick.h"

#include "engine/input/Input.h"
#include "game/core/YxEventManager.h"
#include "game/core/logs/YxLog.h"

namespace game
{
DESCRIBE(HbObjectDoubleClick, OnMouseClick)

void HbObjectDoubleClick::OnMouseClick()
{
    if (!IsEnabled())
        return;
    const glm::vec2 pointer = engine::Input::Get().PointerPosition();
    const double now = engine::World::Get().Time().GameTime();
    if (!m_fDoubleClickStartTime)
        m_vClickPosition = pointer;
    if (!m_fDoubleClickStartTime || now - *m_fDoubleClickStartTime >= m_fDoubleClickTime)
    {
        m_fDoubleClickStartTime = now;
        return;
    }
    // Ends the pair before the distance is checked, so a second release too far away is used up as
    // well, and the third starts a new pair.
    m_fDoubleClickStartTime.reset();
    if (glm::distance(m_vClickPosition, pointer) <= m_fDoubleClickValidDistance)
        OnDoubleClick();
}

void HbObjectDoubleClick::OnDoubleClick()
{
    YxEventManager::Init().Broadcast(m_strCallFunction);
    YxLog::Nor("Double Clicked! CallFunction : ", m_strCallFunction);
}
}    // namespace game
