// The triangles of one widget, in its own space. They are kept from frame to frame.
#pragma once

#include "engine/render/Canvas.h"

namespace engine
{
class View;

// Where and how a widget appears in one picture.
struct WidgetPlacing
{
    const View* view = nullptr;
    Canvas::Transform toPixels;    // from the widget's space
    Colour colour;                 // with the alpha that it inherits
    bool isGrey = false;
};

class WidgetShape
{
public:
    // Quads that share a look.
    struct Part
    {
        Canvas::Look look;
        bool takesColour = true;                // off: only the widget's alpha, as for an outline
        std::vector<Canvas::Corner> corners;    // four each, clockwise from the lower left
    };

    void Clear() { parts.clear(); }
    // The last part if it is of this kind, else a new one.
    Part& PartFor(const Canvas::Look& look, bool takesColour = true);
    void Draw(Canvas& canvas, const WidgetPlacing& placing) const;
    void Measure();    // after filling
    const Rect& Bounds() const { return m_Bounds; }

    std::vector<Part> parts;

private:
    Rect m_Bounds;
};
}    // namespace engine
