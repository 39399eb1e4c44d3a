// What happens when the car touches others: cars push one another, fences throw back, the road
// takes speed at a landing.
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

    // Strengths: a hit changes the speed by so many m/s times the step's length.
    float m_DBDriveCrachForCarForce = 140;         // car against car
    float m_DBDriveCrachForce = 140;               // off a fence
    float m_DBDriveCrachForceCountToForce = 24;    // more of it after several hits
    float m_DBDriveCrachForceCount = 3;
    float m_DBDriveCrachForceCountTime = 1;    // seconds
};

class Collisions : public VehicleTopic<CollisionsState>
{
    GROUP(Collisions)

public:
    using VehicleTopic::VehicleTopic;

    engine::Routine OnCollisionCount();    // counts fence hits within a second

    CollideDirection FindCollideDirection(const engine::Contact& contact) const;    // left or right
    CollideDirection FindCollideDirection(const YxVehicleBase& other) const;

    // A shove in any direction, as the tyres let go for it. An acceleration, in m/s² over this
    // physics step: the car's mass doesn't matter.
    void AddForceWithStiffness(const glm::vec3& force);
    // Drove into an item on the road.
    void CollisionObjectProcess(YxVehicleEvent::Type kind, int value);

    // --- for the car and its other topics ---
    void Tune();
    void ContactBegin(const engine::Contact& contact);
    void ContactStay(const engine::Contact& contact);
    void ContactEnd(const engine::Contact& contact);
    void UpdateCollisionDetection();

private:
    void PushApart(const engine::Contact& contact);
    void HitFence(const engine::Contact& contact);
    void CarCollisionForce(const glm::vec3& normal);
    float ThrowBack(const glm::vec3& normal,
                    float strength);    // gives the share of it that was used
    CollideDirection SideOf(const glm::vec3& point) const;
    void Land();

    int m_CarCollisionCount = 0;           // fence hits in the present window
    float m_ColliderCountTimer = -1;       // its age in seconds, below 0 when none runs
    float m_CarCollisionCountForce = 0;    // what the next throw gains
    int m_CarCollisionCountFence = 0;      // steps along a fence
};
}    // namespace game
