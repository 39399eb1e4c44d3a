/*
 * Pauses the race by stopping the game clock, the cars and the sound together, and adds up the
 * paused time on the real clock, which the time scale leaves running.
 */
#include "game/race/RacePause.h"

#include "engine/object/World.h"
#include "game/context/YxGameGlobals.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
DESCRIBE(RacePause, OnPause, OnForcedPause)

void RacePause::OnPause(bool isPause)
{
    if (!m_Master.IsRaceOfRoom())
        OnForcedPause(isPause);
}

void RacePause::OnForcedPause(bool isPause)
{
    if (isPause == m_Master.m_IsPause)
        return;
    engine::Clock& clock = engine::World::Get().Time();
    // The total must be taken while m_IsPause is still true, or the pause now ending would be left
    // out. With 5 s so far, a pause from 100 to 103 gives 8.
    if (isPause)
        m_PauseStartTime = clock.RealTime();
    else
        m_Master.m_PausedTime = PausedTime();
    m_Master.m_IsPause = isPause;
    clock.SetTimeScale(isPause ? 0 : 1);
    for (YxVehicleRemoteController* car : m_Master.Cars())
        car->SetPause(isPause);
    YxGameGlobals::Sound().PauseSound(isPause);
}

// Pauses in the tutorial don't count.
double RacePause::PausedTime() const
{
    const bool countsThisPause = m_Master.m_IsPause && !m_Master.m_IsTutorial;
    return m_Master.m_PausedTime +
           (countsThisPause ? engine::World::Get().Time().RealTime() - m_PauseStartTime : 0);
}
}    // namespace game
