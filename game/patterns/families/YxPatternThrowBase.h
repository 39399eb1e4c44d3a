// Rides on the user's car while its clip plays, then waits for a set time and ends.
#pragma once

#include "game/patterns/families/Carrier.h"

namespace game
{
class YxPatternThrowBase : public Carrier
{
    COMPONENT(YxPatternThrowBase, Carrier)

public:
    YxPatternThrowBase();

    static YxPatternThrowBase* Throw(const Prefab& prefab, YxItemBase& item, YxVehicleBase* user,
                                     float latency, InfoCallback onEnd = {});

protected:
    void EndRide() override;
    engine::Routine ACTIVATE_BEFORE_STATE() override;
};
}    // namespace game
