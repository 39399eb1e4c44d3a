/*
 * Groups a widget's quads into parts of equal look and passes them to the canvas in the order in
 * which they were added. The bounds are those of the last Measure.
 */
#include "engine/widget/WidgetShape.h"

namespace engine
{
WidgetShape::Part& WidgetShape::PartFor(const Canvas::Look& look, bool takesColour)
{
    // Looks A, B, A give three parts, because merging the As would change the drawing order.
    if (parts.empty() || parts.back().look != look || parts.back().takesColour != takesColour)
        parts.push_back({look, takesColour, {}});
    return parts.back();
}

void WidgetShape::Measure()
{
    // Without vertices, low stays above high, and the bounds become a default Rect.
    glm::vec2 low(Infinity), high(-Infinity);
    for (const Part& part : parts)
        for (const Canvas::Vertex& vertex : part.vertices)
        {
            low = glm::min(low, vertex.position);
            high = glm::max(high, vertex.position);
        }
    m_Bounds = low.x <= high.x ? RectBetween(low, high) : Rect();
}

void WidgetShape::Draw(Canvas& canvas, const WidgetPlacing& placing) const
{
    const Colour whiteWithAlpha{1, 1, 1, placing.colour.a};
    for (const Part& part : parts)
        canvas.AddQuads(part.look, part.vertices, placing.toPixels,
                        part.takesColour ? placing.colour : whiteWithAlpha, placing.isGrey);
}
}    // namespace engine
