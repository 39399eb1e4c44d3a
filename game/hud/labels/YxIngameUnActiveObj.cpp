/*
 * Chooses one of two lists by whether a race master exists, hides its non-null objects and then
 * disables itself.
 */
#include "game/hud/labels/YxIngameUnActiveObj.h"

#include "game/context/YxGameGlobals.h"

namespace game
{
DESCRIBE(YxIngameUnActiveObj, m_UnActiveObject, m_UnActiveObjectOut)

void YxIngameUnActiveObj::OnStart()
{
    for (const auto& object : YxGameGlobals::m_ScriptGM ? m_UnActiveObject : m_UnActiveObjectOut)
        if (object)
            object->SetActive(false);
    SetEnabled(false);
}
}    // namespace game
