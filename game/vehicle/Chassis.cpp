/*
 * Builds the physical car around its model, in steps that rely on each other. FindBody must
 * precede any use of Body(), which dereferences its handle unchecked. SetupStructure finds the
 * brake discs and root nodes, then SetupWheels adds four physics wheels at the discs and sizes
 * them by their tyres. SetUpBody comes last, because it applies what Tune stored and brakes the
 * wheels that exist by then. Later calls adjust suspension, stiffness, brakes and body values in
 * place.
 */
#include "game/vehicle/Chassis.h"

#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Wheel.h"
#include "engine/render/Renderer.h"
#include "game/context/RaceLayers.h"
#include "game/core/logs/YxLog.h"
#include "game/data/tables/tagCarPartsInfo.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/YxVehicleBoneObjectContainer.h"

namespace game
{
DESCRIBE(Chassis, m_LocalPosMainRoot, m_LocalPosCameraTarget, m_LocalPosDriftCameraTarget,
         m_ConstSuspentionDistanceFront, m_ConstSuspentionDistanceRear, m_SuspentionSpringFront,
         m_SuspentionSpringRear, m_SuspentionRangeFront, m_SuspentionRangeRear, m_SuspentionDamper,
         m_SuspentionTargetPosition, m_SuspentionForceAppPointDistance, m_ConstWheelMass,
         m_WheelColliderCenter)

namespace
{
constexpr const char* FrontDiscs[] = {"DiscBrakeFL", "DiscBrakeFR"};
constexpr const char* RearDiscs[] = {"DiscBrakeRL", "DiscBrakeRR"};

engine::SceneObject& AddChild(engine::SceneObject& parent, const char* name,
                              const glm::vec3& position)
{
    engine::SceneObject& child = engine::SceneObject::Create(name, &parent);
    child.SetLocalPosition(position);
    return child;
}

using Bones = YxVehicleBoneObjectContainer;

const Bones* BonesOf(const engine::SceneObject& car)
{
    return car.GetInSubtree<Bones>(engine::Search::WithInactive);
}

// Uses the node stored in the car's skeleton component, or searches by name if there is no such
// component.
engine::SceneObject* FindNode(const engine::SceneObject& car, const char* name,
                              engine::Handle<engine::SceneObject> Bones::*node)
{
    // An empty entry in the skeleton component yields null; no search by name follows.
    const Bones* const bones = BonesOf(car);
    return bones ? (bones->*node).Get() : car.FindBelow(name);
}

engine::SceneObject* FindDisc(const engine::SceneObject& car, const char* name)
{
    const Bones* const bones = BonesOf(car);
    return bones ? bones->GetWheelParent(name) : car.FindBelow(name);
}

// Finds a node by its index in depth-first order; `node` itself has index 0.
engine::SceneObject* NodeAt(engine::SceneObject& node, int& index)
{
    // The whole recursion shares one index, which drops by one per visited node. If a disc has the
    // children A and B, and A has the child A1, then 1 is A, 2 is A1 and 3 is B.
    if (index-- == 0)
        return &node;
    for (size_t i = 0; i < node.ChildCount(); ++i)
        if (engine::SceneObject* const found = NodeAt(node.Child(i), index))
            return found;
    return nullptr;
}
}    // namespace

// One set of suspension values for a wheel. SuspensionOf fills it by position, so the order of the
// fields matters.
struct Chassis::Suspension
{
    float distance, spring, damper, targetPosition, forceAppPointDistance;
    glm::vec3 centre;

