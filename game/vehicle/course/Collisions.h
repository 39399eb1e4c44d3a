// Handles collisions: cars push each other apart, fences throw cars back, and landings cost speed.
#pragma once

#include "game/vehicle/VehicleTopic.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
enum class CollideDirection
{
    Ahead,
    Left,
    Right,
    Behind
};

struct CollisionsState
{
    bool m_OnFenceCollision = false;

    // How hard a collision pushes the car. The forces are accelerations in m/s² that last one
    // physics step.
    float m_DBDriveCrachForCarForce = 140;         // car against car
    float m_DBDriveCrachForce = 140;               // car against fence
    float m_DBDriveCrachForceCountToForce = 24;    // added to the push after several fence hits
    float m_DBDriveCrachForceCount = 3;            // fence hits before a stronger push
    // Length in seconds of the time window for fence hits. The count isn't reset when the window
    // closes.
    float m_DBDriveCrachForceCountTime = 1;
};

class Collisions : public VehicleTopic<CollisionsState>
{
    GROUP(Collisions)

public:
    using VehicleTopic::VehicleTopic;

    engine::Routine OnCollisionCount();    // after several fence hits, strengthens the next push

    // The first overload only returns Left or Right.
    CollideDirection FindCollideDirection(const engine::Contact& contact) const;
    CollideDirection FindCollideDirection(const YxVehicleBase& other) const;

    // Pushes the car in any direction and lets the tyres slide. `force` is an acceleration in m/s²
    // over this physics step, so the car's mass doesn't matter.
    void AddForceWithStiffness(const glm::vec3& force);
    // Slows the car after it was hit by a hammer or ran into an object on the track, and shows the
    // hit.
    void CollisionObjectProcess(YxVehicleEvent::Type kind, int value);

    // --- for the car and its other VehicleTopics ---
    void Tune();
    void ContactBegin(const engine::Contact& contact);
    void ContactStay(const engine::Contact& contact);
    void ContactEnd(const engine::Contact& contact);
    void UpdateCollisionDetection();

private:
    void PushApart(const engine::Contact& contact);
    void HitFence(const engine::Contact& contact);
    void CarCollisionForce(const glm::vec3& normal);
    // Returns the fraction of `strength` that was applied.
    float ThrowBack(const glm::vec3& normal, float strength);
    CollideDirection SideOf(const glm::vec3& point) const;
    void Land();

    // Fence hits so far. A hit that throws the car back harder than usual restarts the count at 1.
    int m_CarCollisionCount = 0;
    // Seconds since the time window for fence hits began; negative if none is open.
    float m_ColliderCountTimer = -1;
    float m_CarCollisionCountForce = 0;    // added to the push of the next fence hit
    // Physics steps in contact with a fence since the last push.
    int m_CarCollisionCountFence = 0;
};
}    // namespace game
