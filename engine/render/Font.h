// A font with scalable glyphs. All measures are relative to the font size.
//
// Besides .ttf, .otf and .ttc files, there are .face files. They define a variant of another font,
// with extra weight or fewer characters:
//
//     { "of": "fonts/Plain", "thickening": 0.02, "without": "&@" }
#pragma once

#include "engine/render/Canvas.h"
#include "engine/render/GlyphAtlas.h"

namespace engine
{
class Font : public Asset
{
public:
    struct Glyph
    {
        uint32_t number = 0;    // 0 is the placeholder for characters that the font lacks
        float advance = 0;
    };

    const Glyph& Find(char32_t character) const;
    float Kerning(uint32_t before, uint32_t glyph) const;
    float Thickening() const { return m_Thickening; }
    // The glyph's image, rendered on first use.
    const GlyphImage& ImageOf(uint32_t glyph) const;

    // --- plain text in pixels, for developers; lines are separated by line feeds ---
    glm::vec2 Measure(std::string_view text, float size) const;
    void Write(Canvas& canvas, std::string_view text, float size, const glm::vec2& upperLeft,
               const Colour& colour) const;

    static const AssetKind& Kind();
    static constexpr const char* StandardName = "fonts/NanumSquareRoundB";
    static const Font* Standard();    // null if the font is missing, which is logged once

private:
    struct Face;
    static std::shared_ptr<Asset> ReadFace(const std::string& path);
    static std::shared_ptr<Asset> ReadVariant(const std::string& path);

    std::shared_ptr<Face> m_Face;
    float m_Thickening = 0;
    std::u32string m_ExcludedCharacters;
};

// Draws plain text on the screen for one frame, for developers.
class ScreenText
{
public:
    // The position is in pixels from the upper left corner.
    static void Show(const glm::vec2& position, std::string text, const Colour& colour = {},
                     float size = 16);
    // Adds a line to the list at the upper left of the screen.
    static void Line(std::string text, const Colour& colour = {});

    struct Entry
    {
        glm::vec2 position;
        std::string text;
        Colour colour;
        float size;
    };
    static std::vector<Entry> Take();    // removes and returns all texts of this frame
};
}    // namespace engine
