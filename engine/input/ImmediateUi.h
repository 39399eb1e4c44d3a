// Immediate-mode buttons, boxes and labels for developers. Call these functions every frame: each
// call shows its element for one frame, on top of everything else. `rect` is in pixels from the
// upper left corner of the screen.
//
//     if (ImmediateUi::Button({10, 10, 100, 20}, "Boost"))
//         car.Boost();
//
// "<color=red>" and "</color>" colour part of a line.
#pragma once

#include "engine/math/Rects.h"
#include "engine/render/Canvas.h"

#include <optional>
#include <string>

namespace engine
{
struct ImmediateStyle
{
    enum class Alignment
    {
        Centre,
        UpperLeft,
        UpperCentre,
        LowerLeft
    };

    int fontSize = 12;
    Alignment alignment = Alignment::Centre;
    bool wraps = false;
    bool clips = true;
    Colour colour;
    Colour background{0.12f, 0.14f, 0.3f, 0.85f};    // for buttons and boxes
};

class ImmediateUi
{
public:
    // True in the frame in which a touch that began on the button ends on it.
    static bool Button(const Rect& rect, std::string caption, const ImmediateStyle& style = {});
    static void Box(const Rect& rect, std::string text, const ImmediateStyle& style = {});
    static void Label(const Rect& rect, std::string text, ImmediateStyle style = {});

    // --- what this frame shows so far; pixels from the lower left corner, like touches ---
    static std::optional<Rect> FindButton(std::string_view caption);    // ignores tags in captions
    // True if any element's text contains this, tags included.
    static bool Shows(std::string_view text);
    // True if this or the last frame has a button at this pixel. Widgets ignore touches that begin
    // there.
    static bool HadButtonAt(const glm::vec2& pixel);

    // A part of a line in one colour.
    struct ColouredText
    {
        std::string text;
        Colour colour;
    };
    using Line = std::vector<ColouredText>;
    // Splits a text into lines. If the style wraps, the lines fit this width.
    static std::vector<Line> LayOut(std::string_view text, const ImmediateStyle& style,
                                    float width);
};
}    // namespace engine
