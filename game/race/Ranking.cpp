/*
 * Keeps the master's list of cars in race order and derives ranks and gaps from it. The list is
 * shared through the master and serves as the starting order for the next sort, so cars that
 * compare equal keep their places. Distances to the leader rely on a freshly sorted list and are
 * therefore updated right after ranking.
 */
#include "game/race/Ranking.h"

#include "game/context/YxGameGlobals.h"
#include "game/race/YxGameMaster.h"
#include "game/settings/YxInGameOption.h"
#include "game/vehicle/YxVehicleBase.h"

#include <ranges>

using engine::Handle;

namespace game
{
void Ranking::UpdateVehicleRank(float seconds)
{
    // SetVehicleRank resets the timer, so calling it directly also postpones the next timed
    // ranking.
    if (m_RankTimer > YxInGameOption::Get().m_RankUpdateTime)
        SetVehicleRank();
    m_RankTimer += seconds;
}

std::vector<Handle<YxVehicleBase>>& Ranking::TakeCurrentRankList()
{
    auto& ranked = m_Master.rankedVehicles;
    if (ranked.empty())
        ranked = m_Master.m_dicVehicles;
    // The sort dereferences the handles, so null ones have to go first.
    std::erase(ranked, nullptr);
    std::ranges::stable_sort(ranked, RankComparer, &Handle<YxVehicleBase>::operator*);

    // Retired cars keep the places they take up as a group, but fill them in the server's order.
    // If the sort gives A, C, B and the server ranked B third and C fourth, the result is A, B, C.
    // Entries whose car is gone are dropped first, because they would otherwise be put into the
    // list as null.
    std::erase_if(m_RetiredCars, [](const auto& entry) { return !entry.second; });
    auto next = m_RetiredCars.begin();
    for (Handle<YxVehicleBase>& car : ranked)
        if (std::ranges::count(m_RetiredCars | std::views::values, car) > 0)
            car = (next++)->second;
    return ranked;
}

void Ranking::Retire(YxVehicleBase& car, int serverRank)
{
    car.m_Progress.SetFinalRank(std::numeric_limits<int>::max());
    m_RetiredCars[serverRank] = car;
}

void Ranking::SetVehicleRank()
{
    // Finished cars count for the first number but not for the second. If one car has finished,
    // the car behind it gets rank 2 overall and rank 1 among those still racing.
    int rank = 0;
    int rankOnRace = 0;
    for (const Handle<YxVehicleBase>& car : TakeCurrentRankList())
    {
        car->m_Progress.SetRankCurrent(++rank);
        if (!car->m_Progress->m_IsGoal)
            car->m_Progress.SetRankOnRace(++rankOnRace);
    }
    UpdateDistanceFromTop();
    m_RankTimer = 0;
    if (const YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL())
        YxGameGlobals::Hud().ShowRank(local->m_Progress->m_RankCurrent, rank);
}

// Updates the distance from each car still racing to the first of them. Completed laps count, too.
void Ranking::UpdateDistanceFromTop() const
{
    // The first unfinished car in the sorted list is the leader, and it is also measured against
    // itself.
    const YxVehicleBase* top = nullptr;
    for (const Handle<YxVehicleBase>& car : m_Master.rankedVehicles)
    {
        if (car->m_Progress->m_IsGoal)
            continue;
        if (!top)
            top = car.Get();
        car->m_Progress.SetDistanceFromTop(
            m_Master.GetDistanceByRoadDistance(false, car.Get(), top));
    }
}

void Ranking::UpdateDistanceFromLocalVehicle() const
{
    const YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
    if (!local)
        return;
    for (const Handle<YxVehicleBase>& car : m_Master.Vehicles())
        if (car && car != local && !car->m_Progress->m_IsGoal)
            car->m_Progress.SetDistanceFromLocalVehicle(
                glm::distance(car->BodyPosition(), local->BodyPosition()));
}

int Ranking::GetLocalRank()
{
    auto& ranked = m_Master.rankedVehicles;
    ranked = m_Master.m_dicVehicles;
    // Without this, a null local car could match a null entry and get a rank.
    std::erase(ranked, nullptr);
    if (m_Master.GetGameState() > GameState::START_COUNT)
        TakeCurrentRankList();
    const auto local = std::ranges::find(ranked, YxGameGlobals::m_ScriptVL);
    return local == ranked.end() ? 0 : int(local - ranked.begin()) + 1;
}
}    // namespace game
