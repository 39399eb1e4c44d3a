/*
 * Finds the car to spin and spawns one pattern on it. In local use, the target is the car whose
 * slipstream the user is in, while a network message names the target directly.
 */
#include "game/patterns/slipstream/HbItemSlipstreamSpin.h"

#include "game/core/logs/YxLog.h"
#include "game/patterns/slipstream/HbPatternSlipstreamSpin.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(HbItemSlipstreamSpin, m_PrefabSlipstreamSpin)

void HbItemSlipstreamSpin::SpawnPatterns()
{
    YxVehicleBase& user = *FromVehicle();
    YxVehicleBase* const ahead = InRace(user.m_SlipStream->m_SlipStreamTarget);
    if (!ahead)
        return;
    // The car ahead is marked with the user who spins it. This happens only in local use, before
    // the pattern exists.
    ahead->m_Effects.m_SlipStreamSpinTarget = user;
    YxLog::Warning(
        YxLog::E_Category::CharSkill,
        "FromVehicle.m_SlipStreamTarget.m_SlipStreamSpinTarget : ", user.Object().Name());
    HbPatternSlipstreamSpin::Spawn(m_PrefabSlipstreamSpin, &user, ahead);
}

void HbItemSlipstreamSpin::ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                                            std::span<const float> itemParameters)
{
    YxLog::Nor(
        "=========================== HbItemSpin Throw By Network ==========================");
    if (from && HasEnoughValues(*this, itemParameters, 1))
    {
        SetFromVehicle(from);
        from->m_Boosts.CancelSpeedUp();
        // The target needs no test here, because Spawn does nothing if it is null.
        HbPatternSlipstreamSpin::Spawn(m_PrefabSlipstreamSpin, from, target);
    }
    ClearWhenDone();
}
}    // namespace game
