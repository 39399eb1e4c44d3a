// The physical parts of a car: the nodes of its model, its rigid body, its hull and its four
// wheels.
#pragma once

#include "game/vehicle/VehicleTopic.h"

#include <array>

namespace engine
{
class Collider;
class RigidBody;
class Wheel;
}    // namespace engine

namespace game
{
struct YxWheel
{
    // The brake disc's node. On front wheels, it turns with the steering.
    engine::Handle<engine::SceneObject> m_WheelGraphic;
    // The tyre's node, a descendant of the brake disc's. It spins as the wheel rolls.
    engine::Handle<engine::SceneObject> m_TireGraphic;
    engine::Handle<engine::Wheel> m_Collider;
    float m_WheelRadius = 0;
};

struct ChassisState
{
    engine::Handle<engine::RigidBody> m_RigidBody;
    engine::Handle<engine::Collider> m_ColliderBody;
    // The "Collision" node, which has the hull's collider.
    engine::Handle<engine::SceneObject> m_ObjectCollider;
    engine::Handle<engine::SceneObject> m_CameraTarget;
    engine::Handle<engine::SceneObject> m_CameraDriftTarget;
    // Nodes of the visible body, parents first. m_MainRoot rolls, hops and gets squashed.
    engine::Handle<engine::SceneObject> m_MainRoot;
    engine::Handle<engine::SceneObject> m_KeyRoot;
    engine::Handle<engine::SceneObject> m_BodyRoot;
    engine::Handle<engine::SceneObject> m_vVelocityDirectObj;    // points along the velocity

    using Nodes = std::array<engine::Handle<engine::SceneObject>, 2>;    // left and right
    Nodes m_ArrayFWheelTransform;                                        // nodes of the brake discs
    Nodes m_ArrayRWheelTransform;
    std::array<YxWheel, 2> m_ArrayFWheel;
    std::array<YxWheel, 2> m_ArrayRWheel;
    Nodes m_PosFWCollider;    // wheel positions that the visible brake discs follow smoothly
    Nodes m_PosRWCollider;
    int m_NumOfTotalWheel = 0;

    glm::vec3 m_LocalPosMainRoot{0};
    glm::vec3 m_LocalPosCameraTarget{0};
    glm::vec3 m_LocalPosDriftCameraTarget{0, 1.6f, 0};
    glm::vec3 m_PositionCenterofMass{0};
    glm::vec3 m_InertiaTensor{919.5505f, 458.4f, 919.5505f};
    float m_RigidBodyMass = 1000;
    float m_AngularDrag = 10;    // Tune sets it to 1
    float m_WheelRadiusFront = 0.26f;
    float m_WheelRadiusRear = 0.26f;
    float m_ConstSideBreakConstant = 2500;    // brake torque per wheel
    bool m_EnableSideBreak = false;

    // Suspension. Lengths are in metres.
    float m_ConstSuspentionDistanceFront = 0.1f;
    float m_ConstSuspentionDistanceRear = 0.1f;
    float m_SuspentionSpringFront = 45000;
    float m_SuspentionSpringRear = 45000;
    float m_SuspentionRangeFront = -0.05f;
    float m_SuspentionRangeRear = -0.05f;
    float m_SuspentionDamper = 3000;
    float m_SuspentionTargetPosition = 0.5f;
    float m_SuspentionForceAppPointDistance = -0.1f;
    float m_ConstWheelMass = 20;
    glm::vec3 m_WheelColliderCenter{0};
};

class Chassis : public VehicleTopic<ChassisState>
{
    GROUP(Chassis)

public:
    using VehicleTopic::VehicleTopic;

    void SetUpWheelStruct();
    // Looks up the tyre nodes again, for models whose rear tyres are one node deeper than the front
    // ones.
    void RefreshWheelData();
    // Changes the suspension of all wheels gradually to the values for driving or drifting. Pass a
    // fraction of the change with each call; it is complete when the fractions add up to 1. Unused
    // in races.
    void ChangeWheelSuspension(float fraction);
    bool SetWheelSuspentionFront(float length);
    bool SetWheelSuspentionRear(float length);
    void ActiveSideBreak(bool active);
    void ResetRigidBodyInfo();    // resets only mass and drag

    engine::RigidBody& Body() const { return *m_RigidBody; }
    using Wheels = std::array<engine::Handle<engine::Wheel>, 2>;    // left and right
    Wheels GetForwardWheel() const
    {
        return {m_ArrayFWheel[0].m_Collider, m_ArrayFWheel[1].m_Collider};
    }
    Wheels GetRearWheel() const
    {
        return {m_ArrayRWheel[0].m_Collider, m_ArrayRWheel[1].m_Collider};
    }

    // --- for the car and its other VehicleTopics ---
    void FindBody();    // adds a rigid body if there is none
    void Tune(const tagCarPartsInfo& part);
    // Sets up the camera targets, the root nodes and the hull.
    void SetupStructure();
    void SetupWheels();
    void SetUpBody();    // call this after Tune
    // Puts the car on the ground directly below it.
    void DropToGround();
    void SetSidewaysStiffness(float stiffness);    // for all wheels
    void RestartWheelChange();
    // Sets mass, drag and centre of mass to their values for driving.
    void RestoreBody();

private:
    enum Axle
    {
        Front,
        Rear
    };
    struct Suspension;

    void SetUpHull(engine::SceneObject* node);
    void SetUpWheel(Axle axle, size_t side);
    Suspension SuspensionOf(Axle axle, bool isDrifting) const;
    static engine::SceneObject* FindTyre(Axle axle, engine::SceneObject& disc);
    static float RadiusOf(const engine::SceneObject* tyre);
    static bool SetSuspension(std::array<YxWheel, 2>& wheels, float length);

    float m_ChangeWheelTimer = 0;         // progress of the suspension change, 0 to 1
    bool m_IsChangeWheelTimer = false;    // the suspension has adapted to a drift's start or end

    // Positions of the physical wheels. The height comes from the model's brake discs, if it has
    // any.
    std::array<glm::vec3, 2> m_FWheelColliderPos{glm::vec3(-0.6438751f, 0.2926505f, 0.7093492f),
                                                 glm::vec3(0.6438752f, 0.2926505f, 0.709349f)};
    std::array<glm::vec3, 2> m_RWheelColliderPos{glm::vec3(-0.6438752f, 0.2926519f, -0.6871628f),
                                                 glm::vec3(0.6438751f, 0.2926521f, -0.6871629f)};
};
}    // namespace game
