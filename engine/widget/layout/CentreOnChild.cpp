/*
 * Picks a child of this object and starts a PanelSpring that brings it to the middle of the
 * surrounding ScrollView. The view calls Recentre after a drag or while it has momentum, and
 * MoveToNext for the wheel. Both compare the children by their offsets from the middle and end in
 * CentreOn, which remembers the child.
 */
#include "engine/widget/layout/CentreOnChild.h"

#include "engine/widget/layout/PanelSpring.h"
#include "engine/widget/layout/ScrollView.h"

namespace engine
{
DESCRIBE(CentreOnChild, m_SpringStrength, m_NextPageThreshold)

void CentreOnChild::OnStart()
{
    m_IsFirstFrame = true;    // centres in LateFrame, as a grid may not have started yet
}

void CentreOnChild::LateFrame(float seconds)
{
    // The exchange comes first, so the flag is used up even if there is no view or a spring is
    // already running.
    if (std::exchange(m_IsFirstFrame, false) && View() &&
        !PanelSpring::IsRunningOn(View()->Object()))
        Recentre();
}

ScrollView* CentreOnChild::View() const
{
    return Object().GetAtOrAbove<ScrollView>();
}

glm::vec2 CentreOnChild::OffsetToCentre(const SceneObject& child) const
{
    const ScrollView& view = *View();
    const glm::vec2 position = view.Object().PointToLocal(child.Position());
    // With the window's centre at x = 0, a child at x = 300 in a horizontal view gives (-300, 0),
    // the move that the content needs.
    return (CentreOf(view.GetPanel().LocalRect()) - position) * view.ScrollAxes();
}

SceneObject* CentreOnChild::NearestToCentreAfter(const glm::vec2& move) const
{
    SceneObject* nearest = nullptr;
    float minDistance = Infinity;
    for (SceneObject* child : Object().Children())
        if (const float away = glm::distance(OffsetToCentre(*child), move);
            child->IsActive() && away < minDistance)
        {
            minDistance = away;
            nearest = child;
        }
    return nearest;
}

void CentreOnChild::Recentre(const glm::vec2& dragged)
{
    if (!View())
        return;
    const bool turnsPages = m_NextPageThreshold > 0;
    SceneObject* const nearest = NearestToCentreAfter(turnsPages ? glm::vec2(0) : View()->Glide());
    // With items 200 apart and a threshold of 40, a drag of 60 leaves the centred child nearest,
    // so MoveToNext runs. After a drag of 120, the next child is already the nearest.
    if (turnsPages && m_CentredChild == nearest && glm::length(dragged) > m_NextPageThreshold)
        MoveToNext(dragged);
    else if (nearest)
        CentreOn(*nearest);
}

void CentreOnChild::MoveToNext(const glm::vec2& direction)
{
    if (!View())
        return;
    const bool isUnderWay = m_CentredChild && PanelSpring::IsRunningOn(View()->Object());
    // During a spring, counts from the child it is heading for, so that quick wheel notches
    // advance one child each.
    SceneObject* next = isUnderWay ? m_CentredChild.Get() : NearestToCentreAfter({0, 0});
    if (!next)
        return;
    const glm::vec2 start = OffsetToCentre(*next);
    float minDistance = Infinity;
    for (SceneObject* child : Object().Children())
    {
        const glm::vec2 step = OffsetToCentre(*child) - start;
        // Rules out the start child, whose step is 0, and those behind it. At the last child none
        // qualifies, and that child is centred again.
        if (child->IsActive() && glm::dot(step, glm::normalize(direction)) > 1 &&
            glm::length(step) < minDistance)
        {
            minDistance = glm::length(step);
            next = child;
        }
    }
    CentreOn(*next);
}

void CentreOnChild::CentreOn(SceneObject& child)
{
    ScrollView* const view = View();
    if (!view)
        return;
    m_IsFirstFrame = false;
    m_CentredChild = child;
    // Must come before Begin, because StopMoving also stops the spring.
    view->StopMoving();
    PanelSpring::Begin(view->Object(),
                       view->Object().LocalPosition() + glm::vec3(OffsetToCentre(child), 0),
                       m_SpringStrength);
    CentringBegan(child);
}
}    // namespace engine
