/*
 * Collects strokes and labels in two lists that keep growing until Clear. Arrows, boxes and
 * circles are broken down into calls of Line, so a renderer has to handle only straight strokes
 * and text. Code that draws through DebugLines can draw here too, because Line overrides its
 * method.
 */
#include "engine/render/DebugDraw.h"

namespace engine
{
DebugDraw& DebugDraw::Shared()
{
    static DebugDraw shared;
    return shared;
}

void DebugDraw::Line(const glm::vec3& from, const glm::vec3& to, const Colour& colour)
{
    m_Strokes.push_back({from, to, colour});
}

void DebugDraw::Arrow(const glm::vec3& from, const glm::vec3& to, const Colour& colour)
{
    Line(from, to, colour);
    const glm::vec3 back = (from - to) * 0.2f;
    // The head needs a direction that isn't parallel to the arrow, so a nearly vertical arrow uses
    // Right instead of Up. An arrow of length 10 gets a head 2 long that reaches 1 to each side.
    const glm::vec3 across = std::abs(back.y) > 0.9f * Length(back) ? Right : Up;
    const glm::vec3 side = Normalise(glm::cross(back, across)) * Length(back) * 0.5f;
    Line(to, to + back + side, colour);
    Line(to, to + back - side, colour);
}

void DebugDraw::Outline(const Box& box, const Colour& colour)
{
    Outline(OrientedBox{box.Centre(), box.Size() * 0.5f, NoRotation}, colour);
}

void DebugDraw::Outline(const OrientedBox& box, const Colour& colour)
{
    for (int axis = 0; axis < 3; ++axis)
        for (int edge = 0; edge < 4; ++edge)
        {
            // Each axis has four parallel edges, and the two bits of `edge` choose between them.
            // Axis 0 with edge 1 runs from (-x, y, -z) to (x, y, -z).
            glm::vec3 from = box.halfSize;
            from[axis] *= -1;
            from[(axis + 1) % 3] *= edge & 1 ? 1 : -1;
            from[(axis + 2) % 3] *= edge & 2 ? 1 : -1;
            glm::vec3 to = from;
            to[axis] = box.halfSize[axis];
            Line(box.centre + box.rotation * from, box.centre + box.rotation * to, colour);
        }
}

void DebugDraw::Circle(const glm::vec3& centre, const glm::vec3& axis, float radius,
                       const Colour& colour)
{
    constexpr int PieceCount = 24;
    const glm::quat rotation = FromToRotation(Up, axis);
    const auto point = [&](int piece)
    {
        const float angle = glm::radians(360.0f * float(piece) / PieceCount);
        return centre + rotation * glm::vec3(std::cos(angle), 0, std::sin(angle)) * radius;
    };
    // The last piece ends at 360 degrees, on the first point, which closes the ring.
    for (int piece = 0; piece < PieceCount; ++piece)
        Line(point(piece), point(piece + 1), colour);
}

void DebugDraw::Text(const glm::vec3& position, std::string text, const Colour& colour)
{
    m_Labels.push_back({position, std::move(text), colour});
}

void DebugDraw::Clear()
{
    m_Strokes.clear();
    m_Labels.clear();
}
}    // namespace engine
