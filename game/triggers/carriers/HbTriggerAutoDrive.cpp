#include "game/triggers/carriers/HbTriggerAutoDrive.h"

#include "engine/base/Log.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(HbTriggerAutoDrive, m_Speed, m_TargetTransform)

void HbTriggerAutoDrive::OnStart()
{
    YxTrigger::OnStart();
    if (!m_TargetTransform)
        engine::Warn(Object().Name() + ": the auto drive has no target, it is ignored");
}

void HbTriggerAutoDrive::OnTriggerEnter(engine::Collider& other)
{
    YxVehicleBase* const car = CarOf(other);
    // Auto drive only scales and turns a car's velocity, so a stopped car would never move again.
    if (!car || !car->IsLocalSimulate() || car->m_Stops->m_OnStopState || !m_TargetTransform)
        return;
    car->m_AutoDrive.CancelAutoDrive();
    car->m_AutoDrive.CoroutineAutoDrive(Parameter{
        m_Speed, Object().ForwardDirection(), Object().Position(), m_TargetTransform->Position()});
    YxTrigger::OnTriggerEnter(other);
}
}    // namespace game
