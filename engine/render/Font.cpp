#include "engine/render/Font.h"

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/storage/Files.h"

#include <ft2build.h>
#include FT_FREETYPE_H

namespace engine
{
namespace
{
constexpr int SheetSize = 1024;

struct Letter
{
    glm::vec2 offset{0};    // of the lower left corner from the pen
    glm::vec2 size{0};
    Rect uv;
    float advance = 0;
};

// The characters of a UTF-8 text; broken bytes come out as question marks.
std::vector<uint32_t> Characters(std::string_view text)
{
    std::vector<uint32_t> characters;
    for (size_t i = 0; i < text.size();)
    {
        const auto byte = uint8_t(text[i++]);
        const int more = byte < 0x80 ? 0 : byte >= 0xF0 ? 3 : byte >= 0xE0 ? 2 : 1;
        uint32_t character = more ? byte & (0x3F >> more) : byte;
        for (int left = more; left > 0; --left)
        {
            if (i >= text.size() || (uint8_t(text[i]) & 0xC0) != 0x80)
            {
                character = '?';
                break;
            }
            character = character << 6 | (uint8_t(text[i++]) & 0x3F);
        }
        characters.push_back(character);
    }
    return characters;
}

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
}    // namespace

// The letters that were asked for so far lie side by side in one picture.
struct Font::Face
{
    std::string file;    // FreeType reads from it as long as the face lives
    FT_Face face = nullptr;
    std::map<std::pair<uint32_t, int>, Letter> letters;    // by character and size
    std::vector<uint8_t> pixels = std::vector<uint8_t>(size_t(SheetSize) * SheetSize * 4);
    std::shared_ptr<Texture> sheet = std::make_shared<Texture>(SheetSize, SheetSize, pixels);
    std::shared_ptr<engine::Material> material =
        std::make_shared<engine::Material>("Unlit/Transparent");
    int x = 1, y = 1, rowHeight = 0;
    bool isSheetOld = false;

    ~Face() { FT_Done_Face(face); }

    const Letter& Find(uint32_t character, int size)
    {
        const auto known = letters.find({character, size});
        return known != letters.end() ? known->second : Paint(character, size);
    }

    const Letter& Paint(uint32_t character, int size)
    {
        FT_Set_Pixel_Sizes(face, 0, FT_UInt(size));
        if (FT_Load_Char(face, character, FT_LOAD_RENDER) != 0)
            return letters[{character, size}];
        const FT_GlyphSlot glyph = face->glyph;
        const int width = int(glyph->bitmap.width);
        const int height = int(glyph->bitmap.rows);
        if (x + width + 1 > SheetSize)
        {
            x = 1;
            y += rowHeight + 1;
            rowHeight = 0;
        }
        if (y + height + 1 > SheetSize)    // full: the letters in use come back by themselves
        {
            letters.clear();
            std::ranges::fill(pixels, 0);
            x = y = 1;
            rowHeight = 0;
        }
        for (int row = 0; row < height; ++row)
            for (int column = 0; column < width; ++column)
            {
                const size_t to =
                    (size_t(y + height - 1 - row) * SheetSize + size_t(x + column)) * 4;
                pixels[to] = pixels[to + 1] = pixels[to + 2] = 255;
                pixels[to + 3] = glyph->bitmap.buffer[row * glyph->bitmap.pitch + column];
            }
        isSheetOld = true;

        Letter& letter = letters[{character, size}];
        letter.offset = {glyph->bitmap_left, glyph->bitmap_top - height};
        letter.size = {width, height};
        letter.uv = {float(x) / SheetSize, float(y) / SheetSize, float(width) / SheetSize,
                     float(height) / SheetSize};
        letter.advance = float(glyph->advance.x) / 64;
        x += width + 1;
        rowHeight = std::max(rowHeight, height);
        return letter;
    }

    float LineHeight(float size) const
    {
        return size * float(face->height) / float(std::max<int>(face->units_per_EM, 1));
    }
    float Ascent(float size) const
    {
        return size * float(face->ascender) / float(std::max<int>(face->units_per_EM, 1));
    }
};

Font::Font(std::unique_ptr<Face> face) : m_Face(std::move(face)) {}
Font::~Font() = default;

glm::vec2 Font::Measure(std::string_view text, float size) const
{
    glm::vec2 measured(0, m_Face->LineHeight(size));
    float width = 0;
    for (const uint32_t character : Characters(text))
    {
        if (character == '\n')
        {
            width = 0;
            measured.y += m_Face->LineHeight(size);
            continue;
        }
        width += m_Face->Find(character, int(size + 0.5f)).advance;
        measured.x = std::max(measured.x, width);
    }
    return measured;
}

void Font::Write(Batch& batch, std::string_view text, float size, const glm::vec3& position,
                 const Colour& colour, const glm::vec3& right, const glm::vec3& up) const
{
    glm::vec2 pen(0, -m_Face->Ascent(size));
    for (const uint32_t character : Characters(text))
    {
        if (character == '\n')
        {
            pen = {0, pen.y - m_Face->LineHeight(size)};
            continue;
        }
        const Letter letter = m_Face->Find(character, int(size + 0.5f));
        const glm::vec2 centre = glm::round(pen) + letter.offset + letter.size * 0.5f;
        if (letter.size.x > 0)
            batch.AddQuad(position + right * centre.x + up * centre.y, right * letter.size.x * 0.5f,
                          up * letter.size.y * 0.5f, colour, letter.uv);
        pen.x += letter.advance;
    }
    if (m_Face->isSheetOld)
        m_Face->sheet->SetPixels(m_Face->pixels);
    m_Face->isSheetOld = false;
}

const std::shared_ptr<engine::Material>& Font::Material() const
{
    return m_Face->material;
}

const AssetKind& Font::Kind()
{
    static const AssetKind kind{
        "font",
        {".ttf", ".otf"},
        [](const std::string& path) -> std::shared_ptr<Asset>
        {
            auto face = std::make_unique<Face>();
            face->file = ReadFile(path).value_or("");
            const auto* bytes = reinterpret_cast<const FT_Byte*>(face->file.data());
            if (FT_New_Memory_Face(Library(), bytes, FT_Long(face->file.size()), 0, &face->face))
            {
                Warn(path + ": the font can't be read");
                return nullptr;
            }
            face->sheet->SetRepeats(false);
            face->sheet->SetSmallerLevels(false);
            face->material->SetTexture("_MainTex", face->sheet);
            return std::shared_ptr<Font>(new Font(std::move(face)));
        }};
    return kind;
}

const Font* Font::Standard()
{
    static std::weak_ptr<Font> standard;
    std::shared_ptr<Font> font = standard.lock();
    if (!font)
        standard = font = Content::Load<Font>("fonts/NanumSquareRoundB");
    return font.get();
}

// --- text for those who work on the game ---

static std::vector<ScreenText::Entry> s_Entries;
static int s_Lines = 0;

void ScreenText::Show(const glm::vec2& position, std::string text, const Colour& colour, float size)
{
    s_Entries.push_back({position, std::move(text), colour, size});
}

void ScreenText::Line(std::string text, const Colour& colour)
{
    constexpr float Size = 16;
    Show({12, 10 + 20 * float(s_Lines++)}, std::move(text), colour, Size);
}

std::vector<ScreenText::Entry> ScreenText::Take()
{
    s_Lines = 0;
    return std::exchange(s_Entries, {});
}
}    // namespace engine
