// Moves its object around the edge of a widget, facing forward. The path is in the widget's local
// space, so the object should be a child of the widget.
#pragma once

#include "engine/tween/Tween.h"
#include "engine/widget/Widget.h"

namespace game
{
class UIEdgeFollower : public engine::Component
{
    COMPONENT(UIEdgeFollower, engine::Component)

public:
    DESCRIBED_NESTED_ENUM(Position, BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight,
                          Bottom, Max)
    enum class Direction : int32_t
    {
        Clockwise = 1,
        CounterClockwise = -1
    };
    DESCRIBE_NESTED_ENUM(Direction, Clockwise, CounterClockwise)

    engine::Handle<engine::Widget> edgeTarget;    // defaults to the widget on this object
    Position startPosition = Position::TopLeft;
    Direction followDirection = Direction::Clockwise;
    float duration = 2;    // seconds for one trip around the widget
    engine::Loop loopType = engine::Loop::Restart;
    int loops = engine::Tween::Endless;
    engine::Ease ease = engine::Ease::Linear;
    engine::Curve animationCurve;
    float offset = 2;    // units inside the edge

    void Initialize();    // builds the path and moves the object to the path's start
    void Play();

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void OnWayPointChanged(int waypoint);

    std::vector<glm::vec3> m_Waypoints;    // corners and edge midpoints, in order of travel
    engine::Tween m_PathTween;
};
}    // namespace game
