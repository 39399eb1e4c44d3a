/*
 * Builds weighted tables of item codes by rank and situation, and scores a car's position in the
 * race to tell its situation. Initiaize must run first: until then the tables are empty and both
 * score limits are 0. The player and AI tables are filled with the same chances. DetermineItemAI
 * does not read them, but passes the car on to GiveRandomItem.
 */
#include "game/items/boxes/YxRandomCubeBox.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/data/YxCSVDataPool.h"
#include "game/items/boxes/BoxRoll.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
namespace
{
constexpr int MaxPlayers = 6;
// The columns of ItemChances stand for consecutive codes from here on, from 5 for shield to 9 for
// thunder.
constexpr int FirstItemCode = 5;

// Each row lists the chances of shield, nitro, missile, paint and thunder in percent. The row's
// index is the car's rank minus 1, plus the number of the RANDOMBOX_PROBABILITY_TYPE.
constexpr std::array<std::array<int, 5>, 6> ItemChances{{{60, 25, 0, 15, 0},
                                                         {40, 25, 20, 15, 0},
                                                         {25, 30, 30, 10, 5},
                                                         {15, 35, 30, 10, 10},
                                                         {10, 40, 30, 5, 15},
                                                         {0, 45, 30, 5, 20}}};

float MetresToRank(const YxVehicleBase& car, int rank)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master)
        return 0;
    return master->GetDistanceByRoadDistance(true, &car, master->GetVehicleFromCurrentRank(rank));
}
}    // namespace

void YxRandomCubeBox::Initiaize()
{
    SetItemChanceLevel();
    SetItemEtc();
    InitChance(m_dicChancePlayer);
    InitChance(m_dicChanceAI);
}

void YxRandomCubeBox::SetItemChanceLevel()
{
    // A number of players without rows gets no entry, which GetRankList reports as null.
    for (int players = 1; players <= MaxPlayers; ++players)
        if (auto levels = YxCSVDataPool::Init().IfRandomBoxPlayer.GetRandomBoxPlayer(players);
            !levels.empty())
            m_dicChanceLevel[players] = std::move(levels);
}

void YxRandomCubeBox::SetItemEtc()
{
    const HbCSVRandomBoxEtc& scores = YxCSVDataPool::Init().IfRandomBoxEtc;
    m_fNormalProbabilityValue = float(scores.GetRandomBoxDistance(1));
    m_fFollowProbabilityValue = float(scores.GetRandomBoxDistance(2));
}

void YxRandomCubeBox::InitChance(Chances& chances)
{
    // Rank 4 with ATTACK reads index 3 + 2 = 5, the last row of ItemChances. A higher
    // m_ConstRankMax would need more rows.
    for (int rank = 1; rank <= m_ConstRankMax; ++rank)
        for (int situation = 0; situation < int(RANDOMBOX_PROBABILITY_TYPE::END); ++situation)
        {
            auto entry = chances[rank][RANDOMBOX_PROBABILITY_TYPE(situation)].begin();
            int code = FirstItemCode;
            // Each row must add up to 100: more would write past the end of the array, and less
            // would leave codes of 0. Rank 2 with FOLLOW reads row 2, which gives 25 entries of
            // code 5, 30 of 6, 30 of 7, 10 of 8 and 5 of 9.
            for (const int percent : ItemChances[rank - 1 + situation])
                entry = std::fill_n(entry, percent, code++);
        }
}

const std::vector<int>* YxRandomCubeBox::GetRankList(int players) const
{
    const auto found = m_dicChanceLevel.find(players);
    return found == m_dicChanceLevel.end() ? nullptr : &found->second;
}

const YxRandomCubeBox::WeightedItemCodes*
YxRandomCubeBox::GetItemChance(const Chances& chances, int rank,
                               RANDOMBOX_PROBABILITY_TYPE situation)
{
    const auto chancesOfRank = chances.find(rank);
    if (chancesOfRank == chances.end() || !chancesOfRank->second.contains(situation))
        return nullptr;
    return &chancesOfRank->second.at(situation);
}

RANDOMBOX_PROBABILITY_TYPE YxRandomCubeBox::GetProbabilityType(const YxVehicleBase& car) const
{
    const int rank = car.m_Progress->m_RankCurrent;
    // Rank 2, a distance of 30 from the top and 30 from MetresToRank give (600 + 300 + 240) / 30 =
    // 38. Each rank adds 10 points by itself, and each 3 m to the leader add 1.
    const float score = (float(rank) * 300 + car.m_Progress->m_DistanceFromTop * 10 +
                         MetresToRank(car, rank - 1) * 8) /
                        30;
    if (score < m_fNormalProbabilityValue)
        return RANDOMBOX_PROBABILITY_TYPE::NORMAL;
    return score < m_fFollowProbabilityValue ? RANDOMBOX_PROBABILITY_TYPE::FOLLOW
                                             : RANDOMBOX_PROBABILITY_TYPE::ATTACK;
}

void YxRandomCubeBox::DetermineItemAI(YxVehicleBase& car)
{
    if (car.m_Slots.CheckRaceItemNull())
        GiveRandomItem(car);
}

float YxRandomCubeBox::CheckItemDistance(int rank, int count, const YxVehicleBase& car)
{
    // For a leader with a count below 1 the result is 0, and no distance is measured.
    if (rank == 1)
        return count < 1 ? 0 : MetresToRank(car, 2);
    return MetresToRank(car, rank - 1);
}
}    // namespace game
