// Arranges a text's characters in lines. All measures are relative to the font size.
#pragma once

#include "engine/widget/text/LabelFont.h"

namespace engine
{
class TextLayout
{
public:
    static constexpr size_t MaxCharacters = 10000;    // longer texts are truncated

    // Extra space that keeps bold letters from touching, as a multiple of their thickening.
    static constexpr float RoomForThickening = 1.3f;

    struct Letter
    {
        char32_t character = 0;
        const Font* face = nullptr;    // null if the letter takes no space, such as a line break
        uint32_t glyph = 0;
        float advance = 0;
        float thickening = 0;
        // Extra distance to the previous letter. Ignored at the start of a line.
        float kerning = 0;
        std::optional<PackedColour> colour;    // set by a colour tag
        float x = 0;                           // within its line
    };
    struct Line
    {
        size_t first = 0;
        size_t end = 0;
        float width = 0;    // without blanks at its end
    };

    // If `hasMarkup` is set, reads colour tags (engine/base/Markup.h). `thickening` makes the
    // letters bolder and spaces them further apart.
    void SetText(std::string_view text, const LabelFont& font, bool hasMarkup, float thickening);
    // Wraps between words, and between Chinese characters. False if a word had to be broken.
    bool Wrap(float width);
    // Keeps only this many lines. If any are dropped, the last one kept ends with an ellipsis,
    // within the width.
    void TruncateToLines(size_t count, float width, const LabelFont& font);

    const std::vector<Letter>& Letters() const { return m_Letters; }
    const std::vector<Line>& Lines() const { return m_Lines; }
    float Width() const;
    bool WasTooLong() const { return m_WasTooLong; }

private:
    void AddLine(size_t first, size_t end);

    std::vector<Letter> m_Letters;
    std::vector<Line> m_Lines;
    float m_Thickening = 0;
    bool m_WasTooLong = false;
};
}    // namespace engine
