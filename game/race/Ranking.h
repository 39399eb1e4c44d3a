// Who is before whom, and by how much.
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

    // Each frame; it ranks a few times a second.
    void UpdateVehicleRank(float seconds);
    void SetVehicleRank();

    // The cars in their order, sorted now.
    std::vector<engine::Handle<YxVehicleBase>>& TakeCurrentRankList();
    // From 1; 0 without a local car. Before the start the cars stand in the order of their joining.
    int GetLocalRank();

    // For a person whom the server counts as not home. Such people stand in the order of its ranks:
    // where their cars are differs from device to device.
    void Retire(YxVehicleBase& car, int serverRank);

    // Tells each car that still races how far the local one is, as the crow flies.
    void UpdateDistanceFromLocalVehicle() const;

private:
    void UpdateDistanceFromTop() const;

    float m_RankTimer = 0;
    std::map<int, engine::Handle<YxVehicleBase>> m_Retired;    // by the server's rank
};
}    // namespace game
