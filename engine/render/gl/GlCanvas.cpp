/*
 * Turns the runs of a canvas into indexed draw calls, each with a shader variant that is linked
 * when its features first occur together. Draw selects the runs of one gap and lets Upload send
 * the vertices and indices of the whole canvas; then it sets program, texture, blending and
 * scissor for each run. On a software device, mipmapped pictures are drawn from an atlas that
 * holds their sizes side by side, so Upload also moves texture coordinates into that atlas. It has
 * to come before BlendingOf, which reads the vertices and atlas entries that it leaves behind.
 */
#include "engine/render/gl/GlCanvas.h"

#include "engine/render/GlyphAtlas.h"
#include "engine/render/Screen.h"
#include "engine/render/files/CompressedTexture.h"
#include "engine/render/gl/GlPrograms.h"

namespace engine
{
namespace
{
// Positions are in pixels, and toClip is 2 / screen size: on a screen 1280 wide, x = 640 becomes
// 640 * 2 / 1280 - 1 = 0, the middle.
const char* const VertexShader = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 vertexShading;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 vertexColour;
uniform vec2 toClip;
out vec2 textureCoordinate;
out vec4 tint;
#if defined(LETTERS) || defined(GREY)
flat out vec2 shading;
#endif

void main()
{
    gl_Position = vec4(position * toClip - 1.0, 0.0, 1.0);
    textureCoordinate = uv;
    tint = vertexColour;
#if defined(LETTERS) || defined(GREY)
    shading = vertexShading;
#endif
}
)";

// The meaning of `shading` depends on the variant. For LETTERS, x is the atlas value at the
// glyph's edge and y the steepness of the edge, so a texel equal to x gets half the alpha. For
// GREY, x is the share of grey. PREMULTIPLIED has to fade the colour along with the alpha, or
// faded edges would glow. MULTIPLY mixes towards white, since white leaves the background as it
// is.
const char* const FragmentShader = R"(
uniform mediump sampler2D picture;
uniform vec4 fading;       // soft-edged clip rectangle: centre and half size, in pixels
uniform vec2 steepness;    // change of alpha per pixel
in vec2 textureCoordinate;
in vec4 tint;
#if defined(LETTERS) || defined(GREY)
flat in vec2 shading;
#endif
out vec4 result;

void main()
{
#ifdef LETTERS
    float inside = (texture(picture, textureCoordinate).r - shading.x) * shading.y;
    result = vec4(tint.rgb, tint.a * clamp(inside + 0.5, 0.0, 1.0));
#elif defined(PLAIN)
    result = tint;
#else
    result = texture(picture, textureCoordinate, -0.3) * tint;    // prefers the sharper mipmap
#endif
#ifdef GREY
    result.rgb = mix(result.rgb, vec3(dot(result.rgb, vec3(0.3, 0.59, 0.11))), shading.x);
#endif
#ifdef SOFT
    vec2 room = (fading.zw - abs(gl_FragCoord.xy - fading.xy)) * steepness;
    float kept = clamp(min(room.x, room.y), 0.0, 1.0);
    result.a *= kept;
#ifdef PREMULTIPLIED
    result.rgb *= kept;
#endif
#endif
#ifdef MULTIPLY
    result = vec4(mix(vec3(1.0), result.rgb, result.a), 1.0);
#endif
}
)";

// The glyph atlas, with one byte per pixel. Only new glyphs are uploaded.
class GlGlyphAtlas : public GlTexture
{
public:
    using GlTexture::GlTexture;

    // Hides GlTexture::Fill, so CopyOf calls this one for glyphs. It relies on the atlas appending
    // cells: one that changed or vanished after its upload would go unnoticed here.
    void Fill(const GlyphAtlas& atlas)
    {
        const bool isNew = !texture;
        if (isNew)
            glGenTextures(1, &texture);
        glBindTexture(GL_TEXTURE_2D, texture);
        if (isNew)
            AllocateEmptyAtlas();
        for (const GlyphAtlas::Cell& cell : std::span(atlas.Cells()).subspan(m_UploadedCellCount))
            glTexSubImage2D(GL_TEXTURE_2D, 0, cell.corner.x, cell.corner.y, cell.size.x,
                            cell.size.y, GL_RED, GL_UNSIGNED_BYTE, cell.values.data());
        m_UploadedCellCount = atlas.Cells().size();
        version = atlas.Version();
    }

private:
    // Clears the atlas, because multisampling reads slightly beyond a glyph's cell.
    static void AllocateEmptyAtlas()
    {
        constexpr int Side = GlyphAtlas::Side;
        const std::vector<uint8_t> nothing(size_t(Side) * Side);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_R8, Side, Side);
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, Side, Side, GL_RED, GL_UNSIGNED_BYTE,
                        nothing.data());
    }

    size_t m_UploadedCellCount = 0;
};

