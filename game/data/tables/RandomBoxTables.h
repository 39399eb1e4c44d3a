// Tables for YxRandomCubeBox, which races don't use: chance levels by number of players, and score
// thresholds.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"

namespace game
{
struct ChanceLevel
{
    int32_t PlayNumID = 0;               // number of players
    std::array<int32_t, 8> PlayArr{};    // chance level for each rank; unused elements are 0

    static std::span<const TableColumn> Columns();
};

class HbCSVRandomBoxPlayer : public YxCSVLoadBase<ChanceLevel, &ChanceLevel::PlayNumID>
{
public:
    HbCSVRandomBoxPlayer() : YxCSVLoadBase("cs_RandomBoxPlayer") {}

    std::vector<int32_t> GetRandomBoxPlayer(int32_t players) const;
};

struct EtcList
{
    int32_t EtcID = 0;
    int32_t Distance = 0;

    static std::span<const TableColumn> Columns();
};

class HbCSVRandomBoxEtc : public YxCSVLoadBase<EtcList, &EtcList::EtcID>
{
public:
    HbCSVRandomBoxEtc() : YxCSVLoadBase("cs_RandomBoxEtc") {}

    int32_t GetRandomBoxDistance(int32_t id) const;    // logs and returns 0 if unknown
};
}    // namespace game
