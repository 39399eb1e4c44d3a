#include "game/race/RaceEnd.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleRemoteController.h"

using Event = game::YxVehicleEvent::Type;

namespace game
{
DESCRIBE(RaceEnd, ENDING_STATE, RECORD_TIME_STATE)

engine::Routine RaceEnd::ENDING_STATE()
{
    const bool isRetired = m_Master.m_Goal.m_IsRetired;
    YxGameGlobals::Hud().ShowGameOver();
    YxGameGlobals::Hud().HideOptionPopup();
    YxGameGlobals::Camera().EnableFinishCamera(true);
    YxEventManager::Init().Broadcast("Event_RetireSetActive", false);
    m_Master.TellUI("EVENT_GUI_ENABLE_DRIFT_GAUGE", false);
    m_Master.TellUI("UI_SET_RETIRECOUNT", 0);
    m_Master.TellLocal(Event::STATE_ACTIVATED, {GameState::ENDING});
    for (YxVehicleRemoteController* car : m_Master.Cars())
        car->IsVehicleLocal() ? car->RaceEndState() : car->m_Computer.Goal_AI();
    co_await engine::Seconds(0.5f);

    m_Master.TellUI("UI_SHOW_RACEOVER", isRetired);
    YxGameGlobals::Sound().RaceOver(isRetired);
    YxGameGlobals::Sound().PlaySoundFx(isRetired ? SOUND_FX::SYSV_INGAME_RETIRE
                                                 : SOUND_FX::SYSV_INGAME_RACEOVER);
    m_Master.m_Goal.PlayGoalAnimationLocal();
    co_await engine::Seconds(5);
    m_Master.SetNextState(GameState::RECORD_TIME);
    m_Master.NextState();
}

engine::Routine RaceEnd::RECORD_TIME_STATE()
{
    m_Master.TellLocal(Event::STATE_ACTIVATED, {GameState::RECORD_TIME});
    co_await engine::EndOfFrame();
    WriteRaceResults();
    if (!YxGameGlobals::OnMultiPlay() && m_Master.Mode().showsResult)
    {
        YxGameGlobals::Hud().ShowResult();
        co_await engine::Seconds(6);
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
