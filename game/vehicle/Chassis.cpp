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

namespace game
{
DESCRIBE(Chassis, m_LocalPosMainRoot, m_LocalPosCameraTarget, m_LocalPosDriftCameraTarget)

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
}    // namespace

void Chassis::FindBody()
{
    engine::RigidBody* const body = m_Car.Get<engine::RigidBody>();
    m_RigidBody = body ? body : &m_Car.Object().Add<engine::RigidBody>();
}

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

    m_MainRoot = car.FindBelow("MainRoot");
    m_KeyRoot = car.FindBelow("KeyRoot");
    if (!m_MainRoot && m_KeyRoot)
    {
        m_MainRoot = AddChild(car, "MainRoot", m_LocalPosMainRoot);
        m_KeyRoot->SetParent(m_MainRoot.Get());
    }
    m_BodyRoot = car.FindBelow("BodyRoot");
    SetUpHull();
}

void Chassis::SetUpHull()
{
    m_ObjectCollider = m_Car.Object().FindBelow("Collision");
    if (!m_ObjectCollider)
    {
        YxLog::Error(YxLog::E_Category::None, m_Car.Object().Name(),
                     " has no Collision node and touches nobody");
        return;
    }
    engine::SceneObject& hull = *m_ObjectCollider;
    m_ColliderBody = hull.Get<engine::Collider>();
    if (!m_ColliderBody)
    {
        m_ColliderBody = hull.Add<engine::ConvexCollider>();
        hull.SetLocalPosition(m_LocalPosMainRoot);
        hull.SetLocalScale({hull.LocalScale().x * 1.2f, 1.63f, 1.2f});
        engine::CapsuleCollider& near = hull.Add<engine::CapsuleCollider>();
        near.centre = {0, 0.3f, 0};
        near.radius = 0.4f;
        near.trigger = true;
    }
    hull.SetLayer(m_LayerVehicle);
    if (!m_ColliderBody->material)    // slides along fences
    {
        m_ColliderBody->material = std::make_shared<engine::PhysicsMaterial>();
        m_ColliderBody->material->friction = 0;
    }
}

void Chassis::SetUpWheelStruct()
{
    engine::SceneObject& car = m_Car.Object();
    for (size_t side = 0; side < 2; ++side)
    {
        m_ArrayFWheelTransform[side] = car.FindBelow(FrontDiscs[side]);
        m_ArrayRWheelTransform[side] = car.FindBelow(RearDiscs[side]);
        if (!m_ArrayFWheelTransform[side] || !m_ArrayRWheelTransform[side])
            YxLog::Error(YxLog::E_Category::None,
                         "Can not find disk break node for wheel set up...");
    }
}

void Chassis::SetupWheels()
{
    SetUpAxle(m_ArrayFWheelTransform, m_FWheelColliderPos, "PosFWCollider", m_ArrayFWheel,
              m_PosFWCollider);
    SetUpAxle(m_ArrayRWheelTransform, m_RWheelColliderPos, "PosRWCollider", m_ArrayRWheel,
              m_PosRWCollider);
    for (const YxWheel& wheel : m_ArrayFWheel)
        m_WheelRadiusFront = std::max(m_WheelRadiusFront, wheel.m_WheelRadius);
    for (const YxWheel& wheel : m_ArrayRWheel)
        m_WheelRadiusRear = std::max(m_WheelRadiusRear, wheel.m_WheelRadius);
    m_NumOfTotalWheel = 4;
    m_Car.SetStiffnessSideway(m_Car.m_Grip.m_DefaultStiffness);
}

// A car without a disc node still gets its wheel, where it usually is.
void Chassis::SetUpAxle(const Nodes& discs, const std::array<glm::vec3, 2>& places,
                        const char* markerName, std::array<YxWheel, 2>& wheels, Nodes& markers)
{
    constexpr float m_SuspentionRange = -0.05f;
    engine::SceneObject& car = m_Car.Object();
    for (size_t side = 0; side < 2; ++side)
    {
        engine::SceneObject* const disc = discs[side].Get();
        const std::string name = disc ? disc->Name() : std::string(markerName);
        const float height = disc ? car.PointToLocal(disc->Position()).y : places[side].y;
        engine::SceneObject& hub =
            AddChild(car, (name + "Collider").c_str(), {places[side].x, height, places[side].z});
        if (disc)
            hub.SetRotation(disc->Rotation());
        hub.SetLayer(m_LayerWheel);

        YxWheel& wheel = wheels[side];
        wheel.m_WheelGraphic = disc;
        wheel.m_TireGraphic = disc ? FindTyre(*disc) : nullptr;
        wheel.m_WheelRadius = RadiusOf(wheel.m_TireGraphic.Get());
        wheel.m_CurrentSuspention = m_SuspentionRange;
        engine::Wheel& support = hub.Add<engine::Wheel>();
        support.radius = wheel.m_WheelRadius;
        support.sidewaysFriction.stiffness = m_Car.m_Grip.m_DefaultStiffness;
        support.forwardFriction.stiffness = m_Car.m_Grip.m_DefaultStiffness;
        wheel.m_Collider = support;

        engine::SceneObject& marker = AddChild(hub, markerName, {0, 0, 0});
        if (disc)
            marker.SetPosition(disc->Position());
        marker.SetLocalPosition(marker.LocalPosition() + m_LocalPosMainRoot);
        markers[side] = marker;
    }
}

// Front tyres hang directly below the disc; rear ones are marked by "_W".
engine::SceneObject* Chassis::FindTyre(engine::SceneObject& disc)
{
    engine::SceneObject* const marked = disc.FindBelowContaining("_W");
    return marked ? marked : disc.ChildCount() > 0 ? &disc.Child(0) : nullptr;
}

float Chassis::RadiusOf(const engine::SceneObject* tyre)
{
    constexpr float Usual = 0.26f;
    const auto* const shown =
        tyre ? tyre->GetInSubtree<engine::Renderer>(engine::Search::WithInactive) : nullptr;
    const float height = shown ? shown->Bounds().Size().y : 0;
    return height > 0 ? height / 2 : Usual;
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

void Chassis::EndSkidMarks()
{
    for (YxWheel& wheel : m_ArrayRWheel)
        wheel.m_LastSkidmark = -1;
}

void Chassis::ActiveSideBreak(bool active)
{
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
    ActiveSideBreak(true);
    RestoreBody();
    m_vVelocityDirectObj = engine::SceneObject::Create("VelocityDirectObj", &m_Car.Object());
    if (m_MainRoot)
        m_MainRoot->SetLocalPosition(m_LocalPosMainRoot);
}

void Chassis::DropToGround()
{
    const glm::vec3 up = m_Car.Object().UpDirection();
    const engine::RaycastHit ground = engine::Physics::Get().Raycast(
        m_Car.BodyPosition() + up * 0.25f, -up, 30, engine::Physics::AllButIgnored, &Body());
    if (ground)
        m_Car.Object().SetPosition(ground.point);
}

void Chassis::RestoreBody()
{
    engine::RigidBody& body = Body();
    body.mass = m_RigidBodyMass;
    body.drag = 0;
    body.maxAngularVelocity = 90;
    body.centreOfMass = m_PositionCenterofMass;
    body.angularDrag = m_AngularDrag;
}
}    // namespace game
