// Draws lines, arrows and text in the world for one frame, to show what can't be seen while
// playing.
#pragma once

#include "engine/math/Shapes.h"
#include "engine/physics/DebugLines.h"

#include <string>
#include <vector>

namespace engine
{
class DebugDraw : public DebugLines
{
public:
    static constexpr Colour Yellow{1, 0.8f, 0.2f, 1};

    void Line(const glm::vec3& from, const glm::vec3& to, const Colour& colour = Yellow) override;
    void Arrow(const glm::vec3& from, const glm::vec3& to, const Colour& colour = Yellow);
    void Outline(const Box& box, const Colour& colour = Yellow);
    void Outline(const OrientedBox& box, const Colour& colour = Yellow);
    void Circle(const glm::vec3& centre, const glm::vec3& axis, float radius,
                const Colour& colour = Yellow);
    void Text(const glm::vec3& position, std::string text, const Colour& colour = Yellow);

    // The instance that is rendered.
    static DebugDraw& Shared();

    struct Stroke
    {
        glm::vec3 from, to;
        Colour colour;
    };
    struct Label
    {
        glm::vec3 position;
        std::string text;
        Colour colour;
    };
    const std::vector<Stroke>& Strokes() const { return m_Strokes; }
    const std::vector<Label>& Labels() const { return m_Labels; }
    void Clear();

private:
    std::vector<Stroke> m_Strokes;
    std::vector<Label> m_Labels;
};
}    // namespace engine
