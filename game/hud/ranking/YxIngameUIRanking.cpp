/*
 * Keeps one row for each car, keyed by player slot. Create builds the rows from the cars of YxGM,
 * so the cars must exist by then. While the race is on, LateFrame compares each car's rank with
 * its row and moves the rows that differ. Item icons are pushed in from outside and reach their
 * row through RowOf.
 */
#include "game/hud/ranking/YxIngameUIRanking.h"

#include "engine/base/Format.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/hud/labels/RaceLabels.h"
#include "game/hud/ranking/YxIngameUIRankingContain.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxIngameUIRanking, m_InstanceTarget, m_Row, m_LabelRank, m_LabelLap, m_LabelLapMax,
         m_RankPositionOffset)
REQUIRED(YxIngameUIRanking, m_InstanceTarget, m_Row, m_LabelRank, m_LabelLap, m_LabelLapMax)

// Creates a row for each car. Until the race ranks the cars, the rows are in the order in which the
// cars were created.
void YxIngameUIRanking::Create()
{
    constexpr int MaxLapsShown = 9;
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master)
        return;
    int rank = 0;
    for (const engine::Handle<YxVehicleBase>& car : master->Vehicles())
    {
        engine::SceneObject& object =
            *engine::Instantiate(&m_Row->Object(), m_InstanceTarget.Get());
        // Ranks start at 1, so the counter goes up before the first height is computed.
        object.SetLocalPosition({0, HeightOf(++rank), 0});
        object.SetActive(true);
        auto& row = *object.Get<YxIngameUIRankingContain>();
        row.Set(*car, rank);
        m_DicContain[car->m_PlayerSlot] = row;
    }
    // A race of 12 laps is shown as "/9", one of 3 laps as "/3".
    m_LabelLapMax->SetText(engine::Format("/{0}", std::min(master->m_TotalLaps, MaxLapsShown)));
    m_LabelLap->UI_SET_CUR_LAP(0);
}

void YxIngameUIRanking::LateFrame(float)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master || !master->IsOnGame())
        return;
    for (const auto& [slot, row] : m_DicContain)
    {
        const YxVehicleBase* const car = master->GetVehicleFromPlayerSlotID(slot);
        // The largest int marks a car that has no rank yet. Its row keeps its place from Create,
        // and for the player's own car the lap label isn't updated either.
        if (!car || car->m_Progress->m_RankCurrent == std::numeric_limits<int>::max())
            continue;
        if (car == YxGameGlobals::m_ScriptVL)
            m_LabelLap->UI_SET_CUR_LAP(car->m_Progress->m_CurrentLap);
        // Only rows whose rank has changed are moved.
        if (const int rank = car->m_Progress->m_RankCurrent; rank != row->Rank())
            row->SetRank(rank, HeightOf(rank));
    }
}

void YxIngameUIRanking::ShowOwnRank(int rank)
{
    m_LabelRank->UI_SET_CUR_RANK(rank);
}

// An unknown slot is logged and gives null, which both callers check for.
YxIngameUIRankingContain* YxIngameUIRanking::RowOf(int playerSlot) const
{
    if (const auto found = m_DicContain.find(playerSlot); found != m_DicContain.end())
        return found->second.Get();
    engine::LogError("순위 목록 아이템 적용 불가!");
    return nullptr;
}

void YxIngameUIRanking::SetItemUseIcon(int playerSlot, int itemSlot, const TagSkill* item)
{
    if (const YxIngameUIRankingContain* const row = RowOf(playerSlot))
        row->View().SetUseItem(itemSlot, item);
}

void YxIngameUIRanking::SetItemHitIcon(int playerSlot, const TagSkill& skill)
{
    // Unlike the icon for a used item, a hit icon is dropped if the row isn't running.
    if (const YxIngameUIRankingContain* const row = RowOf(playerSlot); row && row->IsRunning())
        row->View().SetHitItem(skill.Icon);
}
}    // namespace game
