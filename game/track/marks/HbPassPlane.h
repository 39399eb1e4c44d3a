// A four-cornered gate across the track, linked to the gates before and after it. It detects on
// which side of the gate a point is, and whether the point has crossed the gate's plane. Races
// don't use these gates.
#pragma once

#include "engine/math/Shapes.h"
#include "engine/object/SceneObject.h"

namespace engine
{
class DebugDraw;
}

namespace game
{
class HbPassPlane : public engine::Component
{
    COMPONENT(HbPassPlane, engine::Component)

public:
    void Init() { m_FrontToBack = m_BackToFront = false; }
    void InitPlane();    // calculates the plane from the corners, if there are four
    glm::vec3 GetPlaneUpVector() const;

    // Call this repeatedly with the positions of one moving point. Records when the point crosses
    // the gate's plane, even outside the gate, and returns the point's distance from the plane.
    float PassPlanePassProcess(const glm::vec3& point);
    float GetDistance(const glm::vec3& point) const { return m_Plane.DistanceTo(point); }
    bool IsFrontPoint(const glm::vec3& point) const { return m_Plane.IsInFront(point); }
    bool InRange(const glm::vec3& point) const;

    HbPassPlane* GetClosestPrevPP(const glm::vec3& point) const;    // null if there is none
    void SetPrevPPStates(bool active, bool front) const { SetGateStates(m_PrevPPs, active, front); }
    void SetNextPPStates(bool active, bool front) const { SetGateStates(m_NextPPs, active, front); }
    // If m_AccLength isn't set yet, sets it to `length`, and continues with the gates after this
    // one.
    void SetAccmulatedLength(float length);

    void DrawDebug(engine::DebugDraw& draw) const;

    // --- authored ---
    using Gates = std::vector<engine::Handle<HbPassPlane>>;
    Gates m_PrevPPs;
    Gates m_NextPPs;
    std::vector<glm::vec3> m_PPVerts;    // the two lower corners, then the two above them
    glm::vec3 m_CenterPointGround{0};
    glm::vec3 m_AverageUp{0};
    glm::vec3 m_Right{0};
    float m_SegLength = 0;    // metres to the next gate
    engine::Handle<engine::SceneObject> m_ResetPoint;
    float m_WayPointInterval = 50;
    int m_PPID = -1;
    float m_Range = 0;    // radius for InRange, in metres
    bool m_IsIgnoreDirection = false;

    // --- calculated ---
    glm::vec3 m_CenterPoint{0};
    glm::vec3 m_SafeFrontPoint{0};
    float m_AccLength = -1;    // metres from the first gate; negative until set
    bool m_Front = false;
    bool m_FrontToBack = false;
    bool m_BackToFront = false;

protected:
    void OnCreate() override { InitPlane(); }
    void Frame(float seconds) override;

private:
    static void SetGateStates(const Gates& gates, bool active, bool front);

    engine::Plane m_Plane{glm::vec3(0), 0};
};
}    // namespace game