// Alpha is the fourth byte of each pixel, hence the start at 3. No pixels at all count as opaque.
bool IsOpaque(std::span<const uint8_t> bytes)
{
    for (size_t alpha = 3; alpha < bytes.size(); alpha += 4)
        if (bytes[alpha] != 255)
            return false;
    return true;
}

// The row length lets a piece be cut out of a wider image without copying it. It stays set
// afterwards, so MipmappedCopyOf puts it back to 0 for later uploads, whose rows are tightly
// packed.
void UploadPiece(const MipmapAtlas::Piece& piece)
{
    glPixelStorei(GL_UNPACK_ROW_LENGTH, piece.rowLength);
    glTexSubImage2D(GL_TEXTURE_2D, 0, piece.corner.x, piece.corner.y, piece.size.x, piece.size.y,
                    GL_RGBA, GL_UNSIGNED_BYTE, piece.pixels);
}

bool HasSoftClip(const Canvas::Run& run)
{
    return run.clip && run.clip->softness != glm::vec2(0);
}

void SetScissor(const std::optional<Canvas::Clip>& clip)
{
    clip ? glEnable(GL_SCISSOR_TEST) : glDisable(GL_SCISSOR_TEST);
    if (!clip)
        return;
    // Rounds both corners instead of corner and size, so that clips that touch still share an
    // edge. A box from 10.4 to 20.6 covers 10 to 21, thus 11 pixels, while its rounded width would
    // be 10.
    const glm::ivec2 low = glm::round(PointOf(clip->box, {0, 0}));
    const glm::ivec2 size = glm::ivec2(glm::round(PointOf(clip->box, {1, 1}))) - low;
    glScissor(low.x, low.y, size.x, size.y);
}
}    // namespace

