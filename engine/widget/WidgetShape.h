// A widget's triangles, in its own space. They are reused from frame to frame.
#pragma once

#include "engine/render/Canvas.h"

namespace engine
{
class View;

// Where and how a widget appears in one frame.
struct WidgetPlacing
{
    const View* view = nullptr;
    Canvas::Transform toPixels;    // from widget space
    Colour colour;                 // with inherited alpha
    bool isGrey = false;
};

class WidgetShape
{
public:
    // Quads with the same look.
    struct Part
    {
        Canvas::Look look;
        // If false, the widget's alpha applies, but not its colour, as for an outline.
        bool takesColour = true;
        std::vector<Canvas::Vertex> vertices;    // four per quad, clockwise from the lower left
    };

    void Clear() { parts.clear(); }
    // Returns the last part if it matches, or a new one.
    Part& PartFor(const Canvas::Look& look, bool takesColour = true);
    void Draw(Canvas& canvas, const WidgetPlacing& placing) const;
    void Measure();    // call this after filling the parts
    const Rect& Bounds() const { return m_Bounds; }

    std::vector<Part> parts;

private:
    Rect m_Bounds;
};
}    // namespace engine
