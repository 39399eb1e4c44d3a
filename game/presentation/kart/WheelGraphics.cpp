/*
 * Poses a car's wheels in layers through separate handles: suspension moves the discs, steering
 * turns m_WheelGraphic and rolling turns m_TireGraphic. Update runs these steps from the car's
 * current motion, drive and drift state. FollowBody then carries the discs along with a swinging
 * body and notes their former local poses in m_MovedWheels. Both start by putting those poses
 * back, so that one frame's swing doesn't leak into the next.
 */
#include "game/presentation/kart/WheelGraphics.h"

#include "game/vehicle/YxVehicleBase.h"

#include <cmath>

namespace game
{
// Returns the fraction of a distance to cover in `seconds`. `remaining` is the fraction that is
// left after 1/60 s.
static float ApproachFraction(float remaining, float seconds)
{
    // With 0.8 remaining, 1/60 s covers 0.2 of the way and 1/30 s covers 1 - 0.64 = 0.36, the same
    // as two short steps.
    return 1 - std::pow(remaining, seconds * 60);
}

void WheelGraphics::Update(const YxVehicleBase& car)
{
    const float seconds = car.m_Motion->m_UpdateDelta;
    // FollowSuspension blends from where each disc is now, so the discs must first leave the pose
    // that FollowBody gave them.
    RestoreWheels();
    FollowSuspension(car, seconds);
    Steer(car, seconds);
    Roll(car, seconds);
    TurnSteeringWheel(car, seconds);
}

void WheelGraphics::FollowBody(const YxVehicleBase& car)
{
    RestoreWheels();
    const Chassis& chassis = car.m_Chassis;
    const engine::SceneObject* const body = chassis->m_KeyRoot.Get();
    if (!body)
        return;
    const glm::vec3 restPosition = car.Object().PointToWorld(chassis->m_LocalPosMainRoot);
    const glm::quat rotation = body->Rotation() * glm::conjugate(car.Object().Rotation());
    constexpr float MinVisibleMovement = 0.001f;
    // For a unit quaternion, the length of x, y, z is the sine of half the angle, so 0.001 means
    // about 0.11 degrees.
    if (engine::Distance(body->Position(), restPosition) < MinVisibleMovement &&
        engine::Length({rotation.x, rotation.y, rotation.z}) < MinVisibleMovement)
        return;
    // Discs below the body in the hierarchy move with it already; posing them too would apply the
    // swing twice.
    for (const auto* axle : {&chassis->m_ArrayFWheelTransform, &chassis->m_ArrayRWheelTransform})
        for (const auto& disc : *axle)
            if (disc && !disc->IsBelow(*body))
            {
                m_MovedWheels.push_back({disc, disc->LocalPosition(), disc->LocalRotation()});
                // Turns the disc about the body's rest position, then shifts it to where the body
                // is now.
                disc->SetPose(body->Position() + rotation * (disc->Position() - restPosition),
                              rotation * disc->Rotation());
            }
}

void WheelGraphics::RestoreWheels()
{
    for (const SavedPose& pose : m_MovedWheels)
        if (pose.disc)
        {
            pose.disc->SetLocalPosition(pose.position);
            pose.disc->SetLocalRotation(pose.rotation);
        }
    // With the list empty, a second call before the next FollowBody does nothing.
    m_MovedWheels.clear();
}

float WheelGraphics::SideOfDrift(const YxVehicleBase& car)
{
    constexpr float MinSlideAngle = 5;    // degrees
    // A slide to the car's right, say m_fVelocityRightDot 0.3, gives -1. Up to 5 degrees the slide
    // is too small to tell, so the steering decides. Exactly 0 counts as 1.
    const float side = car.m_Motion->m_fVelocityAngle > MinSlideAngle
                           ? -car.m_Motion->m_fVelocityRightDot
                           : car.m_Drive->m_CurrentSteer;
    return side < 0 ? -1.0f : 1.0f;
}

void WheelGraphics::FollowSuspension(const YxVehicleBase& car, float seconds)
{
    const Chassis& chassis = car.m_Chassis;
    const auto follow = [&](const ChassisState::Nodes& discs, const ChassisState::Nodes& targets)
    {
        // In 1/60 s a disc covers 25/60 of the gap, about 42%.
        for (size_t side = 0; side < discs.size(); ++side)
            if (discs[side] && targets[side])
                discs[side]->SetPosition(
                    engine::Lerp(discs[side]->Position(), targets[side]->Position(), seconds * 25));
    };
    follow(chassis->m_ArrayFWheelTransform, chassis->m_PosFWCollider);
    follow(chassis->m_ArrayRWheelTransform, chassis->m_PosRWCollider);
}

// In a drift the front wheels turn against the steering, or along the slide if the player doesn't
// steer.
void WheelGraphics::Steer(const YxVehicleBase& car, float seconds)
{
    constexpr float m_MaxRotationAngle = 20;    // degrees
    const float steer = car.m_Drive->m_CurrentSteer;
    float angle = steer * m_MaxRotationAngle;
    if (car.m_Drift->m_OnDriftState)
    {
        const float slide = engine::Clamp(car.m_Motion->m_fVelocityAngle, 0.0f, m_MaxRotationAngle);
        // With a slide of 12 degrees, a steer of 0.5 gives -6. A slide of 35 is first cut to 20.
        angle = steer != 0 ? -slide * steer : slide * car.m_Motion->m_fVelocityRightDot;
    }
    for (const YxWheel& wheel : car.m_Chassis->m_ArrayFWheel)
        if (wheel.m_WheelGraphic)
            wheel.m_WheelGraphic->SetLocalRotation(engine::Nlerp(
                wheel.m_WheelGraphic->LocalRotation(), engine::AngleAxis(angle, engine::Up),
                ApproachFraction(0.8f, seconds)));
}

// Rolls the wheels slower than real ones, so that the eye can follow.
void WheelGraphics::Roll(const YxVehicleBase& car, float seconds)
{
    // A speed of 10 gives 10 degrees in 1/60 s; in a drift the rear tyres get 15.
    const float degrees = car.m_Motion->m_fVelocityMag * seconds * 60;
    RollTyres(car, degrees, car.m_Drift->m_OnDriftState ? degrees * 1.5f : degrees);
}

void WheelGraphics::RollTyres(const YxVehicleBase& car, float frontDegrees, float rearDegrees)
{
    const auto roll = [](const std::array<YxWheel, 2>& wheels, float by)
    {
        // The rotation builds on itself frame after frame, so it is normalized to keep rounding
        // errors from adding up.
        for (const YxWheel& wheel : wheels)
            if (wheel.m_TireGraphic)
                wheel.m_TireGraphic->SetLocalRotation(glm::normalize(
                    wheel.m_TireGraphic->LocalRotation() * engine::AngleAxis(by, engine::Right)));
    };
    roll(car.m_Chassis->m_ArrayFWheel, frontDegrees);
    roll(car.m_Chassis->m_ArrayRWheel, rearDegrees);
}

// Turns the steering wheel as far as the driver's hands turn in the clips for corners and drifts.
void WheelGraphics::TurnSteeringWheel(const YxVehicleBase& car, float seconds)
{
    // Searches only when the car changes. A car without a steering wheel isn't searched again each
    // frame.
    if (m_CarWithSteeringWheel != &car.Object())
    {
        m_CarWithSteeringWheel = car.Object();
        m_Handle = car.Object().FindBelow("M_Handle_C1");
    }
    if (!m_Handle)
        return;
    constexpr float FullSteerAngle = 38;    // degrees
    constexpr float DriftAngle = 40;
    // The signs differ on purpose: full steer to the right gives -38, but a drift to the right
    // gives 40, so the driver countersteers.
    const float angle = car.m_Drift->m_OnDriftState ? SideOfDrift(car) * DriftAngle
                                                    : -car.m_Drive->m_CurrentSteer * FullSteerAngle;
    m_Handle->SetLocalRotation(engine::Nlerp(m_Handle->LocalRotation(),
                                             engine::AngleAxis(angle, engine::Forward),
                                             ApproachFraction(0.8f, seconds)));
}
}    // namespace game
