// Letters of a font file, drawn in any size. All measures are shares of that size.
//
// Beside .ttf, .otf and .ttc a font may be a .face file, which gives another one a second name,
// more weight or fewer characters: { "of": "fonts/Plain", "thickening": 0.02, "without": "&@" }.
#pragma once

#include "engine/render/Canvas.h"
#include "engine/render/LetterSheet.h"

namespace engine
{
class Font : public Asset
{
public:
    struct Glyph
    {
        uint32_t number = 0;    // 0: the font lacks the character, and shows its sign for that
        float advance = 0;
    };

    const Glyph& Find(char32_t character) const;
    float Kerning(uint32_t before, uint32_t glyph) const;
    float Thickening() const { return m_Thickening; }
    // Painted when first asked for.
    const LetterPicture& PictureOf(uint32_t glyph) const;

    // --- plain text in pixels, for ScreenText; lines are parted by line feeds ---
    glm::vec2 Measure(std::string_view text, float size) const;
    void Write(Canvas& canvas, std::string_view text, float size, const glm::vec2& upperLeft,
               const Colour& colour) const;

    static const AssetKind& Kind();
    static constexpr const char* StandardName = "fonts/NanumSquareRoundB";
    static const Font* Standard();    // none, told once, if it is missing

private:
    struct Face;
    static std::shared_ptr<Asset> ReadFace(const std::string& path);
    static std::shared_ptr<Asset> ReadVariant(const std::string& path);

    std::shared_ptr<Face> m_Face;
    float m_Thickening = 0;
    std::u32string m_LeftOut;
};

// Plain text on the picture until the next one, for those who work on the game.
class ScreenText
{
public:
    // In pixels from the upper left corner.
    static void Show(const glm::vec2& position, std::string text, const Colour& colour = {},
                     float size = 16);
    // One line below the others, at the upper left.
    static void Line(std::string text, const Colour& colour = {});

    struct Entry
    {
        glm::vec2 position;
        std::string text;
        Colour colour;
        float size;
    };
    static std::vector<Entry> Take();    // what was shown since the last picture
};
}    // namespace engine