GlCanvas::GlCanvas(bool isSoftware) : m_IsSoftware(isSoftware)
{
    glGenVertexArrays(1, &m_VertexArray);
    glGenBuffers(2, m_Buffers);
    glBindVertexArray(m_VertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, m_Buffers[0]);
    // The vertex array remembers this binding, so Upload can fill the index buffer with just the
    // array bound. GL_ARRAY_BUFFER isn't part of that state and has to be bound again there.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_Buffers[1]);
    using Vertex = Canvas::Vertex;
    // The locations have to match the layout in VertexShader. The colour's bytes are normalised,
    // so 255 arrives as 1.0.
    GlMesh::Attribute(0, 2, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, position));
    GlMesh::Attribute(1, 2, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, shading));
    GlMesh::Attribute(2, 2, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, uv));
    GlMesh::Attribute(3, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), offsetof(Vertex, colour));

    // Samplers override the filter and wrapping stored in a texture, so the same texture can
    // repeat in one run and be clamped in the next.
    for (const bool hasMipmaps : {false, true})
        for (const bool repeats : {false, true})
        {
            GLuint& sampler = m_Samplers[hasMipmaps][repeats];
            glGenSamplers(1, &sampler);
            glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER,
                                hasMipmaps ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
            for (const GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
                glSamplerParameteri(sampler, axis, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
        }
}

// Makes GL calls without asking whether the device is alive, so the context has to exist still.
GlCanvas::~GlCanvas()
{
    glDeleteVertexArrays(1, &m_VertexArray);
    glDeleteBuffers(2, m_Buffers);
    for (const auto& samplers : m_Samplers)
        glDeleteSamplers(2, samplers);
    for (const auto& [key, program] : m_Programs)
        glDeleteProgram(program.name);
}

// Each feature is one bit of the key, the first being the highest: LETTERS with SOFT gives 100100
// in binary, which is 36. The same names become the #defines of the shader, so a new feature needs
// just a line here and its #ifdef.
const GlCanvas::Program& GlCanvas::ProgramFor(const Canvas::Run& run)
{
    const std::pair<const char*, bool> features[] = {
        {"LETTERS", run.look.glyphs != nullptr},
        // Plain colours need no texture lookup. This matters for overlays and fades, which fill the
        // screen.
        {"PLAIN", run.look.texture == Texture::White()},
        {"GREY", run.hasGrey},
        {"SOFT", HasSoftClip(run)},
        {"MULTIPLY", run.look.blending == Blending::Multiply},
        {"PREMULTIPLIED", run.look.blending == Blending::Premultiplied}};
    int key = 0;
    for (const auto& [name, isOn] : features)
        key = key * 2 + isOn;
    // Creates an entry with the name 0 if there is none, which means that it isn't linked yet.
    // References into a std::map stay valid when others are added.
    Program& program = m_Programs[key];
    if (program.name)
        return program;

    std::string head;
    for (const auto& [name, isOn] : features)
        if (isOn)
            head += std::string("#define ") + name + "\n";
    program.name = LinkProgram(head, VertexShader, FragmentShader);
    // A uniform that this variant doesn't use gets the location -1, which glUniform ignores.
    program.toClip = glGetUniformLocation(program.name, "toClip");
    program.fading = glGetUniformLocation(program.name, "fading");
    program.steepness = glGetUniformLocation(program.name, "steepness");
    return program;
}

// The texture's mipmap atlas and its GPU copy. Null for glyphs, for textures that repeat or have no
// mipmaps, and on graphics cards, which select mipmaps themselves.
const GlCanvas::MipmappedCopy* GlCanvas::MipmappedCopyOf(const Canvas::Look& look,
                                                         const std::shared_ptr<bool>& device)
{
    const Texture* const texture = look.texture.get();
    if (!m_IsSoftware || !texture || !texture->HasMipmaps() || look.repeats)
        return nullptr;
    const CompressedTexture* const compressed = CompressedTexture::Of(*texture);
    // Without pixels there is nothing to build an atlas from; UseTexture then takes the ordinary
    // copy.
    if (!compressed && texture->Pixels().empty())
        return nullptr;
    // The key is a bare address, which a later texture may get again. The weak pointer beside it
    // lets Upload drop the entry once its texture is gone, before the address can be mistaken.
    MipmappedCopy& mipmapped = m_MipmappedCopies[texture];
    mipmapped.texture = look.texture;
    const int firstLevel =
        compressed ? MipmapAtlas::FirstLevelFor(compressed->ScreenHeight(), Screen::Height()) : 0;
    // A new entry has version 0 and no atlas. Its version has to differ from the texture's, so
    // that the right side, which dereferences the atlas, isn't evaluated. Hence no texture may
    // have version 0 here. A change of screen height can also alter the first level and so rebuild
    // the atlas.
    if (std::exchange(mipmapped.version, texture->Version()) != texture->Version() ||
        mipmapped.atlas->FirstLevel() != firstLevel)
    {
        const std::span<const uint8_t> plain = texture->Pixels();
        std::vector<uint8_t> pixels = compressed ? compressed->Unpack().TakePixels()
                                                 : std::vector<uint8_t>(plain.begin(), plain.end());
        mipmapped.isOpaque = IsOpaque(pixels);
        const glm::ivec2 size(texture->Width(), texture->Height());
        const MipmapAtlas& atlas = mipmapped.atlas.emplace(size, firstLevel);
        // Allocates the atlas. Software renderers clear new textures, so its gaps are transparent.
        mipmapped.copy.emplace(device).Fill(RenderTexture(atlas.Size().x, atlas.Size().y));
        // UploadPiece writes into whichever texture is bound, which is the one that Fill has just
        // bound. Don't bind another in between.
        atlas.Paint({reinterpret_cast<uint32_t*>(pixels.data()), pixels.size() / 4}, UploadPiece);
        glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    }
    return &mipmapped;
}

// On the software device, turns off blending for opaque images, as it is expensive there.
Blending GlCanvas::BlendingOf(const Canvas& canvas, const Canvas::Run& run) const
{
    // On a graphics card the map stays empty, so the run keeps its blending. Otherwise picture and
    // vertices both have to be opaque: a single corner with alpha 254 is enough to need blending,
    // and so is a soft clip, which lowers alpha in the shader.
    const auto mipmapped = m_MipmappedCopies.find(run.look.texture.get());
    const bool covers =
        run.look.blending == Blending::Alpha && !HasSoftClip(run) &&
        mipmapped != m_MipmappedCopies.end() && mipmapped->second.isOpaque &&
        std::ranges::all_of(std::span(canvas.Indices()).subspan(run.firstIndex, run.indexCount),
                            [&](uint32_t vertex) { return m_Vertices[vertex].colour.w == 255; });
    return covers ? Blending::Opaque : run.look.blending;
}

// Sends the whole canvas even if few runs are drawn, because firstIndex counts from the start of
// all indices.
void GlCanvas::Upload(const Canvas& canvas, const std::shared_ptr<bool>& device)
{
    std::erase_if(m_MipmappedCopies,
                  [](const auto& entry) { return entry.second.texture.expired(); });
    const std::span indices(canvas.Indices());
    // A copy, since the coordinates are rewritten for the atlas while the canvas keeps its own.
    // Mapping those of the canvas itself would shift them again at the next Draw.
    m_Vertices = canvas.Vertices();
    for (const Canvas::Run& run : canvas.Runs())
        if (const MipmappedCopy* mipmapped = MipmappedCopyOf(run.look, device))
            mipmapped->atlas->MapTextureCoordinates(
                canvas.Vertices(), indices.subspan(run.firstIndex, run.indexCount), m_Vertices);
    glBindVertexArray(m_VertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, m_Buffers[0]);
    // New storage each time, so the driver needn't wait for draw calls that still read the old
    // data.
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(std::span(m_Vertices).size_bytes()), m_Vertices.data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size_bytes()), indices.data(),
                 GL_STREAM_DRAW);
}

