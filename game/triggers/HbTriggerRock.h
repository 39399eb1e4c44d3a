// A rolling rock that flattens the local player's car. Other cars bounce off it. After hitting the
// player's car, the rock doesn't touch any car for a few seconds.
#pragma once

#include "game/triggers/YxTrigger.h"
#include "game/vehicle/items/Flatten.h"

namespace game
{
class HbTriggerRock : public YxTrigger
{
    COMPONENT(HbTriggerRock, YxTrigger)

public:
    // A hit spawns a pattern. Triggers can't depend on patterns, so the rock's pattern registers
    // its spawner here.
    using Spawner = void (*)(const std::shared_ptr<engine::Template>& source, YxVehicleBase* car,
                             HbTriggerRock& rock);
    static inline Spawner SpawnHit = nullptr;

    FlattenParam Spring() const
    {
        return {m_FlatternSpringK, m_FlatternSpringDamp, m_FlatternScale};
    }

    float m_FlattenTime = 3;    // seconds
    float m_FlatternSpringK = 2000;
    float m_FlatternSpringDamp = 10;
    // Height of a flattened car, as a fraction of its normal height.
    float m_FlatternScale = 0.45f;
    std::shared_ptr<engine::Template> m_PrefabRockHit;

protected:
    void OnContactBegin(const engine::Contact& contact) override;

private:
    engine::Routine CoroutineColliderDiable();
};
}    // namespace game
