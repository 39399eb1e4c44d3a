// Puts the letters of a text into lines. All measures are shares of the font's size.
#pragma once

#include "engine/widget/text/LabelFont.h"

namespace engine
{
class TextLayout
{
public:
    static constexpr size_t MostCharacters = 10000;    // what follows is left out

    static constexpr float RoomForThickening = 1.3f;    // else thick letters run together

    struct Letter
    {
        char32_t character = 0;
        const Font* face = nullptr;    // none: it takes no room
        uint32_t glyph = 0;
        float advance = 0;
        float thickening = 0;
        float kerning = 0;                     // against the letter before, unless it begins a line
        std::optional<PackedColour> colour;    // of a tag
        float x = 0;                           // in its line
    };
    struct Line
    {
        size_t first = 0;
        size_t end = 0;
        float width = 0;    // without blanks at its end
    };

    // The markup is that of engine/base/Markup.h. Thick letters get more room.
    void SetText(std::string_view text, const LabelFont& font, bool hasMarkup, float thickening);
    // Between words, and between Chinese characters. False if a word had to be cut.
    bool Wrap(float width);
    // Drops the lines after these; the last one then ends in dots, within the width.
    void KeepLines(size_t count, float width, const LabelFont& font);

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
