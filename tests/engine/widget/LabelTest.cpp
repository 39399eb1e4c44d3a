/*
 * Checks how a label breaks, fits, colours and paints its text. Most tests set a size or fit on
 * one shared label, set its text and compare the laid-out letters, which Lines() turns back into a
 * string. The last tests go on to the painted canvas, where they look at the runs and the glyph
 * atlas behind them. Layout results are read straight after a setter, without running a frame.
 */
#include "engine/widget/text/Label.h"

#include "engine/base/Text.h"
#include "tests/engine/widget/InterfaceTest.h"

using namespace engine;

class LabelTest : public InterfaceTest
{
protected:
    LabelTest() { m_Label.SetFontSize(20); }

    // The label's lines, separated by "|".
    std::string Lines()
    {
        // Each line is a range of letters, `first` to just before `end`, and keeps the space or
        // newline that ends it. "a\n\nb" has lines starting at 0, 2 and 3, which gives "a\n|\n|b".
        std::u32string text;
        for (const TextLayout::Line& line : m_Label.Layout().Lines())
        {
            text += line.first ? U"|" : U"";
            for (size_t i = line.first; i < line.end; ++i)
                text += m_Label.Layout().Letters()[i].character;
        }
        return FromCharacters(text);
    }

    Label& m_Label = SceneObject::Create("Text", &m_Root).Add<Label>();
};

TEST_F(LabelTest, WrapsBetweenWords_AndBetweenChineseCharacters)
{
    // The height of 0 is no limit here: the label still ends up two lines high.
    m_Label.SetSize({90, 0});
    const std::pair<const char*, const char*> cases[] = {
        {"win the big race", "win the |big race"},
        {"a\n\nb", "a\n|\n|b"},
        {"赢得这场比赛吧", "赢得这场|比赛吧"},
        {"赢得比赛。好", "赢得比|赛。好"},    // no line starts with a full stop
        {"경주 우승하기", "경주 |우승하기"},
        {"0000000000", "0000000|000"}};
    for (const auto& [text, lines] : cases)
    {
        m_Label.SetText(text);
        EXPECT_EQ(Lines(), lines);
    }
    // The last case has two lines. The first is 20 high, like the font, and the second adds 25.
    EXPECT_EQ(m_Label.Size(), glm::vec2(90, 45));
}

TEST_F(LabelTest, GrowsWithItsText_OrShrinks_OrEndsInDots)
{
    m_Label.SetText("Championship");
    const int width = m_Label.Width();
    EXPECT_GT(width, 100);
    EXPECT_EQ(m_Label.Height(), 20);

    m_Label.SetFit(TextFit::Shrink);
    // Half the natural width needs about half the font size, 20 / 2 = 10, to keep the word on one
    // line.
    m_Label.SetSize({width / 2, 100});
    EXPECT_EQ(Lines(), "Championship");
    EXPECT_NEAR(m_Label.PrintedFontSize(), 10, 0.5f);

    m_Label.SetFit(TextFit::Cut);
    // Two lines would need 45, so a height of 30 leaves room for one, which has to end in dots.
    m_Label.SetHeight(30);
    EXPECT_TRUE(Lines().ends_with("…")) << Lines();
    EXPECT_LE(m_Label.PrintedSize().x, width / 2);

    // Truncated text fills the line, even if that splits a word.
    m_Label.SetText("Sir Championship");
    EXPECT_TRUE(Lines().starts_with("Sir C")) << Lines();
}

TEST_F(LabelTest, ColourTagsNest_AndOtherBracketsAreText)
{
    // Colours form a stack: b is green, the first [-] returns to red for c, and the second leaves
    // d without a colour. The third finds nothing to end but is still swallowed. Tags don't count
    // as letters, so b, c and d have the indices 1, 2 and 3.
    m_Label.SetText("[FF0000]a[00ff0080]b[-]c[-]d[-][x][12345G][FF00");
    EXPECT_EQ(Lines(), "abcd[x][12345G][FF00");
    const auto& letters = m_Label.Layout().Letters();
    EXPECT_EQ(letters[1].colour, PackedColour(0, 255, 0, 128));
    EXPECT_EQ(letters[2].colour, PackedColour(255, 0, 0, 255));
    EXPECT_FALSE(letters[3].colour);
    m_Label.SetUntrustedText("[FF0000]a");
    EXPECT_EQ(Lines(), "[FF0000]a");
}

TEST_F(LabelTest, NewFontFaceUpdatesLabelsAndMissingGlyphsUseAFallback)
{
    const std::shared_ptr<LabelFont> font = LabelFont::Standard();
    const std::shared_ptr<Font> usual = font->Face();
    m_Label.SetText("Maple赛");
    const int width = m_Label.Width();
    const auto& letters = m_Label.Layout().Letters();
    // Letter 5 is the Chinese one, after the five of "Maple". Glyph 0 is a font's sign for a
    // missing character.
    EXPECT_NE(letters[5].face, letters[0].face);
    EXPECT_NE(letters[5].glyph, 0u);
    font->SetFace(Content::Load<Font>("fonts/NanumSquareRoundB"));
    EXPECT_NE(m_Label.Width(), width);
    // The label shares this font object, so the usual face is put back for whatever uses the font
    // next. EXPECT failures don't leave the test early, so this line still runs.
    font->SetFace(usual);
}

TEST_F(LabelTest, InvalidTextIsLoggedAtMostOnce)
{
    // The first text has a byte that is never valid in UTF-8, a lead byte without its continuation
    // and a sequence cut off by the end. All 24 combinations together may log one line.
    for (const TextFit fit : {TextFit::Natural, TextFit::Shrink, TextFit::Cut, TextFit::GrowHeight})
        for (const std::string& text :
             {std::string("a\xFF\xC3(\xE2\x82"), std::string(100000, 'x'), std::string()})
            for (const float side : {0.0f, 100.0f})
            {
                m_Label.SetFit(fit);
                m_Label.SetSize({side, side});
                m_Label.SetText(text);
                PaintedCanvas();
            }
    EXPECT_LE(m_Log.Lines(), 1);

    m_Label.SetText("no face");
    m_Label.SetFont(std::make_shared<LabelFont>());
    EXPECT_TRUE(PaintedCanvas().Runs().empty());
}

TEST_F(LabelTest, FullGlyphAtlasIsKeptWhileALabelUsesIt)
{
    m_Label.SetText("first");
    // A weak pointer, so that the test itself doesn't keep the atlas alive and line up a false
    // success.
    const std::weak_ptr<const GlyphAtlas> atlas = m_Label.Shape().parts.at(0).look.glyphs;
    const Font& face = *m_Label.GetFont()->Face();
    // Draws one new syllable after another until the atlas is full and a newer one takes its
    // place.
    for (char32_t syllable = U'가'; GlyphAtlas::Newest() == atlas.lock(); ++syllable)
        face.ImageOf(face.Find(syllable).number);
    EXPECT_EQ(PaintedCanvas().Runs().at(0).look.glyphs, atlas.lock());
    // New text is shaped again and so moves to the newest atlas.
    m_Label.SetText("first again");
    EXPECT_EQ(PaintedCanvas().Runs().at(0).look.glyphs, GlyphAtlas::Newest());
}