    void BlendInto(engine::Wheel& wheel, float fraction) const
    {
        // From 1 on, the target is assigned directly, so the last step lands exactly on it and a
        // total above 1 can't overshoot.
        const auto ease = [fraction](auto& value, const auto& target)
        { value = fraction >= 1 ? target : engine::Lerp(value, target, fraction); };
        ease(wheel.suspensionDistance, distance);
        ease(wheel.spring, spring);
        ease(wheel.damper, damper);
        ease(wheel.targetPosition, targetPosition);
        ease(wheel.forceAppPointDistance, forceAppPointDistance);
        ease(wheel.centre, centre);
    }
};

void Chassis::FindBody()
{
    engine::RigidBody* const body = m_Car.Get<engine::RigidBody>();
    m_RigidBody = body ? body : &m_Car.Object().Add<engine::RigidBody>();
}

// Only stores the values. The body and the wheels receive them in SetUpBody.
void Chassis::Tune(const tagCarPartsInfo& part)
{
    m_AngularDrag = 1;
    m_ConstSideBreakConstant = part.i_drift_stats;
}

void Chassis::SetupStructure()
{
    engine::SceneObject& car = m_Car.Object();
    m_CameraTarget = AddChild(car, "@CameraTarget", m_LocalPosCameraTarget);
    m_CameraDriftTarget = AddChild(car, "@CameraDriftTarget", m_LocalPosDriftCameraTarget);
    SetUpWheelStruct();

    m_MainRoot = FindNode(car, "MainRoot", &Bones::MainRoot);
    m_KeyRoot = FindNode(car, "KeyRoot", &Bones::KeyRoot);
    // A model that has only KeyRoot gets a MainRoot above it, so that there is still a node to
    // roll, hop and squash the body with.
    if (!m_MainRoot && m_KeyRoot)
    {
        m_MainRoot = AddChild(car, "MainRoot", m_LocalPosMainRoot);
        m_KeyRoot->SetParent(m_MainRoot.Get());
    }
    m_BodyRoot = FindNode(car, "BodyRoot", &Bones::BodyRoot);
    SetUpHull(FindNode(car, "Collision", &Bones::Collision));
}

void Chassis::SetUpHull(engine::SceneObject* node)
{
    m_ObjectCollider = node;
    // m_ColliderBody isn't assigned in this case, so its users must expect null.
    if (!m_ObjectCollider)
    {
        YxLog::Error(YxLog::E_Category::None, m_Car.Object().Name(),
                     " has no Collision node, so nothing collides with it");
        return;
    }
    engine::SceneObject& hull = *m_ObjectCollider;
    m_ColliderBody = hull.Get<engine::Collider>();
    // A collider that comes with the model keeps its position and scale. Only the substitute is
    // placed and stretched here.
    if (!m_ColliderBody)
    {
        m_ColliderBody = hull.Add<engine::ConvexCollider>();
        hull.SetLocalPosition(m_LocalPosMainRoot);
        // The width builds on the model's own scale, while height and length replace theirs: a
        // scale of (2, 1, 1) becomes (2.4, 1.63, 1.2).
        hull.SetLocalScale({hull.LocalScale().x * 1.2f, 1.63f, 1.2f});
        engine::CapsuleCollider& innerTrigger = hull.Add<engine::CapsuleCollider>();
        innerTrigger.centre = {0, 0.3f, 0};
        innerTrigger.radius = 0.4f;
        innerTrigger.trigger = true;
    }
    hull.SetLayer(m_LayerVehicle);
    // A material that is already assigned keeps its friction.
    if (!m_ColliderBody->material)
    {
        m_ColliderBody->material = std::make_shared<engine::PhysicsMaterial>();
        m_ColliderBody->material->friction = 0;    // so that the car slides along fences
    }
}

void Chassis::SetUpWheelStruct()
{
    engine::SceneObject& car = m_Car.Object();
    for (size_t side = 0; side < 2; ++side)
    {
        m_ArrayFWheelTransform[side] = FindDisc(car, FrontDiscs[side]);
        m_ArrayRWheelTransform[side] = FindDisc(car, RearDiscs[side]);
        // Setup continues without the disc: SetUpWheel then uses the preset position and the
        // default radius.
        if (!m_ArrayFWheelTransform[side] || !m_ArrayRWheelTransform[side])
            YxLog::Error(YxLog::E_Category::None,
                         "Can not find disk break node for wheel set up...");
    }
}

void Chassis::SetupWheels()
{
    for (const Axle axle : {Front, Rear})
        for (size_t side = 0; side < 2; ++side)
            SetUpWheel(axle, side);
    // The maximum starts from the field's present value, 0.26 at first. Tyres with a radius of
    // 0.24 therefore leave it at 0.26, while 0.3 raises it.
    for (const YxWheel& wheel : m_ArrayFWheel)
        m_WheelRadiusFront = std::max(m_WheelRadiusFront, wheel.m_WheelRadius);
    for (const YxWheel& wheel : m_ArrayRWheel)
        m_WheelRadiusRear = std::max(m_WheelRadiusRear, wheel.m_WheelRadius);
    m_NumOfTotalWheel = 4;
    m_Car.m_Grip.SetStiffnessSideway(m_Car.m_Grip->m_DefaultStiffness);
}

// Adds one wheel. Its height is that of the model's brake disc, if there is one.
void Chassis::SetUpWheel(Axle axle, size_t side)
{
    const bool isFront = axle == Front;
    engine::SceneObject& car = m_Car.Object();
    engine::SceneObject* const disc =
        (isFront ? m_ArrayFWheelTransform : m_ArrayRWheelTransform)[side].Get();
    const char* const markerName = isFront ? "PosFWCollider" : "PosRWCollider";

    glm::vec3 hubPosition = (isFront ? m_FWheelColliderPos : m_RWheelColliderPos)[side];
    // Only the height follows the disc, measured in the car's space. The sideways and lengthwise
    // positions stay at their presets.
    if (disc)
        hubPosition.y = car.PointToLocal(disc->Position()).y;
    const std::string name = disc ? disc->Name() : std::string(markerName);
    engine::SceneObject& hub = AddChild(car, (name + "Collider").c_str(), hubPosition);
    if (disc)
        hub.SetRotation(disc->Rotation());
    hub.SetLayer(m_LayerWheel);

    YxWheel& wheel = (isFront ? m_ArrayFWheel : m_ArrayRWheel)[side];
    wheel.m_WheelGraphic = disc;
    wheel.m_TireGraphic = disc ? FindTyre(axle, *disc) : nullptr;
    // The tyre must be found first, because its visible size determines the radius.
    wheel.m_WheelRadius = RadiusOf(wheel.m_TireGraphic.Get());

    engine::Wheel& wheelCollider = hub.Add<engine::Wheel>();
    wheelCollider.radius = wheel.m_WheelRadius;
    wheelCollider.mass = m_ConstWheelMass;
    // A fraction of 1 copies the driving values outright instead of blending from the new wheel's
    // defaults.
    SuspensionOf(axle, false).BlendInto(wheelCollider, 1);
    // Both directions start with the same curve. SetSidewaysStiffness later changes the sideways
    // one alone.
    wheelCollider.forwardFriction =
        wheelCollider.sidewaysFriction = {.extremumSlip = 1,
                                          .extremumValue = 0.02f,
                                          .asymptoteSlip = 2,
                                          .asymptoteValue = 0.01f,
                                          .stiffness = m_Car.m_Grip->m_DefaultStiffness};
    wheel.m_Collider = wheelCollider;

    engine::SceneObject& marker = AddChild(hub, markerName, {0, 0, 0});
    if (disc)
        marker.SetPosition(disc->Position());
    // This is the same offset that SetUpBody gives m_MainRoot.
    marker.SetLocalPosition(marker.LocalPosition() + m_LocalPosMainRoot);
    (isFront ? m_PosFWCollider : m_PosRWCollider)[side] = marker;
}

Chassis::Suspension Chassis::SuspensionOf(Axle axle, bool isDrifting) const
{
    const float spring = axle == Front ? m_SuspentionSpringFront : m_SuspentionSpringRear;
    // Spring and damper are the same in both states. The fixed drift values equal the defaults of
    // the driving fields, so a blend has an effect only if those fields or the wheels were set to
    // something else.
    if (isDrifting)
        return {0.1f, spring, m_SuspentionDamper, 0.5f, -0.1f, glm::vec3(0)};
    return {axle == Front ? m_ConstSuspentionDistanceFront : m_ConstSuspentionDistanceRear,
            spring,
            m_SuspentionDamper,
            m_SuspentionTargetPosition,
            m_SuspentionForceAppPointDistance,
            m_WheelColliderCenter};
}

void Chassis::ChangeWheelSuspension(float fraction)
{
    // Once the change is complete, calls do nothing until RestartWheelChange.
    if (m_IsChangeWheelTimer)
        return;
    m_ChangeWheelTimer += fraction;
    for (const Axle axle : {Front, Rear})
        for (const auto& wheel : axle == Front ? GetForwardWheel() : GetRearWheel())
            if (wheel)
                SuspensionOf(axle, m_Car.m_Drift->m_OnDriftState)
                    .BlendInto(*wheel, m_ChangeWheelTimer);
    m_IsChangeWheelTimer = m_ChangeWheelTimer >= 1;
    if (m_IsChangeWheelTimer)
        YxLog::Nor("m_ChangeWheelTimer : 끝");
}

void Chassis::RestartWheelChange()
{
    m_ChangeWheelTimer = 0;
    m_IsChangeWheelTimer = false;
}

void Chassis::RefreshWheelData()
{
    const auto refresh = [](YxWheel& wheel, int index)
    {
        // If the disc has too few nodes below it, the tyre becomes null. The wheel's radius stays
        // as it was measured in SetUpWheel.
        if (wheel.m_WheelGraphic)
            wheel.m_TireGraphic = NodeAt(*wheel.m_WheelGraphic, index);
    };
    for (size_t side = 0; side < 2; ++side)
    {
        // Index 1 is the disc's first child. Index 2 is that child's own first child or, if it has
        // none, the disc's second child.
        refresh(m_ArrayFWheel[side], 1);
        refresh(m_ArrayRWheel[side], 2);
    }
}

// Rear tyres can be marked with "_W" in their name. Any other tyre is the disc's first child.
engine::SceneObject* Chassis::FindTyre(Axle axle, engine::SceneObject& disc)
{
    engine::SceneObject* const marked = axle == Rear ? disc.FindBelowContaining("_W") : nullptr;
    return marked ? marked : disc.ChildCount() > 0 ? &disc.Child(0) : nullptr;
}

float Chassis::RadiusOf(const engine::SceneObject* tyre)
{
    constexpr float DefaultRadius = 0.26f;
    const auto* const renderer =
        tyre ? tyre->GetInSubtree<engine::Renderer>(engine::Search::WithInactive) : nullptr;
    // A missing renderer and one with flat bounds both lead to the default radius. Bounds 0.6 high
    // give 0.3.
    const float height = renderer ? renderer->Bounds().Size().y : 0;
    return height > 0 ? height / 2 : DefaultRadius;
}

bool Chassis::SetWheelSuspentionFront(float length)
{
    return SetSuspension(m_ArrayFWheel, length);
}
bool Chassis::SetWheelSuspentionRear(float length)
{
    return SetSuspension(m_ArrayRWheel, length);
}

bool Chassis::SetSuspension(std::array<YxWheel, 2>& wheels, float length)
{
    // SetupWheels creates the wheels of both sides together, so the first one stands for the pair.
    // Before that, the call fails without changing anything.
    if (!wheels[0].m_Collider)
        return false;
    for (YxWheel& wheel : wheels)
        wheel.m_Collider->suspensionDistance = length;
    return true;
}

void Chassis::SetSidewaysStiffness(float stiffness)
{
    for (auto* const wheels : {&m_ArrayFWheel, &m_ArrayRWheel})
        for (YxWheel& wheel : *wheels)
            if (wheel.m_Collider)
                wheel.m_Collider->sidewaysFriction.stiffness = stiffness;
}

void Chassis::ActiveSideBreak(bool active)
{
    // A new m_ConstSideBreakConstant doesn't reach wheels that are already braked; release the
    // brake and apply it again.
    if (m_EnableSideBreak == active)
        return;
    m_EnableSideBreak = active;
    for (auto* const wheels : {&m_ArrayFWheel, &m_ArrayRWheel})
        for (YxWheel& wheel : *wheels)
            if (wheel.m_Collider)
                wheel.m_Collider->brakeTorque = active ? m_ConstSideBreakConstant : 0;
}

void Chassis::SetUpBody()
{
    engine::RigidBody& body = Body();
    body.useGravity = true;
    body.keepsLevel = true;
    body.inertia = m_InertiaTensor;
    // The wheels must exist by now. Otherwise the flag would be set with no wheel braked, and a
    // repeated call with true would return early.
    ActiveSideBreak(true);
    RestoreBody();
    m_vVelocityDirectObj = engine::SceneObject::Create("VelocityDirectObj", &m_Car.Object());
    if (m_MainRoot)
        m_MainRoot->SetLocalPosition(m_LocalPosMainRoot);
}

void Chassis::DropToGround()
{
    // The ray runs along the car's own axis, so a tilted car is moved along its tilt. It starts
    // 0.25 above the body's position, so that ground level with the body is still ahead of it, and
    // ends 29.75 below. If it hits nothing, the car stays where it is.
    const glm::vec3 up = m_Car.Object().UpDirection();
    const engine::RaycastHit ground = engine::Physics::Get().Raycast(
        m_Car.BodyPosition() + up * 0.25f, -up, 30, engine::Physics::DefaultRayLayers, &Body());
    if (ground)
        m_Car.Object().SetPosition(ground.point);
}

// Gravity, level keeping and inertia are set only in SetUpBody. Code that changes those must put
// them back itself.
void Chassis::RestoreBody()
{
    engine::RigidBody& body = Body();
    ResetRigidBodyInfo();
    body.maxAngularVelocity = 90;
    body.centreOfMass = m_PositionCenterofMass;
    body.angularDrag = m_AngularDrag;
}

void Chassis::ResetRigidBodyInfo()
{
    Body().drag = 0;
    Body().mass = m_RigidBodyMass;
}
}    // namespace game
