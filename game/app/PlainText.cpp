/*
 * Converts shares of the picture into pixels and shows text there for one frame. Sizes follow the
 * picture's height, so text keeps its proportions when only the width changes.
 */
#include "game/app/PlainText.h"

#include "engine/render/Font.h"
#include "engine/render/Screen.h"

using engine::Screen;

namespace game::plain
{
static float Pixels(float share)
{
    return share * float(Screen::Height());
}

float WidthOf(const std::string& text, float size)
{
    // Without a standard font the width is 0, so Write then starts the text exactly at `across`.
    const engine::Font* const font = engine::Font::Standard();
    return font ? font->Measure(text, Pixels(size)).x / float(Screen::Width()) : 0;
}

void Write(const std::string& text, float across, float down, float size,
           const engine::Colour& colour, float anchor)
{
    const float left = across - WidthOf(text, size) * anchor;
    const glm::vec2 place{left * float(Screen::Width()), Pixels(down)};
    // Small text gets a dark rim, or it is lost among the stands and houses.
    const float rim = Pixels(0.002f);
    if (size < 0.07f)
        for (const glm::vec2 side : {glm::vec2(-1, -1), {1, -1}, {-1, 1}, {1, 1}})
            engine::ScreenText::Show(place + side * rim, text, {0.02f, 0.02f, 0.1f, 1},
                                     Pixels(size));
    engine::ScreenText::Show(place, text, colour, Pixels(size));
}

void Write(const std::string& text, float across, float down, float size,
           const engine::Colour& colour)
{
    // The anchor grows with the place: 0 starts at the left edge, 0.5 is centred, 1 ends at the
    // right edge. A text 0.2 wide at 0.9 spans 0.72 to 0.92.
    Write(text, across, down, size, colour, across);
}
}    // namespace game::plain
