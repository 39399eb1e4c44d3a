/*
 * Rolls the visible body toward a target angle derived from the car's velocity. The two update
 * methods differ in how they choose that target, and both end in Lean, which moves
 * m_CurrentSuspentionAngle part of the way there and writes it to the body. The angle carries over
 * between calls, so a car that stops rolling returns upright gradually.
 */
#include "game/vehicle/driving/BodyLean.h"

#include "game/settings/HbSettingManager.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(BodyLean)

void BodyLean::UpdateSuspentionBase()
{
    constexpr float m_ConstSupentionActionDegreeMax = 8.5f;
    constexpr float m_ConstSupentionActionDecreaseRatio = 0.25f;
    if (!IsRolling())
        return Lean(0, 1, 0);
    const Chassis& chassis = m_Car.m_Chassis;
    const float lean = engine::Clamp(m_Car.m_Motion->m_vVelocityDirect.x * -0.25f, -1.0f, 1.0f);
    const float range = (chassis->m_SuspentionRangeFront + chassis->m_SuspentionRangeRear) / 2;
    // With a range of 0.3 below the target position, the factor is 0.45, so the body leans at most
    // 3.8 degrees. The fallback of 0.15 allows about 1.3.
    const float softness = range < chassis->m_SuspentionTargetPosition
                               ? std::max(range * 1.5f, m_ConstSupentionActionDecreaseRatio)
                               : 0.15f;
    Lean(softness * lean * m_ConstSupentionActionDegreeMax, 12.5f, 0);
}

void BodyLean::UpdateSuspentionBike()
{
    constexpr float m_ConstSupentionActionDegreeMax_BIKE = 36;
    constexpr float m_ConstSupentionActionDegreeMaxLOWSPEC_BIKE = 35;
    constexpr float ConstVelocityScaleFactor = 0.2f;
    const float yaw = m_Car.m_DriftSwing->m_BodyGraphicCurrentAngle;
    const engine::SceneObject* const root = m_Car.m_Chassis->m_MainRoot.Get();
    if (!IsRolling() || m_Car.m_Progress->m_IsGoal || !root)
        return Lean(0, 1, yaw);
    const Motion& motion = m_Car.m_Motion;
    const float slide = glm::dot(motion->m_vVelocityDirectNor, root->RightDirection());
    const float sideways =
        motion->m_vVelocityDirect.x * ConstVelocityScaleFactor * (m_Car.IsLocalSimulate() ? 1 : -1);
    const float maxAngle = HbSettingManager::LOWSPEC ? m_ConstSupentionActionDegreeMaxLOWSPEC_BIKE
                                                     : m_ConstSupentionActionDegreeMax_BIKE;
    // A slide of 0.3 plus 0.2 from the velocity gives half the maximum, 18 degrees of 36.
    Lean(engine::Clamp(slide + sideways, -1.0f, 1.0f) * maxAngle, 10, yaw);
}

bool BodyLean::IsRolling() const
{
    return m_Car.m_Ground->m_IsWheelGroundedAny && m_Car.m_Drive->m_CurrentSpeedPerHour > 1;
}

void BodyLean::Lean(float target, float rate, float yaw)
{
    engine::SceneObject* const body = m_Car.m_Chassis->m_BodyRoot.Get();
    if (!body)
        return;
    m_CurrentSuspentionAngle =
        engine::Lerp(m_CurrentSuspentionAngle, target, m_Car.m_Motion->m_UpdateDelta * rate);
    // This replaces the whole local rotation, so the yaw has to be passed in each time.
    body->SetLocalEuler({0, yaw, m_CurrentSuspentionAngle});
}
}    // namespace game
