// Ranks the cars and measures the gaps between them.
#pragma once

#include "engine/base/Thing.h"
#include "game/race/RaceTopic.h"

#include <map>

namespace game
{
class YxVehicleBase;

class Ranking : public RaceTopic
{
public:
    using RaceTopic::RaceTopic;

    // Called each frame; ranks the cars a few times a second.
    void UpdateVehicleRank(float seconds);
    void SetVehicleRank();

    // Sorts the cars by rank and returns them.
    std::vector<engine::Handle<YxVehicleBase>>& TakeCurrentRankList();
    // The local car's rank, from 1; 0 if there is no local car. Before the start, cars are ranked
    // in the order in which they joined.
    int GetLocalRank();

    // Retires a player who, according to the server, hasn't finished. Retired players are ranked by
    // the server's order, because their cars' positions differ between devices.
    void Retire(YxVehicleBase& car, int serverRank);

    // Updates the straight-line distance to the local car for every car still racing.
    void UpdateDistanceFromLocalVehicle() const;

private:
    void UpdateDistanceFromTop() const;

    float m_RankTimer = 0;
    // By the rank that the server sent.
    std::map<int, engine::Handle<YxVehicleBase>> m_RetiredCars;
};
}    // namespace game
