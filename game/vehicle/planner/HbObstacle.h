// Something in a computer car's way, as a rectangle on the road: near and far along the car's
// heading, left and right across it, with room for the car on every side.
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

    // The boundary holds for the place that the car had at the last of these two.
    void UpdateObstacleBoundary(const engine::SceneObject& car);
    void MergeBoundary(const HbObstacle& other, const engine::SceneObject& car);

    bool IsMoving(const glm::vec3& seenFrom) const;    // other than straight away
    bool IsMoveLeft() const;
    bool IsNearLeft(const glm::vec3& point) const;

    // Edges are inside.
    bool IsInPointBoundary(const glm::vec3& localPoint) const;
    bool IsBoundaryIntersect(const HbObstacle& other) const;    // a corner of the other is in this
    bool CheckVehicleIsInTheBoxCollisionArea(const glm::vec3& position) const;
    bool CheckVehiclePosIsLeftSideFromThisObject(const glm::vec3& position) const;

    // Whether a leg of a path runs into it. Sets the two flags below.
    bool TestIntersection(const glm::vec3& start, const glm::vec3& end, const glm::vec3& forward);
    bool m_bBetweenNearAndFar = false;    // the start is alongside
    bool m_bVehiclePosIsLeftSideFromObject = false;

    Type m_Type;
    YxTrackObject::PathDir m_Dir = YxTrackObject::PathDir::None;
    bool m_bCheckUntilFar = false;    // in the way until its far edge is passed
    float m_Distance = 0;             // from the car to its centre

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
    float m_OffsetVehicleWidth = 0;    // metres; 0 for what is usual for its type
    bool m_bStaticArea = false;        // the boundary is turned like its box, not like the car
    std::array<bool, 3> m_bDynamicSize{};

    // The boundary in the car's frame.
    glm::vec3 m_NearLeftLocal{0};
    glm::vec3 m_FarRightLocal{0};
};
}    // namespace game
