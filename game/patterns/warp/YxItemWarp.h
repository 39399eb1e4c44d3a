// Throws a ring ahead, which turns into a pair of gates on the road in front of the user.
#pragma once

#include "game/items/ThrownItem.h"
#include "game/patterns/families/YxPatternThrowBase.h"

namespace game
{
class HbPatternWarpThrow : public YxPatternThrowBase
{
    COMPONENT(HbPatternWarpThrow, YxPatternThrowBase)

protected:
    void EndRide() override;    // hides the thrown ring; the gates appear after a delay
};

class YxItemWarp : public ThrownItem, public WarpValues
{
    COMPONENT(YxItemWarp, ThrownItem)

public:
    void Spawn(const SharedPatternInfo& info) override;    // called when the gates should appear
    void SpawnWarpGate() { Perform(_SpawnWarpGate()); }
    // Spawns both gates from 15 numbers: position and rotation (x, y, z, w) of each, and the metres
    // between them.
    void ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                          std::span<const float> itemParameters) override;
    void CreateAllItemEffect() override;

protected:
    Traits ThrowTraits() const override;
    void SpawnPatterns() override;

private:
    struct Gates    // metres along the road from the user
    {
        float in;
        float out;
    };
    std::optional<Gates> ChooseGatePositions(const YxVehicleBase& user) const;
    engine::Routine _SpawnWarpGate();

    // Metres between the positions tried for a gate.
    static constexpr float m_CalcGroundPosIncrease = 20;
    // The minimum distance between the gates, in metres. If possible, the search for the exit also
    // starts at least this far before the finish line.
    static constexpr float m_GoalDistanceOffset = 25;

    Prefab m_PrefabWarpThrow;
    Prefab m_PrefabWarpIn;
    Prefab m_PrefabWarpOut;
    Prefab m_PrefabWarpUpgradeIn;
    Prefab m_PrefabWarpUpgradeOut;
    float m_LatencyWarpGate = 0;    // seconds from the end of the throw until the gates appear
};
}    // namespace game
