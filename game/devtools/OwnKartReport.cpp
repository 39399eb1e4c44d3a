/*
 * Checks each frame whether the local kart exists, and remembers the one it logged, so that only a
 * different kart gives another line.
 */
#include "game/devtools/OwnKartReport.h"

#include "engine/base/Log.h"
#include "game/context/YxGameGlobals.h"

namespace game
{
DESCRIBE(OwnKartReport)

void OwnKartReport::Frame(float)
{
    engine::SceneObject* const kart = YxGameGlobals::GetVehicleLOCAL_OBJECT();
    if (!kart || m_ReportedKart == kart)
        return;
    m_ReportedKart = kart;
    std::string line = "own kart:";
    for (const engine::SceneObject* const node : kart->Subtree())
        line += " " + node->Name();
    engine::Log(line);
}
}    // namespace game
