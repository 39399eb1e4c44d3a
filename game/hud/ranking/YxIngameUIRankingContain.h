// A car's row on the ranking board. It slides to its new position when its rank changes.
#pragma once

#include "game/hud/ranking/YxIngameUIRankingInfo.h"

namespace game
{
class YxVehicleBase;

class YxIngameUIRankingContain : public engine::Component
{
    COMPONENT(YxIngameUIRankingContain, engine::Component)

public:
    void Set(const YxVehicleBase& car, int rank);
    void SetRank(int rank, float height);    // moves the row to `height` within a second
    int Rank() const { return m_sRank; }
    YxIngameUIRankingInfo& View() const { return *Current_Ranking_Info; }

protected:
    void Frame(float seconds) override;

private:
    void InitProfile(bool isLocal);

    // The first design is for the player's row, the second for the others.
    std::vector<engine::Handle<YxIngameUIRankingInfo>> Ranking_Info_list;
    engine::Handle<YxIngameUIRankingInfo> Current_Ranking_Info;
    std::string m_sName;
    int m_sRank = 0;
    std::optional<float> m_TargetHeight;    // only set while the row moves
    float TimerValue = 0;                   // seconds since the move began
};
}    // namespace game
