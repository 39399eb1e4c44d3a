// Reads the input as a font, and renders some of its glyphs.
#include "engine/render/Font.h"
#include "engine/render/GlyphAtlas.h"
#include "tests/fuzz/MountedFile.h"
#include "tests/fuzz/Reader.h"

READER(Fonts)
{
    const MountedFile file("Font.ttf", bytes);
    const std::shared_ptr<engine::Font> font = engine::Content::Load<engine::Font>("Font");
    uint32_t before = 0;
    for (const char32_t character : std::u32string_view(font ? U"AVÄ가" : U""))
    {
        const uint32_t glyph = font->Find(character).number;
        font->Kerning(before, glyph);
        font->ImageOf(glyph);
        before = glyph;
    }
}
