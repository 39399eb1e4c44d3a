#include "game/race/RaceEnd.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleBase.h"

using Event = game::YxVehicleEvent::Type;

namespace game
{
DESCRIBE(RaceEnd, m_StateEndRaceTime, m_StateRecordTime, ENDING_STATE, RECORD_TIME_STATE)

engine::Routine RaceEnd::ENDING_STATE()
{
    const RaceMode& mode = m_Master.Mode();
    if (!mode.isSolo)
    {
        YxGameGlobals::Hud().ShowGameOver();
        YxGameGlobals::Hud().HideOptionPopup();
    }
    YxEventManager::Init().Broadcast("Event_RetireSetActive", false);
    YxGameGlobals::Camera().EnableFinishCamera(true);
    if (YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL(); local && !mode.isSolo)
        local->RaceEndState();
    m_Master.TellLocal(Event::STATE_ACTIVATED, {GameState::ENDING});
    m_Master.Announce(RaceMoment::Ending);
    if (!mode.isSolo)
        m_Master.m_Goal.SetEndVehicle();
    co_await engine::Seconds(m_ConstEndRaceTime);

    const bool isRetired = m_Master.m_Goal.GetRetired();
    m_Master.Announce(RaceMoment::RaceOver);
    YxGameGlobals::Sound().RaceOver(isRetired);
    YxGameGlobals::Sound().PlaySoundFx(isRetired ? SOUND_FX::SYSV_INGAME_RETIRE
                                                 : SOUND_FX::SYSV_INGAME_RACEOVER);
    if (isRetired || mode.isForRooms)
        m_Master.m_Goal.PlayGoalAnimationLocal();
    co_await engine::Seconds(m_StateEndRaceTime);
    m_Master.Leave(GameState::ENDING, GameState::RECORD_TIME);
}

// Online, and against the clock, the result is shown when the server has answered.
engine::Routine RaceEnd::RECORD_TIME_STATE()
{
    const RaceMode& mode = m_Master.Mode();
    if (!mode.isSolo)
        YxGameGlobals::Camera().EnableFinishCamera(true);
    m_Master.TellLocal(Event::STATE_ACTIVATED, {GameState::RECORD_TIME});
    co_await engine::EndOfFrame();
    WriteRaceResults();
    if (mode.hasOpponents && !YxGameGlobals::OnMultiPlay())
        YxGameGlobals::Hud().ShowResult();
    m_Master.Announce(RaceMoment::Result);
    if (mode.isSolo)
    {
        co_await engine::Seconds(m_StateRecordTime);
        YxGameGlobals::Sound().StopBGM();
    }
}

// In a team race the leader's team comes first, each team in its order.
void RaceEnd::WriteRaceResults()
{
    auto& ranked = m_Master.m_Ranking.TakeCurrentRankList();
    if (m_Master.IsTeamMode() && !ranked.empty())
        std::ranges::stable_partition(ranked, [winner = ranked.front()->m_Team](const auto& car)
                                      { return car->m_Team == winner; });
}
}    // namespace game
