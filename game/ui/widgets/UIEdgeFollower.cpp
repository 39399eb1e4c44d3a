/*
 * Turns the widget's four corners into a closed path of eight points and runs a tween along it.
 * Initialize must come before Play, which uses the stored points. As the tween reaches each point,
 * OnWayPointChanged turns the object towards the next one.
 */
#include "game/ui/widgets/UIEdgeFollower.h"

#include "engine/tween/ObjectTweens.h"
#include "game/core/motion/Numbers.h"

namespace game
{
namespace
{
constexpr int PointCount = static_cast<int>(UIEdgeFollower::Position::Max);
}

DESCRIBE(UIEdgeFollower, edgeTarget, startPosition, followDirection, duration, loopType, loops,
         ease, animationCurve, offset)

void UIEdgeFollower::OnCreate()
{
    if (!edgeTarget)
        edgeTarget = Get<engine::Widget>();
}

void UIEdgeFollower::OnStart()
{
    Initialize();
    Play();
}

void UIEdgeFollower::Initialize()
{
    m_Waypoints.clear();
    if (!edgeTarget)
        return;
    std::array<glm::vec3, 4> corners = edgeTarget->LocalCorners();
    // Matches the order of the corners: bottom left, top left, top right, bottom right.
    constexpr glm::vec3 InwardDirections[] = {{1, 1, 0}, {1, -1, 0}, {-1, -1, 0}, {-1, 1, 0}};
    for (size_t i = 0; i < corners.size(); ++i)
        corners[i] += InwardDirections[i] * offset;

    for (int i = 0; i < PointCount; ++i)
    {
        // Counter-clockwise from TopLeft, the numbers run 2, 1, 0 and then -1, which has to wrap
        // to 7.
        const int point = WrapNumber(int(startPosition) + i * int(followDirection), PointCount);
        // Even points average a corner with itself; odd ones average two neighbours. Point 2 is
        // corner 1, and point 7 lies between corners 3 and 0.
        m_Waypoints.push_back((corners[point / 2] + corners[(point + 1) / 2 % 4]) / 2.0f);
    }
    Object().SetLocalPosition(m_Waypoints.front());
}

void UIEdgeFollower::Play()
{
    // Otherwise, a second call would leave two tweens moving the object.
    m_PathTween.Kill();
    m_PathTween =
        engine::FollowPath(
            Object(), {m_Waypoints, true, {this, &UIEdgeFollower::OnWayPointChanged}}, duration)
            .Repeat(loops, loopType)
            .With(ease, animationCurve);
}

void UIEdgeFollower::OnWayPointChanged(int waypoint)
{
    const glm::vec3 ahead =
        m_Waypoints[(waypoint + 1) % PointCount] - m_Waypoints[waypoint % PointCount];
    Object().SetLocalRotation(engine::LookRotation(ahead));
}
}    // namespace game
