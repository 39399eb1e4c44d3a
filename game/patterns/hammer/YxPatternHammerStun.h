// Shows stars over a driver who was hit by a hammer. No item creates it.
#pragma once

#include "game/patterns/families/HitOnCar.h"

namespace game
{
class YxPatternHammerStun : public SmokingStun
{
    COMPONENT(YxPatternHammerStun, SmokingStun)

public:
    static YxPatternHammerStun* Spawn(const Prefab& prefab, YxVehicleBase* car);

protected:
    float Duration() const override { return Info().m_ActiveTimes; }
};
}    // namespace game
