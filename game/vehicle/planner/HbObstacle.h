// An obstacle for a computer-driven car, as a rectangle on the road: near and far along the car's
// heading, left and right across it, with clearance for the car on all sides.
#pragma once

#include "game/track/YxTrackObject.h"

namespace game
{
class HbObstacle
{
public:
    enum class Type
    {
        None,
        TOBJECT,    // a track object
        VEHICLE
    };

    explicit HbObstacle(const YxTrackObject& object);
    HbObstacle(engine::Collider* carBody, const glm::vec3& velocity);

    // These two functions calculate the boundary relative to the current pose of `car`.
    void UpdateObstacleBoundary(const engine::SceneObject& car);
    void MergeBoundary(const HbObstacle& other, const engine::SceneObject& car);

    // False if the obstacle stands still or moves more or less directly away from `seenFrom`.
    bool IsMoving(const glm::vec3& seenFrom) const;
    bool IsMoveLeft() const;
    bool IsNearLeft(const glm::vec3& point) const;

    // Points on an edge count as inside.
    bool IsInPointBoundary(const glm::vec3& localPoint) const;
    // True if a corner of `other` is inside this boundary.
    bool IsBoundaryIntersect(const HbObstacle& other) const;
    bool CheckVehicleIsInTheBoxCollisionArea(const glm::vec3& position) const;
    bool CheckVehiclePosIsLeftSideFromThisObject(const glm::vec3& position) const;

    // Returns whether the path from `start` to `end` runs into the obstacle. Also sets the two
    // flags below.
    bool TestIntersection(const glm::vec3& start, const glm::vec3& end, const glm::vec3& forward);
    bool m_bBetweenNearAndFar = false;                 // the path starts beside the obstacle
    bool m_bVehiclePosIsLeftSideFromObject = false;    // only set if m_bBetweenNearAndFar

    Type m_Type;
    YxTrackObject::PathDir m_Dir = YxTrackObject::PathDir::None;
    bool m_bCheckUntilFar = false;    // stays an obstacle until the car has passed its far edge
    float m_Distance = 0;             // metres from the car to the obstacle's centre

    glm::vec3 m_NearLeft{0};
    glm::vec3 m_NearRight{0};
    glm::vec3 m_FarLeft{0};
    glm::vec3 m_FarRight{0};
    glm::vec3 m_Center{0};

private:
    glm::vec3 WithClearance(const glm::vec3& halfSize) const;
    void FitAround(std::span<const glm::vec3> points, const engine::SceneObject& car);
    void PlaceCorners(const engine::SceneObject& car);
    void FindCentre();

    engine::Handle<engine::Collider> m_Collider;
    glm::vec3 m_Velocity{0};
    float m_OffsetVehicleWidth = 0;    // clearance in metres; 0 for the obstacle type's default
    // The boundary is aligned with the box collider, not with the car.
    bool m_bStaticArea = false;
    std::array<bool, 3> m_bDynamicSize{};

    // Two opposite corners of the boundary's bounding rectangle, in the car's local space.
    glm::vec3 m_NearLeftLocal{0};
    glm::vec3 m_FarRightLocal{0};
};
}    // namespace game
