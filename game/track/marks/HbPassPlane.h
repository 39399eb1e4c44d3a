// A gate of four corners across the track, in a chain with those before and after it. It tells on
// which side a point lies, and whether it has just passed.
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
    void InitPlane();    // from the corners; with fewer than four nothing changes
    glm::vec3 GetPlaneUpVector() const;

    // Follows one point from call to call and notes its crossings. Returns its distance.
    float PassPlanePassProcess(const glm::vec3& point);
    float GetDistance(const glm::vec3& point) const { return m_Plane.DistanceTo(point); }
    bool IsFrontPoint(const glm::vec3& point) const { return m_Plane.IsInFront(point); }
    bool InRange(const glm::vec3& point) const;

    HbPassPlane* GetClosestPrevPP(const glm::vec3& point) const;    // none without any
    void SetPrevPPStates(bool active, bool front) const { SetStates(m_PrevPPs, active, front); }
    void SetNextPPStates(bool active, bool front) const { SetStates(m_NextPPs, active, front); }
    // Of this gate and all after it, as far as they have none yet.
    void SetAccmulatedLength(float length);

    void DrawDebug(engine::DebugDraw& draw) const;

    // --- authored ---
    using Gates = std::vector<engine::Handle<HbPassPlane>>;
    Gates m_PrevPPs;
    Gates m_NextPPs;
    std::vector<glm::vec3> m_PPVerts;    // both lower corners, then those above them
    glm::vec3 m_CenterPointGround{0};
    glm::vec3 m_AverageUp{0};
    glm::vec3 m_Right{0};
    float m_SegLength = 0;    // metres to the next
    engine::Handle<engine::SceneObject> m_ResetPoint;
    float m_WayPointInterval = 50;
    int m_PPID = -1;
    float m_Range = 0;    // metres around its centre
    bool m_IsIgnoreDirection = false;

    // --- worked out ---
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
    static void SetStates(const Gates& gates, bool active, bool front);

    engine::Plane m_Plane{glm::vec3(0), 0};
};
}    // namespace game
