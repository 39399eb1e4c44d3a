/*
 * Models gates along a route as planes with four corners, linked to the gates before and after
 * them. InitPlane derives the plane and its centre from the corners, and the centre then serves
 * the range and proximity queries. PassPlanePassProcess compares a point's side with the side
 * stored by the call before, so it has to be called repeatedly to notice a crossing.
 */
#include "game/track/marks/HbPassPlane.h"

#include "engine/base/Switch.h"
#include "engine/render/DebugDraw.h"

namespace game
{
DESCRIBE(HbPassPlane, m_PrevPPs, m_NextPPs, m_PPVerts, m_CenterPointGround, m_AverageUp, m_Right,
         m_SegLength, m_AccLength, m_ResetPoint, m_WayPointInterval, m_PPID, m_Range,
         m_IsIgnoreDirection)

namespace
{
engine::Switch s_ShowGates("gates", "pass planes and the links between them");
}

void HbPassPlane::InitPlane()
{
    // With fewer than four corners, the plane and both points keep their old values.
    if (m_PPVerts.size() < 4)
        return;
    m_Plane = engine::Plane::Through(m_PPVerts[0], m_PPVerts[1], m_PPVerts[2]);
    m_CenterPoint = (m_PPVerts[0] + m_PPVerts[1] + m_PPVerts[2] + m_PPVerts[3]) / 4.0f;
    m_SafeFrontPoint = m_CenterPoint + m_Plane.normal * 0.1f;
}

glm::vec3 HbPassPlane::GetPlaneUpVector() const
{
    // Corners 0 and 1 are the lower ones, with 2 above 0 and 3 above 1.
    return m_PPVerts.size() < 3 ? glm::vec3(0) : engine::Normalise(m_PPVerts[2] - m_PPVerts[0]);
}

float HbPassPlane::PassPlanePassProcess(const glm::vec3& point)
{
    // The old `m_Front` chooses the flag, so it must be updated afterwards. If it was true and the
    // point is now behind, `m_FrontToBack` becomes true; `m_BackToFront` isn't touched.
    const bool isInFront = IsFrontPoint(point);
    (m_Front ? m_FrontToBack : m_BackToFront) = isInFront != m_Front;
    m_Front = isInFront;
    return GetDistance(point);
}

bool HbPassPlane::InRange(const glm::vec3& point) const
{
    return engine::Distance(point, m_CenterPoint) < m_Range;
}

HbPassPlane* HbPassPlane::GetClosestPrevPP(const glm::vec3& point) const
{
    // Missing gates count as infinitely far, so an existing one is preferred wherever it stands in
    // the list.
    const auto closest = std::ranges::min_element(
        m_PrevPPs, {},
        [&](const auto& gate)
        { return gate ? engine::Distance(gate->m_CenterPoint, point) : engine::Infinity; });
    return closest == m_PrevPPs.end() ? nullptr : closest->Get();
}

void HbPassPlane::SetGateStates(const Gates& gates, bool active, bool front)
{
    for (const auto& gate : gates)
        if (gate)
        {
            gate->Object().SetActive(active);
            // Sets the side that the next PassPlanePassProcess compares with, so `front` decides
            // whether that call reports a crossing.
            gate->m_Front = front;
        }
}

void HbPassPlane::SetAccmulatedLength(float length)
{
    // A length that isn't negative is already set and ends the recursion. Where routes join, the
    // first to arrive therefore determines the length.
    if (m_AccLength >= 0)
        return;
    // A negative length would cause infinite recursion if the gates form a loop.
    m_AccLength = std::max(0.0f, length);
    for (const auto& gate : m_NextPPs)
        if (gate)
            gate->SetAccmulatedLength(m_AccLength + m_SegLength);
}

void HbPassPlane::Frame(float seconds)
{
    if (s_ShowGates)
        DrawDebug(engine::DebugDraw::Shared());
}

void HbPassPlane::DrawDebug(engine::DebugDraw& draw) const
{
    constexpr engine::Colour LinkColour{0, 0, 1, 1};
    constexpr engine::Colour EdgeColour{1, 0, 0, 1};
    if (!m_NextPPs.empty() && m_NextPPs.front())
        draw.Line(m_CenterPointGround, m_NextPPs.front()->m_CenterPointGround, LinkColour);
    if (m_PPVerts.size() < 4)
        return;
    // Goes round the outline; taking the corners in index order would draw the diagonals.
    for (const auto& [from, to] : {std::pair(0, 1), {1, 3}, {3, 2}, {2, 0}})
        draw.Line(m_PPVerts[from], m_PPVerts[to], EdgeColour);
    for (const int lower : {0, 1})
    {
        draw.Circle(m_PPVerts[lower], m_Plane.normal, 0.5f, EdgeColour);
        draw.Outline(engine::Box{m_PPVerts[lower + 2] - 0.25f, m_PPVerts[lower + 2] + 0.25f},
                     EdgeColour);
    }
}
}    // namespace game
