// Shows text. The label's size is up to date as soon as its text is set.
#pragma once

#include "engine/widget/Widget.h"
#include "engine/widget/text/TextLayout.h"

namespace engine
{
// How text and widget are fitted to each other.
enum class TextFit
{
    // Natural if the template gives no width, GrowHeight if it gives no height, otherwise Shrink.
    Automatic,
    Shrink,        // wraps, then shrinks the text to fit; at the minimum size, truncates it
    Cut,           // wraps, then truncates with an ellipsis
    GrowHeight,    // wraps; the widget's height follows the text
    Natural        // the widget is as large as the text
};
DESCRIBE_ENUM(TextFit, Automatic, Shrink, Cut, GrowHeight, Natural)
DESCRIBED_ENUM(TextAlignment, ByPivot, Left, Centre, Right)

// Unless noted otherwise, sizes are relative to the font size, so that a style works for all sizes.
struct TextEffects
{
    GROUP(TextEffects)

public:
    float m_Thickening = 0;
    float m_Outline = 0;
    float m_MinOutline = 2;    // in UI units; ignored if m_Outline is 0
    Colour m_OutlineColour{0, 0, 0, 1};
    glm::vec2 m_Shadow{0};    // offset; y is up
    Colour m_ShadowColour{0, 0, 0, 1};
    bool m_HasGradient = false;    // multiplies the colour by a vertical gradient
    Colour m_GradientTop;
    Colour m_GradientBottom;

    bool operator==(const TextEffects&) const = default;
};

class Label : public Widget
{
    COMPONENT(Label, Widget)

public:
    const std::string& Text() const { return m_Text; }
    void SetText(const std::string& text) { ChangeText(m_Text, text); }
    // For text from players and servers: switches markup off.
    void SetUntrustedText(const std::string& text);
    bool HasMarkup() const { return m_HasMarkup; }    // see engine/base/Markup.h
    void SetMarkup(bool hasMarkup) { ChangeText(m_HasMarkup, hasMarkup); }

    const std::shared_ptr<LabelFont>& GetFont() const;    // the standard one by default
    void SetFont(const std::shared_ptr<LabelFont>& font) { ChangeText(m_Font, font); }
    int FontSize() const { return m_FontSize; }
    void SetFontSize(int size) { ChangeText(m_FontSize, size); }
    float LineSpacing() const { return m_LineSpacing; }    // units, added between lines
    void SetLineSpacing(float units) { ChangeText(m_LineSpacing, units); }
    void SetFit(TextFit fit) { ChangeText(m_Fit, fit); }
    void SetMaxLines(int count) { ChangeText(m_MostLines, count); }    // 0: any number
    void SetAlignment(TextAlignment alignment) { Change(m_Alignment, alignment); }
    const TextEffects& Effects() const { return m_Effects; }
    void SetEffects(const TextEffects& effects) { ChangeText(m_Effects, effects); }
    bool HasGradient() const { return m_Effects.m_HasGradient; }
    void SetGradient(const Colour& top, const Colour& bottom);

    glm::vec2 PrintedSize();
    float PrintedFontSize();    // after shrinking
    const TextLayout& Layout();
    void MakePixelPerfect() override;    // fits the label to its text

    // The position in front of a character, in widget space, at half the height of its line.
    // CharacterAt does the reverse.
    glm::vec2 PositionOfCharacter(size_t index);
    size_t CharacterAt(const glm::vec2& point);
    float WidthOf(const std::string& text) const;    // as a single line at full size

    bool IsText() const override { return true; }

protected:
    void Fill(WidgetShape& shape) override;
    void Refresh() override;

private:
    struct Layer;

    template <class T> void ChangeText(T& field, const T& value)
    {
        m_IsLayoutStale |= Change(field, value);
    }
    void ChooseFit();
    void LayOut();
    void ShrinkToFit();
    float HeightOf(size_t lines, float fontSize) const;
    glm::vec2 StartOfLine(size_t line) const;
    void AddLayer(WidgetShape& shape, const Layer& layer, std::span<const GlyphImage> images) const;

    std::string m_Text;
    mutable std::shared_ptr<LabelFont> m_Font;
    int m_FontSize = 22;
    float m_LineSpacing = 0;
    TextFit m_Fit = TextFit::Automatic;
    int m_MostLines = 0;
    TextAlignment m_Alignment = TextAlignment::ByPivot;
    bool m_HasMarkup = true;
    TextEffects m_Effects;

    TextLayout m_Layout;
    float m_PrintedFontSize = 0;
    bool m_IsLayoutStale = true;
    glm::vec2 m_LaidOutSize{0};
    uint32_t m_FontVersion = 0;
};
}    // namespace engine
