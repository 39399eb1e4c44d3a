/*
 * Reads fonts with FreeType and writes text as quads on a canvas. Kind sends .face files to
 * ReadVariant and other fonts to ReadFace. For each character, Write takes the font from FontWith,
 * the glyph number and advance from Find, and the picture from ImageOf, which paints the outline
 * into an atlas on first use. Advances and line heights are relative to the font size and are
 * multiplied by it at the end. Separately, ScreenText collects developer text until Take hands it
 * over.
 */
#include "engine/render/Font.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/content/Content.h"
#include "engine/content/ContentSource.h"
#include "engine/reflect/Json.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_OUTLINE_H

namespace engine
{
namespace
{
FT_Library Library()
{
    static const FT_Library library = []
    {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

GlyphOutline OutlineOf(FT_Outline& source, float scale)
{
    struct Pen
    {
        GlyphOutline outline;
        float scale;

        glm::vec2 At(const FT_Vector* point) const { return glm::vec2(point->x, point->y) * scale; }
    };
    using Point = const FT_Vector*;
    // FreeType takes plain function pointers, so the lambdas capture nothing and reach the pen
    // through `user`. Returning 0 continues the outline; any other value would stop it.
    FT_Outline_Funcs steps{};
    steps.move_to = [](Point to, void* user)
    {
        Pen& pen = *static_cast<Pen*>(user);
        pen.outline.MoveTo(pen.At(to));
        return 0;
    };
    steps.line_to = [](Point to, void* user)
    {
        Pen& pen = *static_cast<Pen*>(user);
        pen.outline.LineTo(pen.At(to));
        return 0;
    };
    steps.conic_to = [](Point by, Point to, void* user)
    {
        Pen& pen = *static_cast<Pen*>(user);
        pen.outline.CurveTo(pen.At(by), pen.At(to));
        return 0;
    };
    steps.cubic_to = [](Point first, Point second, Point to, void* user)
    {
        Pen& pen = *static_cast<Pen*>(user);
        pen.outline.CurveTo(pen.At(first), pen.At(second), pen.At(to));
        return 0;
    };
    Pen pen{{}, scale};
    FT_Outline_Decompose(&source, &steps, &pen);
    return std::move(pen.outline);
}
}    // namespace

struct Font::Face
{
    std::string file;    // must outlive the face, as FreeType reads from it
    FT_Face face = nullptr;
    float unit = 0;    // size of a font unit, relative to the font size
    std::unordered_map<char32_t, Glyph> glyphs;
    std::unordered_map<uint32_t, GlyphImage> images;
    std::weak_ptr<const GlyphAtlas> atlas;    // the atlas that contains `images`

    // Runs before the members are destroyed, so `file` still exists while FreeType closes the
    // face.
    ~Face() { FT_Done_Face(face); }

    float LineHeight() const { return float(face->height) * unit; }
};

const Font::Glyph& Font::Find(char32_t character) const
{
    // An excluded character counts as missing, so FontWith looks to the fallback font for it. The
    // swap comes before the cache lookup, which keeps the cached glyphs right for every variant
    // that shares the face.
    if (m_ExcludedCharacters.find(character) != m_ExcludedCharacters.npos)
        character = 0xFFFF;    // a character that no font has
    const auto [entry, isNew] = m_Face->glyphs.try_emplace(character);
    Glyph& glyph = entry->second;
    if (isNew)
    {
        glyph.number = FT_Get_Char_Index(m_Face->face, character);
        // The advance is in font units: 1024 at 2048 units per em becomes 0.5, which is 8 pixels
        // at size 16.
        FT_Fixed advance = 0;
        FT_Get_Advance(m_Face->face, glyph.number, FT_LOAD_NO_SCALE, &advance);
        glyph.advance = float(advance) * m_Face->unit;
    }
    return glyph;
}

float Font::Kerning(uint32_t before, uint32_t glyph) const
{
    // Both arguments are glyph numbers of this font, not characters. A font without kerning data
    // gives 0.
    FT_Vector kerning{0, 0};
    if (FT_HAS_KERNING(m_Face->face))
        FT_Get_Kerning(m_Face->face, before, glyph, FT_KERNING_UNSCALED, &kerning);
    return float(kerning.x) * m_Face->unit;
}

const GlyphImage& Font::ImageOf(uint32_t glyph) const
{
    Face& face = *m_Face;
    // The images belong to one atlas, so they are dropped when there is a newer one, and painted
    // again on demand. This also ends the references returned earlier, so use a result before the
    // next call.
    if (face.atlas.lock() != GlyphAtlas::Newest())
    {
        face.images.clear();
        face.atlas = GlyphAtlas::Newest();
    }
    // A glyph that can't be loaded keeps its empty image, so it isn't tried again for this atlas.
    const auto [entry, isNew] = face.images.try_emplace(glyph);
    if (isNew && FT_Load_Glyph(face.face, glyph, FT_LOAD_NO_SCALE) == 0)
        entry->second = GlyphAtlas::Paint(
            OutlineOf(face.face->glyph->outline, face.unit * GlyphAtlas::PixelsPerEm));
    return entry->second;
}

// --- plain text ---

// Falls back to the Chinese font for characters missing from `font`.
static const Font& FontWith(char32_t character, const Font& font)
{
    // FreeType uses glyph number 0 for characters that a font lacks.
    if (font.Find(character).number != 0)
        return font;
    const std::shared_ptr<Font> other = Content::Find<Font>("fonts/DroidSansFallbackFull");
    return other ? *other : font;
}

glm::vec2 Font::Measure(std::string_view text, float size) const
{
    glm::vec2 measured(0);
    for (const std::string_view line : Split(text, '\n'))
    {
        float width = 0;
        for (const char32_t character : ToCharacters(line))
            width += FontWith(character, *this).Find(character).advance;
        // Two lines with advances of 3 and 5 and a line height of 1.2 measure (5, 2.4), which is
        // (50, 24) at size 10.
        measured = {std::max(measured.x, width), measured.y + m_Face->LineHeight()};
    }
    return measured * size;
}

void Font::Write(Canvas& canvas, std::string_view text, float size, const glm::vec2& upperLeft,
                 const Colour& colour) const
{
    float baseline = upperLeft.y - float(m_Face->face->ascender) * m_Face->unit * size;
    for (const std::string_view line : Split(text, '\n'))
    {
        // Only the drawn position is rounded, so the error doesn't add up: with a line height of
        // 18.4, baselines of 82, 63.6 and 45.2 are drawn at 82, 64 and 45.
        glm::vec2 pen(upperLeft.x, std::round(baseline));
        for (const char32_t character : ToCharacters(line))
        {
            // Glyph numbers differ between fonts, so the number and the image must come from the
            // same one. A glyph without an image draws nothing but still moves the pen.
            const Font& font = FontWith(character, *this);
            const Glyph& glyph = font.Find(character);
            if (const GlyphImage& letter = font.ImageOf(glyph.number); letter.atlas)
                canvas.AddQuads({.glyphs = letter.atlas}, letter.Quad(pen, size, m_Thickening), {},
                                colour);
            pen.x += glyph.advance * size;
        }
        baseline -= m_Face->LineHeight() * size;
    }
}

// --- files ---

std::shared_ptr<Asset> Font::ReadFace(const std::string& path)
{
    const auto face = std::make_shared<Face>();
    // A file that can't be read becomes empty data, which FreeType rejects, so it ends in the same
    // warning as a broken font.
    face->file = ReadContentFile(path).value_or("");
    const auto* bytes = reinterpret_cast<const FT_Byte*>(face->file.data());
    if (FT_New_Memory_Face(Library(), bytes, FT_Long(face->file.size()), 0, &face->face) ||
        !FT_IS_SCALABLE(face->face))
    {
        Warn(path + ": the font can't be read, it isn't loaded");
        return nullptr;
    }
    face->unit = 1.0f / float(std::max<int>(face->face->units_per_EM, 1));
    const auto font = std::make_shared<Font>();
    font->m_Face = face;
    return font;
}

std::shared_ptr<Asset> Font::ReadVariant(const std::string& path)
{
    const std::optional<Json> json = Json::Parse(ReadContentFile(path).value_or(""), path);
    if (!json)
        return nullptr;
    const std::string name = (*json)["of"].Text();
    const auto file = Content::FindFile(Kind(), name);
    // A variant must be based on a font file and not on another variant, so .face files can't load
    // each other in a circle.
    if (!file || file->extension() == ".face")
    {
        Warn(path + ": there is no font file " + name + ", this font isn't loaded");
        return nullptr;
    }
    const std::shared_ptr<Font> original = Content::Load<Font>(name);
    if (!original)
        return nullptr;
    // The copy shares the face and its caches with the original. This works because the thickening
    // is applied when Write builds a quad, not in the cached images.
    const auto font = std::make_shared<Font>(*original);
    font->m_Thickening = float((*json)["thickening"].Number());
    font->m_ExcludedCharacters = ToCharacters((*json)["without"].Text());
    return font;
}

const AssetKind& Font::Kind()
{
    static const AssetKind kind{
        "font", {".ttf", ".otf", ".ttc", ".face"}, [](const std::string& path) {
            return path.ends_with(".face") ? ReadVariant(path) : ReadFace(path);
        }};
    return kind;
}

const Font* Font::Standard()
{
    // A weak pointer, so this doesn't keep the font alive. Once the font was freed, the next call
    // loads it again.
    static std::weak_ptr<Font> standard;
    std::shared_ptr<Font> font = standard.lock();
    if (!font)
        standard = font = Content::Load<Font>(StandardName);
    return font.get();
}

// --- text for developers ---

static std::vector<ScreenText::Entry> s_Entries;
static int s_LineCount = 0;

void ScreenText::Show(const glm::vec2& position, std::string text, const Colour& colour, float size)
{
    s_Entries.push_back({position, std::move(text), colour, size});
}

void ScreenText::Line(std::string text, const Colour& colour)
{
    constexpr float Size = 16;
    // Lines are 20 apart: the third one since the last Take is at (12, 50).
    Show({12, 10 + 20 * float(s_LineCount++)}, std::move(text), colour, Size);
}

std::vector<ScreenText::Entry> ScreenText::Take()
{
    // The lines leave together with the entries, so the next one starts at the first position
    // again.
    s_LineCount = 0;
    return std::exchange(s_Entries, {});
}
}    // namespace engine