void GlCanvas::UseTexture(const Canvas::Look& look, const std::shared_ptr<bool>& device)
{
    const MipmappedCopy* const mipmapped = MipmappedCopyOf(look, device);
    const GlTexture& copy = mipmapped     ? *mipmapped->copy
                            : look.glyphs ? CopyOf<GlGlyphAtlas>(*look.glyphs, device)
                                          : CopyOf<GlTexture>(*look.texture, device);
    // Comes after the lookups above, as filling a copy binds that copy's texture.
    glBindTexture(GL_TEXTURE_2D, copy.texture);
    // The atlas has its smaller sizes within level 0, so it needs the sampler without mipmaps.
    const bool hasMipmaps = !mipmapped && look.texture && look.texture->HasMipmaps();
    glBindSampler(0, m_Samplers[hasMipmaps][look.repeats]);
}

void GlCanvas::Draw(const Canvas& canvas, size_t gaps, const std::shared_ptr<bool>& device)
{
    // A binary search, so the runs have to be sorted by gapCountBefore. With counts of 0, 0, 1 and
    // 2, a `gaps` of 1 selects the third run.
    const auto runs =
        std::ranges::equal_range(canvas.Runs(), gaps, {}, &Canvas::Run::gapCountBefore);
    if (runs.empty())
        return;
    glViewport(0, 0, Screen::Width(), Screen::Height());
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    Upload(canvas, device);
    for (const Canvas::Run& run : runs)
    {
        const Program& program = ProgramFor(run);
        glUseProgram(program.name);
        glUniform2f(program.toClip, 2.0f / float(Screen::Width()), 2.0f / float(Screen::Height()));
        if (HasSoftClip(run))
        {
            const Rect& window = run.clip->fading;
            const glm::vec2 middle = CentreOf(window);
            // With a softness of 8 pixels, alpha rises by 1/8 per pixel, so it is 0.25 at 2 pixels
            // from the edge. The minimum avoids a division by zero if just one axis is soft; the
            // other then gets a practically hard edge.
            const glm::vec2 steepness = 1.0f / glm::max(run.clip->softness, 0.001f);
            glUniform4f(program.fading, middle.x, middle.y, window.width / 2, window.height / 2);
            glUniform2f(program.steepness, steepness.x, steepness.y);
        }
        UseTexture(run.look, device);
        UseBlending(BlendingOf(canvas, run));
        SetScissor(run.clip);
        // The last argument is an offset in bytes into the bound index buffer: index 6 starts at
        // byte 24.
        glDrawElements(GL_TRIANGLES, GLsizei(run.indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(run.firstIndex * sizeof(uint32_t)));
    }
    // A scissor left on would also cut off later clears, and a sampler left bound would override
    // the parameters that GlTexture::Fill sets.
    SetScissor(std::nullopt);
    glBindSampler(0, 0);
}
}    // namespace engine
