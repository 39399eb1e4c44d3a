// Tables of item chances for each rank and situation. Nothing draws items from them: races use
// GiveRandomItem instead.
#pragma once

#include <array>
#include <map>
#include <vector>

namespace game
{
class YxVehicleBase;

enum class RANDOMBOX_PROBABILITY_TYPE
{
    NORMAL,
    FOLLOW,
    ATTACK,
    END
};

class YxRandomCubeBox
{
public:
    static constexpr int m_ConstDefine100 = 100;
    static constexpr int m_ConstRankMax = 4;

    // Item codes; each appears once per percent of its chance.
    using WeightedItemCodes = std::array<int, m_ConstDefine100>;
    using Chances =
        std::map<int, std::map<RANDOMBOX_PROBABILITY_TYPE, WeightedItemCodes>>;    // by rank

    void Initiaize();

    // For each rank, returns the level of its item chances. Null if the table has no row for this
    // number of players.
    const std::vector<int>* GetRankList(int players) const;
    static const WeightedItemCodes* GetItemChance(const Chances& chances, int rank,
                                                  RANDOMBOX_PROBABILITY_TYPE situation);

    RANDOMBOX_PROBABILITY_TYPE GetProbabilityType(const YxVehicleBase& car) const;
    static void DetermineItemAI(YxVehicleBase& car);
    // Metres to the car ahead or, for the leader, to the second car.
    static float CheckItemDistance(int rank, int count, const YxVehicleBase& car);

    Chances m_dicChancePlayer;
    Chances m_dicChanceAI;

private:
    void SetItemChanceLevel();
    void SetItemEtc();
    static void InitChance(Chances& chances);

    std::map<int, std::vector<int>> m_dicChanceLevel;    // by the number of players
    // GetProbabilityType calculates a score. The situation is NORMAL below the first of these
    // limits, FOLLOW below the second, and ATTACK otherwise.
    float m_fNormalProbabilityValue = 0;
    float m_fFollowProbabilityValue = 0;
};
}    // namespace game
