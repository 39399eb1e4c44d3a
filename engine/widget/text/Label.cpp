/*
 * Lays out a text and turns it into glyph quads. Refresh repeats the layout when it is stale or
 * when the size or the font's version has changed, and the methods that return sizes or places of
 * the printed text call it first. Fill and StartOfLine use the layout as it is, so Refresh has to
 * come before them. The layout's lengths are relative to the font size, and m_PrintedFontSize,
 * which may be smaller than m_FontSize, turns them into units.
 */
#include "engine/widget/text/Label.h"

namespace engine
{
DESCRIBE(TextEffects, m_Thickening, m_Outline, m_MinOutline, m_OutlineColour, m_Shadow,
         m_ShadowColour, m_HasGradient, m_GradientTop, m_GradientBottom)
DESCRIBE(Label, m_Text, m_Font, m_FontSize, m_LineSpacing, m_Fit, m_MostLines, m_Alignment,
         m_HasMarkup, m_Effects)

namespace
{
// The distance between lines and the space below the baseline, relative to the font size. They are
// the same for all fonts, so that lines don't move when the language changes.
constexpr float LineStep = 1.25f;
constexpr float SpaceBelowBaseline = 0.13f;

constexpr float MinFontSize = 8;
constexpr float Slack = 0.01f;    // how far text may exceed its box, in UI units
}    // namespace

// One drawing of the whole text: the shadow, the outline or the glyphs.
struct Label::Layer
{
    // Like the offset, relative to the font size.
    float outline = 0;
    glm::vec2 offset{0};
    std::optional<Colour> colour;    // null: the text's own
};

void Label::SetUntrustedText(const std::string& text)
{
    SetMarkup(false);
    SetText(text);
}

const std::shared_ptr<LabelFont>& Label::GetFont() const
{
    if (!m_Font)
        m_Font = LabelFont::Standard();
    return m_Font;
}

void Label::SetGradient(const Colour& top, const Colour& bottom)
{
    Change(m_Effects.m_HasGradient, true);
    Change(m_Effects.m_GradientTop, top);
    Change(m_Effects.m_GradientBottom, bottom);
}

// --- layout ---

void Label::Refresh()
{
    if (!m_IsLayoutStale && m_Size == m_LaidOutSize && m_FontVersion == GetFont()->Version())
        return;
    // Has to come before LayOut, which may set m_Size: the result would then look like a given
    // size.
    if (m_Fit == TextFit::Automatic)
        ChooseFit();
    LayOut();
    m_IsLayoutStale = false;
    // Read after LayOut, which may have changed m_Size. Otherwise the next refresh would repeat
    // the layout.
    m_LaidOutSize = m_Size;
    m_FontVersion = GetFont()->Version();
    MarkChanged();
}

void Label::ChooseFit()
{
    const Anchors& anchors = GetAnchors();
    const bool hasWidth = m_Size.x > 0 || (anchors.left.isSet && anchors.right.isSet);
    const bool hasHeight = m_Size.y > 0 || (anchors.bottom.isSet && anchors.top.isSet);
    m_Fit = !hasWidth ? TextFit::Natural : hasHeight ? TextFit::Shrink : TextFit::GrowHeight;
}

float Label::HeightOf(size_t lines, float fontSize) const
{
    // The first line adds no line step: without extra spacing, 3 lines at size 20 take 20 + 2 * 25
    // = 70. There must be at least one line, as 0 - 1 wraps around.
    return fontSize + float(lines - 1) * (LineStep * fontSize + m_LineSpacing);
}

void Label::LayOut()
{
    m_Layout.SetText(m_Text, *GetFont(), m_HasMarkup, m_Effects.m_Thickening);
    if (m_Layout.WasTooLong())
        WarnOnce(Object().Name() + ": the text is too long, only its start is shown");
    m_PrintedFontSize = float(std::max(m_FontSize, 1));
    if (m_Fit == TextFit::Shrink)
        ShrinkToFit();
    const float width =
        m_Fit == TextFit::Natural ? Infinity : (m_Size.x + Slack) / m_PrintedFontSize;
    m_Layout.Wrap(width);

    size_t lines = m_MostLines > 0 ? size_t(m_MostLines) : m_Layout.Lines().size();
    // Even the smallest font may not fit, so Shrink drops lines too. In a height of 60 at size 20,
    // 3 lines need 70 and 2 need 45, so 2 stay. The first line stays even if it is too high.
    if (m_Fit == TextFit::Shrink || m_Fit == TextFit::Cut)
        while (lines > 1 && HeightOf(lines, m_PrintedFontSize) > m_Size.y + Slack)
            --lines;
    m_Layout.TruncateToLines(lines, width, *GetFont());

    if (m_Fit == TextFit::Natural)
        m_Size.x = std::ceil(m_Layout.Width() * m_PrintedFontSize);
    if (m_Fit == TextFit::Natural || m_Fit == TextFit::GrowHeight)
        m_Size.y = std::ceil(HeightOf(m_Layout.Lines().size(), m_PrintedFontSize));
}

// Prefers a smaller size to breaking a word.
void Label::ShrinkToFit()
{
    const auto fits = [&](float size)
    {
        // Leaves the layout wrapped for the size tried last, so LayOut has to wrap it again for
        // the chosen one.
        const bool areWordsWhole = m_Layout.Wrap((m_Size.x + Slack) / size);
        const size_t lines = m_Layout.Lines().size();
        return areWordsWhole && (m_MostLines <= 0 || lines <= size_t(m_MostLines)) &&
               HeightOf(lines, size) <= m_Size.y + Slack;
    };
    if (m_PrintedFontSize <= MinFontSize || fits(m_PrintedFontSize))
        return;
    // Halves the range between the two sizes: from 40, it tries 24, then 32 or 16, until no more
    // than 0.25 is left. The minimum itself isn't tried, and is used even if the text doesn't fit.
    float tooLargeSize = std::exchange(m_PrintedFontSize, MinFontSize);
    while (tooLargeSize - m_PrintedFontSize > 0.25f)
    {
        const float size = (tooLargeSize + m_PrintedFontSize) / 2;
        (fits(size) ? m_PrintedFontSize : tooLargeSize) = size;
    }
}

const TextLayout& Label::Layout()
{
    Refresh();
    return m_Layout;
}

float Label::PrintedFontSize()
{
    Refresh();
    return m_PrintedFontSize;
}

glm::vec2 Label::PrintedSize()
{
    Refresh();
    return {m_Layout.Width() * m_PrintedFontSize,
            HeightOf(m_Layout.Lines().size(), m_PrintedFontSize)};
}

void Label::MakePixelPerfect()
{
    Widget::MakePixelPerfect();
    Refresh();
    // The refresh above has replaced Automatic, so a definite fit is restored below.
    const TextFit fit = m_Fit;
    if (fit != TextFit::GrowHeight)
        SetFit(TextFit::Natural);
    Refresh();
    SetFit(fit);
}

float Label::WidthOf(const std::string& text) const
{
    TextLayout layout;
    layout.SetText(text, *GetFont(), m_HasMarkup, m_Effects.m_Thickening);
    layout.Wrap(Infinity);
    if (layout.Letters().empty())
        return 0;
    // The last letter may be a blank, which Width() ignores.
    const TextLayout::Letter& last = layout.Letters().back();
    return std::max(layout.Width(), last.x + last.advance) * float(m_FontSize);
}

// --- places ---

// The start of the line's baseline.
glm::vec2 Label::StartOfLine(size_t line) const
{
    const glm::vec2 pivot = RelativePositionOf(GetPivot());
    const float alignment = m_Alignment == TextAlignment::ByPivot ? pivot.x
                            : m_Alignment == TextAlignment::Left  ? 0
                            : m_Alignment == TextAlignment::Right ? 1
                                                                  : 0.5f;
    const float size = m_PrintedFontSize;
    const float room = m_Size.x - m_Layout.Lines()[line].width * size;
    // The pivot places the block of lines, whatever the height of the box.
    const float top = (1 - pivot.y) * HeightOf(m_Layout.Lines().size(), size);
    return {room * alignment - pivot.x * m_Size.x,
            std::round(top - HeightOf(line + 1, size) + SpaceBelowBaseline * size)};
}

glm::vec2 Label::PositionOfCharacter(size_t index)
{
    const std::vector<TextLayout::Line>& lines = Layout().Lines();
    size_t line = 0;
    // An index at the end of a line counts as the start of the next one, except in the last line.
    while (line + 1 < lines.size() && index >= lines[line].end)
        ++line;
    index = std::min(index, lines[line].end);
    float x = 0;
    if (index > lines[line].first)
        x = m_Layout.Letters()[index - 1].x + m_Layout.Letters()[index - 1].advance;
    // The middle of the line's height, 0.37 font sizes above the baseline.
    return StartOfLine(line) + glm::vec2(x, 0.5f - SpaceBelowBaseline) * m_PrintedFontSize;
}

size_t Label::CharacterAt(const glm::vec2& point)
{
    size_t nearest = 0;
    std::pair minDistance(Infinity, Infinity);
    // Includes the index after the last letter, which is the place at the end of the text.
    for (size_t index = 0; index <= Layout().Letters().size(); ++index)
    {
        const glm::vec2 away = glm::abs(PositionOfCharacter(index) - point);
        if (std::pair(away.y, away.x) < minDistance)    // the nearest line has priority
        {
            minDistance = {away.y, away.x};
            nearest = index;
        }
    }
    return nearest;
}

// --- triangles ---

void Label::Fill(WidgetShape& shape)
{
    // One image per letter, even if it is empty, so that the indices match. All layers share them.
    std::vector<GlyphImage> images;
    images.reserve(m_Layout.Letters().size());
    for (const TextLayout::Letter& letter : m_Layout.Letters())
        images.push_back(letter.face ? letter.face->ImageOf(letter.glyph) : GlyphImage());

    const TextEffects& effects = m_Effects;
    const bool hasOutline = effects.m_Outline > 0;
    // The minimum is in units: 2 units at size 20 are 0.1, which replaces an outline of 0.05.
    const float outline =
        hasOutline ? std::max(effects.m_Outline, effects.m_MinOutline / m_PrintedFontSize) : 0;
    // From back to front. The shadow gets the outline's width too, so it matches the outlined
    // glyphs.
    if (effects.m_Shadow != glm::vec2(0))
        AddLayer(shape, {outline, effects.m_Shadow, effects.m_ShadowColour}, images);
    if (hasOutline)
        AddLayer(shape, {outline, {0, 0}, effects.m_OutlineColour}, images);
    AddLayer(shape, {}, images);
}

void Label::AddLayer(WidgetShape& shape, const Layer& layer,
                     std::span<const GlyphImage> images) const
{
    const float size = m_PrintedFontSize;
    const PackedColour layerColour = Pack(layer.colour.value_or(Colour()));
    for (size_t line = 0; line < m_Layout.Lines().size(); ++line)
    {
        const glm::vec2 start = StartOfLine(line) + layer.offset * size;
        for (size_t i = m_Layout.Lines()[line].first; i < m_Layout.Lines()[line].end; ++i)
        {
            const TextLayout::Letter& letter = m_Layout.Letters()[i];
            if (!images[i].atlas)
                continue;
            // The shadow, the outline and letters with their own colour are kept apart from those
            // in the label's colour.
            const bool takesColour = !layer.colour && !letter.colour;
            const float x = letter.x + TextLayout::RoomForThickening * letter.thickening / 2;
            auto quad = images[i].Quad(start + glm::vec2(x * size, 0), size,
                                       letter.thickening + layer.outline);
            for (Canvas::Vertex& vertex : quad)
            {
                vertex.colour = layer.colour ? layerColour : letter.colour.value_or(layerColour);
                // The blend runs from 0 at the bottom of each line to 1 at its top: at size 20,
                // 17.4 above the baseline gives 0.87 + 0.13.
                if (takesColour && m_Effects.m_HasGradient)
                    vertex.colour =
                        Pack(Lerp(m_Effects.m_GradientBottom, m_Effects.m_GradientTop,
                                  (vertex.position.y - start.y) / size + SpaceBelowBaseline));
            }
            auto& vertices = shape.PartFor({.glyphs = images[i].atlas}, takesColour).vertices;
            vertices.insert(vertices.end(), quad.begin(), quad.end());
        }
    }
}
}    // namespace engine
