/*
 * Fills a car's row through one of two designs, which InitProfile picks, and slides the row to the
 * height SetRank asks for; Set must run first, because SetRank writes through the chosen design.
 */
#include "game/hud/ranking/YxIngameUIRankingContain.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxIngameUIRankingContain, Ranking_Info_list)
REQUIRED(YxIngameUIRankingContain, Ranking_Info_list)

void YxIngameUIRankingContain::Set(const YxVehicleBase& car, int rank)
{
    const bool isLocal = &car == YxGameGlobals::m_ScriptVL;
    m_sName = car.m_NickName;
    m_sRank = rank;
    // Has to precede the calls below, which write through View(). It also blanks the texts, so
    // running it after SetTextInfo would erase the name and rank.
    InitProfile(isLocal);
    View().SetTeamColor(YxGameGlobals::m_ScriptGM->IsTeamMode(), car.m_Team == DqTeamColor::RED,
                        isLocal);
    View().SetTextInfo(m_sName, m_sRank);
    View().SetProfileImage(car.m_AvatarTopID);
}

void YxIngameUIRankingContain::InitProfile(bool isLocal)
{
    Current_Ranking_Info = Ranking_Info_list.at(isLocal ? 0 : 1);
    for (const engine::Handle<YxIngameUIRankingInfo>& view : Ranking_Info_list)
    {
        view->InitRankingInfo();
        view->Object().SetActive(view == Current_Ranking_Info);
    }
}

void YxIngameUIRankingContain::SetRank(int rank, float height)
{
    m_sRank = rank;
    m_TargetHeight = height;
    View().SetTextInfo(m_sName, m_sRank);
}

void YxIngameUIRankingContain::Frame(float seconds)
{
    if (!m_TargetHeight)
        return;
    TimerValue += seconds;
    glm::vec3 position = Object().LocalPosition();
    // Starts from the current height, not from where the move began: from 0 to 55 in steps of 0.5
    // s, the row is at 27.5 and then at 55. A new target during a move doesn't restart the timer.
    position.y = engine::Lerp(position.y, *m_TargetHeight, TimerValue);
    if (TimerValue >= 1)
    {
        // Lands exactly on the target and empties it, so later frames return early until the next
        // SetRank.
        position.y = *std::exchange(m_TargetHeight, std::nullopt);
        TimerValue = 0;
    }
    Object().SetLocalPosition(position);
}
}    // namespace game
