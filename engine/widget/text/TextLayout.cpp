/*
 * Turns text into letters with faces, advances and colours, then groups them into lines by index.
 * SetText replaces the letters but leaves the old lines in place, so Wrap has to follow before the
 * lines are used. TruncateToLines works on the result of Wrap and changes both letters and lines.
 * Wrap and TruncateToLines add their lines through AddLine, which also sets each letter's
 * position.
 */
#include "engine/widget/text/TextLayout.h"

#include "engine/base/Markup.h"
#include "engine/base/Text.h"

namespace engine
{
namespace
{
// A line break isn't blank here, and neither is a no-break space, so neither of them gives Wrap a
// place to break between words.
bool IsBlank(char32_t character)
{
    return character == ' ' || character == U'\u3000';
}

// True for Chinese and Japanese characters. These languages have no spaces between words.
bool IsIdeograph(char32_t character)
{
    return (character >= 0x2E80 && character <= 0x312F) ||
           (character >= 0x3400 && character <= 0x9FFF) ||
           (character >= 0xF900 && character <= 0xFAFF) ||
           (character >= 0xFF00 && character <= 0xFF60) ||
           (character >= 0x20000 && character <= 0x3FFFF);
}

bool IsHangul(char32_t character)
{
    return character >= 0xAC00 && character <= 0xD7A3;
}

// Reduces thickening for Chinese characters and Korean syllables, whose many strokes would merge.
float ThickeningOf(char32_t character, const Font& face, float wanted)
{
    // The face's own thickening is a lower limit here, but is added in the other cases. With 0.02
    // for the face and 0.1 wanted, an ideograph gets 0.05, a Hangul syllable 0.045 and a Latin
    // letter 0.12.
    if (IsIdeograph(character))
        return std::max(face.Thickening(), wanted / 2);
    return face.Thickening() + (IsHangul(character) ? wanted / 4 : wanted);
}

bool MayBreakBetween(char32_t before, char32_t after)
{
    constexpr std::u32string_view NeverFirstInLine = U",.!?:;)]%，。、！？：；）】》」』”’…～";
    constexpr std::u32string_view NeverLastInLine = U"([（【《「『“‘";
    // Blanks stay at the end of the line before them, where they don't count towards its width.
    // This test comes first so that a run of blanks isn't split.
    if (IsBlank(after))
        return false;
    if (IsBlank(before))
        return true;
    if (IsIdeograph(before) || IsIdeograph(after))
        return NeverFirstInLine.find(after) == NeverFirstInLine.npos &&
               NeverLastInLine.find(before) == NeverLastInLine.npos;
    // A hyphen allows a break before letters but not before digits or a blank: "well-known" may be
    // split, "10-20" and "-5" may not.
    return before == '-' && after > '9';
}

TextLayout::Letter LetterOf(char32_t character, const LabelFont& font, float thickening)
{
    TextLayout::Letter letter;
    letter.character = character == '\t' ? ' ' : character;
    // Control characters get no face and therefore no advance, but stay in the list because Wrap
    // looks for line breaks there. Tabs have become spaces by now.
    letter.face = letter.character >= ' ' ? font.FaceFor(letter.character) : nullptr;
    if (!letter.face)
        return letter;
    const Font::Glyph& glyph = letter.face->Find(letter.character);
    letter.glyph = glyph.number;
    letter.thickening = ThickeningOf(character, *letter.face, thickening);
    letter.advance = glyph.advance + TextLayout::RoomForThickening * letter.thickening;
    return letter;
}
}    // namespace

void TextLayout::SetText(std::string_view text, const LabelFont& font, bool hasMarkup,
                         float thickening)
{
    m_Thickening = thickening;
    const std::string_view truncated =
        text.size() > MaxCharacters ? Substring(text, 0, MaxCharacters) : text;
    m_WasTooLong = truncated.size() < text.size();
    const std::u32string characters = ToCharacters(truncated);
    std::vector<PackedColour> colours;
    m_Letters.clear();
    m_Letters.reserve(characters.size());
    // A tag with a colour pushes it, and a tag without one pops the latest, so colours nest. A
    // closing tag with nothing to close is skipped without becoming a letter.
    for (std::u32string_view rest = characters; !rest.empty();)
    {
        const ColourTag tag = hasMarkup ? TagAt(rest) : ColourTag();
        if (const std::optional<uint32_t> rgba = tag.rgba)
            colours.emplace_back(*rgba >> 24, *rgba >> 16, *rgba >> 8, *rgba);
        else if (tag.length > 0 && !colours.empty())
            colours.pop_back();
        else if (tag.length == 0)
        {
            Letter letter = LetterOf(rest[0], font, thickening);
            // Kerning compares glyph numbers, which mean something only within one face.
            if (letter.face && !m_Letters.empty() && m_Letters.back().face == letter.face)
                letter.kerning = letter.face->Kerning(m_Letters.back().glyph, letter.glyph);
            if (!colours.empty())
                letter.colour = colours.back();
            m_Letters.push_back(letter);
        }
        rest.remove_prefix(std::max<size_t>(tag.length, 1));
    }
}

void TextLayout::AddLine(size_t first, size_t end)
{
    Line line{first, end, 0};
    float x = 0;
    for (size_t i = first; i < end; ++i)
    {
        Letter& letter = m_Letters[i];
        letter.x = x + (i > first ? letter.kerning : 0);
        x = letter.x + letter.advance;
        // Blanks move x but not the width, until a visible letter follows. With advances of 0.5,
        // "a b " is 1.5 wide.
        if (letter.face && !IsBlank(letter.character))
            line.width = x;
    }
    m_Lines.push_back(line);
}

// Goes back to the last possible break when a visible letter overflows, and measures the rest
// again from there. With advances of 0.5, no kerning and a width of 2, "ab cde" overflows at the d
// and becomes "ab " and "cde". A line break belongs to the line it ends. Empty text gives one
// empty line.
bool TextLayout::Wrap(float width)
{
    m_Lines.clear();
    bool areWordsWhole = true;
    size_t first = 0;
    size_t lastPossibleBreak = 0;
    float x = 0;
    for (size_t i = 0; i < m_Letters.size();)
    {
        const Letter& letter = m_Letters[i];
        if (i > first && MayBreakBetween(m_Letters[i - 1].character, letter.character))
            lastPossibleBreak = i;
        x += letter.advance + (i > first ? letter.kerning : 0);
        // Requiring i > first leaves at least one letter on each line, so the loop advances even
        // if the width is smaller than a letter.
        const bool overflows = x > width && i > first && letter.face && !IsBlank(letter.character);
        if (overflows && lastPossibleBreak > first)
            i = lastPossibleBreak;
        else if (overflows)
            areWordsWhole = false;
        else if (++i; letter.character != '\n')
            continue;
        AddLine(std::exchange(first, i), i);
        x = 0;
    }
    AddLine(first, m_Letters.size());
    return areWordsWhole;
}

// The count must be at least 1, as count - 1 is used as an index. With advances of 0.5 for letters
// and ellipsis, no kerning and a width of 2, "ab cde" cut to one line becomes "ab…": the c would
// end at 2.5 with the dots, and the blank before it is dropped too.
void TextLayout::TruncateToLines(size_t count, float width, const LabelFont& font)
{
    if (count >= m_Lines.size())
        return;
    // Fills the last line with characters that would have wrapped.
    const size_t first = m_Lines[count - 1].first;
    const auto paragraphEnd = std::ranges::find(m_Letters.begin() + ptrdiff_t(first),
                                                m_Letters.end(), U'\n', &Letter::character);
    m_Lines.resize(count - 1);
    AddLine(first, size_t(paragraphEnd - m_Letters.begin()));
    // A copy, because the line is removed and built again below.
    Line last = m_Lines.back();
    Letter dots = LetterOf(U'…', font, m_Thickening);
    const auto isInTheWay = [&](const Letter& letter)
    {
        return !letter.face || IsBlank(letter.character) ||
               letter.x + letter.advance + dots.advance > width;
    };
    // May remove the whole line. The ellipsis is added even then, whether or not it fits.
    while (last.end > last.first && isInTheWay(m_Letters[last.end - 1]))
        --last.end;
    if (last.end > 0)
        dots.colour = m_Letters[last.end - 1].colour;
    m_Letters.resize(last.end);
    m_Letters.push_back(dots);
    m_Lines.resize(count - 1);
    AddLine(last.first, m_Letters.size());
}

float TextLayout::Width() const
{
    float width = 0;
    for (const Line& line : m_Lines)
        width = std::max(width, line.width);
    return width;
}
}    // namespace engine
