/*
 * Tracks the local car's distance to the goal during a tutorial race and forces a respawn when it
 * stops shrinking for too long.
 */
#include "game/tutorial/PupilRescue.h"

#include "game/context/TutorialLink.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(PupilRescue, m_MaxSeconds, m_MinProgress)

void PupilRescue::Frame(float seconds)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
    if (!TutorialLink::Get().IsUnderWay() || !car || !master ||
        !master->IsGameState(GameState::ON_GAME))
    {
        // Any finite distance is below infinity, so the next race's first frame counts as progress
        // and clears the timer.
        m_MetresToFinish = engine::Infinity;
        return;
    }
    const float metresToFinish = car->m_Progress->m_DistanceToGoal;
    // With a mark of 100 and a minimum of 5, 96 isn't progress yet, but 94 is.
    const bool hasAdvanced = metresToFinish < m_MetresToFinish - m_MinProgress;
    m_SecondsWithoutProgress += seconds;
    if (!hasAdvanced && m_SecondsWithoutProgress < m_MaxSeconds)
        return;
    if (!hasAdvanced)
        car->m_Respawn.ForceReset();
    // A reset also moves the mark, even to a larger distance, so a car that drove backwards isn't
    // measured against a mark far ahead.
    m_MetresToFinish = metresToFinish;
    m_SecondsWithoutProgress = 0;
}
}    // namespace game
