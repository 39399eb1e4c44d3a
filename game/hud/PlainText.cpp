/*
 * Writes text at places given as shares of the screen, so a layout keeps its proportions at other
 * sizes. Sizes are shares of the height.
 */
#include "game/hud/PlainText.h"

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
    const engine::Font* const font = engine::Font::Standard();
    return font ? font->Measure(text, Pixels(size)).x / float(Screen::Width()) : 0;
}

void Write(const std::string& text, float across, float down, float size,
           const engine::Colour& colour, float anchor)
{
    const float left = across - WidthOf(text, size) * anchor;
    engine::ScreenText::Show({left * float(Screen::Width()), Pixels(down)}, text, colour,
                             Pixels(size));
}

void Write(const std::string& text, float across, float down, float size,
           const engine::Colour& colour)
{
    // The place doubles as the anchor: text at 0.02 grows rightwards, at 0.5 it is centred, at
    // 0.98 it grows leftwards.
    Write(text, across, down, size, colour, across);
}
}    // namespace game::plain
