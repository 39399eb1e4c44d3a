#include "game/patterns/balloon/YxItemBallon.h"

#include "game/patterns/balloon/YxPatternBallon.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxItemBallon, m_PrefabBallon, m_PrefabBallonUpgrade, m_BallonDuration,
         m_BallonDurationUpgrade)

void YxItemBallon::SpawnBalloon(YxVehicleBase* car, std::span<const float> outcomes) const
{
    if (m_Upgraded)
        YxPatternBallon::Spawn(m_PrefabBallonUpgrade, car, m_BallonDurationUpgrade,
                               m_BallonPercentUpgrade, outcomes);
    else
        YxPatternBallon::Spawn(m_PrefabBallon, car, m_BallonDuration, m_BallonPercent, outcomes);
}

// A car driven by this device already has the balloon, so this only sets which hammers the balloon
// blocks. Other cars get a new balloon, unless they are invisible.
void YxItemBallon::ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                                    std::span<const float> itemParameters)
{
    if (from && (from->IsVehicleLocal() || from->IsLocalSimulate()))
        from->m_Patterns.LastAddBallonSeed(itemParameters);
    else if (from && !from->m_Effects.m_bIsInvisible)
        SpawnBalloon(from, itemParameters);
    ClearWhenDone();
}
}    // namespace game
