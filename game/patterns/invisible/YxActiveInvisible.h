// Fades its user out and in again. A faded user can't be aimed at, and most attacks miss. Not
// available in races.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxActiveInvisible : public ThrownItem
{
    COMPONENT(YxActiveInvisible, ThrownItem)

public:
    // itemParameters[0] is how long the user stays faded, in seconds. Teammates still see the user
    // half-transparent.
    void ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                          std::span<const float> itemParameters) override;

protected:
    void SpawnPatterns() override;

private:
    engine::Routine Vanish(float seconds, bool staysVisible);

    static constexpr float m_fTimeApplyZeroAlpha = 0.5f;    // seconds
    static constexpr float m_fTimeApplyHalfAlpha = 0.5f;
    static constexpr float m_fTimeRollbackAlpha = 0.5f;
};
}    // namespace game
