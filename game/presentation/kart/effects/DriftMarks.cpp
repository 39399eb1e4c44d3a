#include "game/presentation/kart/effects/DriftMarks.h"

#include "game/assets/EffectFactory.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/motion/Speed.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
// Creates the marks as separate objects in the scene, so that they don't move with the car.
void DriftMarks::Create()
{
    if (const engine::SceneObject* const marks = EffectFactory::InstantiateSkidMark())
        m_SkidMark = marks->Get<YxSkidMark>();
    for (auto& ribbon : m_DriftEffects)
        if (const engine::SceneObject* const made = EffectFactory::InstantiateDriftEffect())
            ribbon = made->Get<YxDriftEffect>();
}

void DriftMarks::Destroy()
{
    if (m_SkidMark)
        m_SkidMark->Object().Destroy();
    for (const auto& ribbon : m_DriftEffects)
        if (ribbon)
            ribbon->Object().Destroy();
}

void DriftMarks::End()
{
    m_LastSkidmark.fill(YxSkidMark::NewMark);
    for (const auto& ribbon : m_DriftEffects)
        if (ribbon)
            ribbon->Clear();
}

bool DriftMarks::IsSliding(const YxVehicleBase& car)
{
    constexpr float m_ConstSkidMarkXSpeed = 5;    // km/h
    // A remote car's motion is only approximate on this device, so use the drift direction received
    // from its player.
    if (car.IsPlayerTypeRemote())
        return car.m_Drift->m_DriftDirection != DRIFT_DIRECTION::NONE;
    return car.m_Drive->m_CurrentSpeedPerHour >= m_ConstSkidMarkXSpeed &&
           car.m_Motion->m_fVelocityAngle >= car.m_Drift->m_fDriftSkidMarkAngleMin;
}

void DriftMarks::LeaveMarks(const YxVehicleBase& car)
{
    const bool isMarking = car.m_Drift->m_OnDriftState && car.m_Ground->m_NumOfGroundedRear >= 2;
    if (!IsSliding(car) || (!isMarking && car.IsPlayerTypeRemote()))
        return End();
    if (!isMarking)
        return m_LastSkidmark.fill(YxSkidMark::NewMark);    // ends the skid marks, not the ribbons
    constexpr float RibbonOffset = 0.15f;                   // metres
    constexpr float MaxPieceLength = 15;
    const glm::mat4 drawnCarMatrix = car.Object().InterpolatedMatrix();
    const glm::vec3 position(drawnCarMatrix[3]);
    if (engine::Distance(std::exchange(m_LastMarkPosition, position), position) > MaxPieceLength)
        // The last mark is from an earlier drift, or from before a warp or a time out of view.
        End();
    const glm::vec3 right = engine::Normalise(glm::vec3(drawnCarMatrix[0]));
    const glm::vec3 up = engine::Normalise(glm::vec3(drawnCarMatrix[1]));
    const glm::vec3 normal = car.m_Ground->m_GroundedNormal;
    const int level = car.m_Drift->m_DriftDashBoostLevel;
    for (size_t side = 0; side < m_DriftEffects.size(); ++side)
    {
        const YxWheel& wheel = car.m_Chassis->m_ArrayRWheel[side];
        if (!wheel.m_WheelGraphic)
            continue;
        const glm::vec3 hub(wheel.m_WheelGraphic->InterpolatedMatrix()[3]);
        const glm::vec3 foot = hub - up * wheel.m_WheelRadius;
        if (m_SkidMark)
            m_LastSkidmark[side] = m_SkidMark->AddSkidMark(foot, normal, 1, m_LastSkidmark[side]);
        const glm::vec3 outward = right * (side == 0 ? -RibbonOffset : RibbonOffset);
        if (m_DriftEffects[side] && level > 0)
            m_DriftEffects[side]->AddDriftEffect(foot + outward, normal, level);
    }
    PlaySkid(car);
}

void DriftMarks::PlaySkid(const YxVehicleBase& car)
{
    if (!car.IsVehicleLocal() || car.IsInRush())
        return;
    YxGameGlobals::Sound().SetSkidVolume(engine::Clamp(MPSToKPH(car.m_Motion->m_fVelocityMag) /
                                                           car.m_Drive->m_CurrentMaxSpeedPerHour,
                                                       0.4f, 0.55f));
}
}    // namespace game
