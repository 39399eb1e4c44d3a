#include "game/tutorial/PupilRescue.h"

#include "game/context/TutorialLink.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(PupilRescue, m_Patience, m_LeastWay)

void PupilRescue::Frame(float seconds)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
    if (!TutorialLink::Get().IsUnderWay() || !car || !master ||
        !master->IsGameState(GameState::ON_GAME))
    {
        m_ToGoal = engine::Infinity;
        return;
    }
    const float toGoal = car->m_Progress->m_DistanceToGoal;
    const bool hasGotOn = toGoal < m_ToGoal - m_LeastWay;
    m_Seconds += seconds;
    if (!hasGotOn && m_Seconds < m_Patience)
        return;
    if (!hasGotOn)
        car->m_Respawn.ForceReset();
    m_ToGoal = toGoal;
    m_Seconds = 0;
}
}    // namespace game
