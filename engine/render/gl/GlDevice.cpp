#include "engine/render/gl/GlDevice.h"

#include "engine/base/Switch.h"
#include "engine/render/Quality.h"
#include "engine/render/Screen.h"
#include "engine/render/gl/GlCanvas.h"
#include "engine/render/gl/GlCopies.h"
#include "engine/render/gl/GlImages.h"
#include "engine/render/gl/GlOffscreenImage.h"
#include "engine/render/gl/GlPrograms.h"
#include "engine/render/gl/GlReport.h"

#include <set>

namespace engine
{
namespace
{
Switch s_LowResolution("inner-picture",
                       "the lower resolution of low qualities, even without a graphics card",
                       Switch::Other);

glm::vec3 RgbOf(const Colour& colour)
{
    return {colour.r, colour.g, colour.b};
}

// The upper three rows of each matrix, which is all that shaders need.
std::vector<glm::vec4> Rows(std::span<const glm::mat4> bones)
{
    std::vector<glm::vec4> rows;
    for (const glm::mat4& bone : bones.first(std::min<size_t>(bones.size(), GlPrograms::MaxBones)))
    {
        const glm::mat4 turned = glm::transpose(bone);
        rows.insert(rows.end(), {turned[0], turned[1], turned[2]});
    }
    return rows;
}

// Groups items that use the same shader and texture, as switching these costs more than drawing a
// small mesh. The group with the nearest item comes first, and each group stays sorted front to
// back.
std::vector<const DrawList::Item*> GroupByState(const std::vector<DrawList::Item>& items)
{
    const auto drawStateOf = [](const DrawList::Item* item)
    {
        const MaterialAppearance& appearance = item->material->Appearance();
        return std::tuple(item->queue, appearance.shader, item->boneCount > 0, appearance.texture,
                          appearance.isTwoSided);
    };
    std::vector<const DrawList::Item*> ordered;
    ordered.reserve(items.size());
    for (const DrawList::Item& item : items)
        ordered.push_back(&item);
    for (auto rest = ordered.begin(); rest != ordered.end();)
        rest = std::stable_partition(rest, ordered.end(),
                                     [&, drawState = drawStateOf(*rest)](const DrawList::Item* item)
                                     { return drawStateOf(item) == drawState; });
    return ordered;
}
}    // namespace

struct GlDevice::State
{
    GlPrograms programs;
    std::optional<GlCanvas> canvas;
    GlImages images;
    GLuint batchArray = 0;
    GLuint batchBuffers[2] = {};
    // The indices that remain after culling this pass's opaque items.
    std::vector<TriangleCuller::Index> visibleIndices;
    GLuint culledBuffer = 0;
    std::vector<glm::mat4> toClip;    // of the item being culled: one matrix, or one per bone
    GlOffscreenImage inner;           // the world, at a lower resolution than the screen
    GlOffscreenImage whole;           // the whole screen, for anti-aliasing
    // True once an offscreen image was copied to the screen in this frame. Later passes at full
    // resolution are drawn directly to the screen.
    bool hasShownOffscreen = false;
    uint32_t pass = 0;              // number of the current pass
    GLsync frameFence = nullptr;    // signalled when the GPU has finished the latest frame

    // The current GL state.
    const GlProgram* program = nullptr;
    GLuint texture = 0;
    Blending blending = Blending::Opaque;
    bool isTwoSided = false;
    bool isMirrored = false;
};

GlDevice::GlDevice() : m_State(std::make_unique<State>())
{
    m_Name = ReportGraphics();
    m_IsSoftware = IsSoftwareDevice();
    m_State->canvas.emplace(m_IsSoftware);

    glGenBuffers(1, &m_State->culledBuffer);
    glGenVertexArrays(1, &m_State->batchArray);
    glGenBuffers(2, m_State->batchBuffers);
    glBindVertexArray(m_State->batchArray);
    glBindBuffer(GL_ARRAY_BUFFER, m_State->batchBuffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_State->batchBuffers[1]);
    using Vertex = Batch::Vertex;
    GlMesh::Attribute(0, 3, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, position));
    GlMesh::Attribute(2, 2, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, uv));
    GlMesh::Attribute(3, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), offsetof(Vertex, colour));
    glVertexAttrib3f(1, 0, 1, 0);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glDepthFunc(GL_LEQUAL);
}

GlDevice::~GlDevice()
{
    *m_IsAlive = false;
    glDeleteVertexArrays(1, &m_State->batchArray);
    glDeleteBuffers(2, m_State->batchBuffers);
    glDeleteBuffers(1, &m_State->culledBuffer);
}

// --- one pass ---

void GlDevice::Draw(const Pass& pass)
{
    BeginPass(pass);
    DrawSolid(pass);
    if (pass.backdrop == Backdrop::Sky)
        DrawSky(pass);
    DrawTransparent(pass, pass.list.TransparentItems());
    DrawCanvas(pass);
    glDepthMask(true);
}

void GlDevice::Prepare(const DrawList& list)
{
    const size_t previousCount = m_DrawnTriangleCount;
    Draw(Pass(list));
    m_DrawnTriangleCount = previousCount;
}

void GlDevice::DrawSolid(const Pass& pass)
{
    const std::vector<const DrawList::Item*> items = GroupByState(pass.list.SolidItems());
    DrawItems(pass, items, Cull(pass, items));
}

// Culls the triangles of all items first, so that the remaining indices need only one upload. The
// ranges are valid until the next call.
GlDevice::CulledRanges GlDevice::Cull(const Pass& pass, Items items)
{
    std::vector<TriangleCuller::Index>& visibleIndices = m_State->visibleIndices;
    visibleIndices.clear();
    CulledRanges ranges;
    ranges.reserve(items.size());
    for (const DrawList::Item* item : items)
        ranges.push_back(Cull(pass, *item));
    if (!visibleIndices.empty())
    {
        glBindVertexArray(0);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_State->culledBuffer);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(std::span(visibleIndices).size_bytes()),
                     visibleIndices.data(), GL_STREAM_DRAW);
    }
    return ranges;
}

void GlDevice::DrawItems(const Pass& pass, Items items, const CulledRanges& ranges)
{
    for (size_t i = 0; i < items.size(); ++i)
        if (!ranges[i] || ranges[i]->count > 0)
            DrawItem(pass, *items[i], ranges[i]);
}

// Culls the item's triangles. Returns the range of the remaining ones in m_State->visibleIndices,
// or null if the item has no culler and is drawn whole.
std::optional<MeshData::Part> GlDevice::Cull(const Pass& pass, const DrawList::Item& item)
{
    using Shown = TriangleCuller::Shown;
    if (!item.mesh)
        return std::nullopt;
    const std::optional<TriangleCuller>& culler = CopyOf<GlMesh>(*item.mesh, m_IsAlive).culler;
    if (!culler)
        return std::nullopt;
    const std::span<const glm::mat4> bones = pass.list.Bones(item);
    std::vector<glm::mat4>& toClip = m_State->toClip;
    toClip.clear();
    for (const glm::mat4& toWorld : bones.empty() ? std::span(&item.toWorld, 1) : bones)
        toClip.push_back(pass.list.GetView().WorldToClip() * toWorld);
    const bool isMirrored = bones.empty() && glm::determinant(glm::mat3(item.toWorld)) < 0;
    const Shown shown = item.material->Appearance().isTwoSided ? Shown::Both
                        : isMirrored                           ? Shown::Anticlockwise
                                                               : Shown::Clockwise;
    const auto first = uint32_t(m_State->visibleIndices.size());
    culler->Cull(item.part, toClip, shown, m_State->visibleIndices);
    return MeshData::Part{first, uint32_t(m_State->visibleIndices.size()) - first};
}

void GlDevice::DrawTransparent(const Pass& pass, std::span<const DrawList::Item> items)
{
    std::set<float> drawnOpacities;
    for (const DrawList::Item& item : items)
    {
        const MaterialAppearance& appearance = item.material->Appearance();
        if (!appearance.isFading)
        {
            glDepthMask(appearance.blending == Blending::Opaque);
            DrawItem(pass, item);
        }
        else if (appearance.colour.a > 0 && drawnOpacities.insert(appearance.colour.a).second)
            DrawFading(pass, items, appearance.colour.a);
    }
}

// Draws all fading items of this opacity, which are usually the parts of one object: first only
// their depth, and then the colours of the nearest surface. Otherwise the object's inside and far
// side would show through.
void GlDevice::DrawFading(const Pass& pass, std::span<const DrawList::Item> items, float opacity)
{
    std::vector<const DrawList::Item*> object;
    for (const DrawList::Item& item : items)
        if (const MaterialAppearance& appearance = item.material->Appearance();
            appearance.isFading && appearance.colour.a == opacity)
            object.push_back(&item);
    const CulledRanges ranges = Cull(pass, object);
    glDepthMask(true);
    glColorMask(false, false, false, false);
    DrawItems(pass, object, ranges);
    glColorMask(true, true, true, true);
    DrawItems(pass, object, ranges);
}

// Draws the canvas, and the models that belong between its widgets.
void GlDevice::DrawCanvas(const Pass& pass)
{
    const std::vector<DrawList::Item>& models = pass.list.ItemsBetweenWidgets();
    for (size_t gap = 0; gap <= models.size(); ++gap)
    {
        if (pass.canvas)
            m_State->canvas->Draw(*pass.canvas, gap, m_IsAlive);
        if (gap == models.size())
            break;
        ResetState(pass);
        DrawTransparent(pass, {&models[gap], 1});
    }
}

// True if the pass is drawn at a lower resolution than the screen. The software device would gain
// little from that, as the world's triangles cost it more than the pixels.
bool GlDevice::UsesLowResolution(const Pass& pass) const
{
    return !pass.target && pass.height > 0 && (!m_IsSoftware || s_LowResolution);
}

void GlDevice::BeginPass(const Pass& pass)
{
    if (!pass.target)
        DrawOffscreenImage(UsesLowResolution(pass) ? m_State->whole : m_State->inner);
    ++m_State->pass;
    const glm::vec2 size = UseTarget(pass);
    const Rect& part = pass.viewport;
    const auto pixels = [](float fraction, float all)
    { return GLint(std::lround(fraction * all)); };
    const GLint x = pixels(part.x, size.x);
    const GLint y = pixels(part.y, size.y);
    const GLsizei partWidth = pixels(part.x + part.width, size.x) - x;
    const GLsizei partHeight = pixels(part.y + part.height, size.y) - y;
    glViewport(x, y, partWidth, partHeight);

    if (pass.hasDepth)
    {
        glEnable(GL_SCISSOR_TEST);
        glScissor(x, y, partWidth, partHeight);
        const Colour& colour = pass.background;
        glClearColor(colour.r, colour.g, colour.b, colour.a);
        const bool drawsOnlyColour = pass.backdrop == Backdrop::Colour && pass.list.IsEmpty();
        // Clears the colours even if the sky will cover all pixels: colours and depth together are
        // cleared faster than depth alone.
        glClear((drawsOnlyColour ? 0 : GL_DEPTH_BUFFER_BIT) |
                (pass.backdrop == Backdrop::Nothing ? 0 : GL_COLOR_BUFFER_BIT));
        glDisable(GL_SCISSOR_TEST);
    }
    ResetState(pass);
}

void GlDevice::ResetState(const Pass& pass)
{
    m_State->program = nullptr;
    m_State->texture = 0;
    pass.hasDepth ? glEnable(GL_DEPTH_TEST) : glDisable(GL_DEPTH_TEST);
    glFrontFace(GL_CW);
    glEnable(GL_CULL_FACE);
    m_State->isMirrored = false;
    m_State->isTwoSided = false;
    m_State->blending = Blending::Opaque;
    glDisable(GL_BLEND);
}

// Binds the pass's target and returns its size.
glm::vec2 GlDevice::UseTarget(const Pass& pass)
{
    if (pass.target)
    {
        glBindFramebuffer(GL_FRAMEBUFFER, FramebufferOf(*pass.target, m_IsAlive));
        return {pass.target->Width(), pass.target->Height()};
    }
    const glm::vec2 screen(Screen::Width(), Screen::Height());
    if (UsesLowResolution(pass))
    {
        const int width = int(std::lround(float(pass.height) * screen.x / screen.y));
        // Without a backdrop, the image starts transparent, as its models may be in front of the
        // UI's background.
        const bool isTransparent = pass.backdrop == Backdrop::Nothing;
        m_State->inner.Use({width, pass.height}, isTransparent, m_IsAlive);
        return {width, pass.height};
    }
    if (Quality::Now().antiAliasing > 0 && !m_State->hasShownOffscreen)
        m_State->whole.Use(glm::ivec2(screen), false, m_IsAlive);
    else
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
    return screen;
}

// Draws the image over the whole screen, unless nothing was drawn to it.
void GlDevice::DrawOffscreenImage(GlOffscreenImage& image)
{
    const std::shared_ptr<const Material> material = image.Finish(m_IsAlive);
    if (!material)
        return;
    m_State->hasShownOffscreen = true;
    DrawList list(View(glm::mat4(1), ParallelProjection(1, 1, -1, 1), ~0u));
    list.BatchFor(material, 0).AddQuad(glm::vec3(0), Right, Up, {});
    list.Sort();
    Pass pass(list);
    pass.hasDepth = false;
    Draw(pass);
}

// Activates a program, and sets the scene's uniforms if the program doesn't have them for this pass
// yet.
void GlDevice::UseProgram(const Pass& pass, GlProgram& program)
{
    if (m_State->program == &program)
        return;
    m_State->program = &program;
    glUseProgram(program.name);
    if (program.pass == m_State->pass)
        return;
    program.pass = m_State->pass;

    const View& view = pass.list.GetView();
    const Ambience& ambience = pass.ambience;
    const auto set = [](GLint location, const glm::vec3& value)
    { glUniform3f(location, value.x, value.y, value.z); };
    glUniformMatrix4fv(program.worldToClip, 1, false, &view.WorldToClip()[0][0]);
    set(program.eye, view.Eye());
    set(program.toSun, -pass.sunDirection);
    set(program.sunlight, pass.sunlight);
    set(program.skyLight, ToLinear(ambience.m_SkyLight));
    set(program.groundLight, ToLinear(ambience.m_GroundLight));
    set(program.haze, RgbOf(ambience.m_Haze));
    const float length = std::max(ambience.m_HazeTo - ambience.m_HazeFrom, 0.001f);
    set(program.hazeRange,
        {ambience.m_HazeFrom, 1 / length, pass.hasDepth ? ambience.m_HazeMost : 0.0f});
    set(program.skyTop, RgbOf(ambience.m_SkyTop));
    set(program.skyHorizon, RgbOf(ambience.m_SkyHorizon));
    glUniform1f(program.seconds, pass.seconds);
}

void GlDevice::DrawSky(const Pass& pass)
{
    GlProgram& program = m_State->programs.Sky();
    UseProgram(pass, program);
    const View& view = pass.list.GetView();
    const glm::mat4& projection = view.Projection();
    glm::mat4 toWorld(0);
    toWorld[0] = glm::vec4(view.RightDirection() / projection[0][0], 0);
    toWorld[1] = glm::vec4(view.UpDirection() / projection[1][1], 0);
    toWorld[2] = glm::vec4(view.ForwardDirection(), 0);
    glUniformMatrix4fv(program.toWorld, 1, false, &toWorld[0][0]);
    glBindVertexArray(m_State->batchArray);
    glDisable(GL_CULL_FACE);
    glDepthMask(false);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glDepthMask(true);
    if (!m_State->isTwoSided)
        glEnable(GL_CULL_FACE);
}

// --- one item ---

void GlDevice::DrawItem(const Pass& pass, const DrawList::Item& item,
                        const std::optional<MeshData::Part>& visibleRange)
{
    const MaterialAppearance& appearance = item.material->Appearance();
    const std::span<const glm::mat4> bones = pass.list.Bones(item);
    GlProgram& program = m_State->programs.Find(appearance, !bones.empty());
    UseProgram(pass, program);
    ApplyMaterial(program, appearance);
    if (appearance.sunDirection || !appearance.isHazy)
        OverrideLight(pass, program, appearance);
    bones.empty() ? SetTransform(program, item.toWorld) : SetBones(program, bones);
    item.batch ? DrawBatch(*item.batch) : DrawMesh(item, visibleRange);
}

// Sets the sun and haze for a single draw call. The next one gets the scene's values again.
void GlDevice::OverrideLight(const Pass& pass, GlProgram& program,
                             const MaterialAppearance& appearance)
{
    const glm::vec3 toSun =
        appearance.sunDirection ? -Normalise(*appearance.sunDirection) : -pass.sunDirection;
    glUniform3f(program.toSun, toSun.x, toSun.y, toSun.z);
    if (!appearance.isHazy)
        glUniform3f(program.hazeRange, 0, 0, 0);
    program.pass = 0;
    m_State->program = nullptr;
}

void GlDevice::SetTransform(const GlProgram& program, const glm::mat4& toWorld)
{
    const glm::mat3 axes(toWorld);
    const float size = glm::determinant(axes);
    // The cofactor matrix keeps normals perpendicular under non-uniform scale.
    const glm::mat3 normalMatrix =
        glm::mat3(glm::cross(axes[1], axes[2]), glm::cross(axes[2], axes[0]),
                  glm::cross(axes[0], axes[1])) *
        (size < 0 ? -1.0f : 1.0f);
    glUniformMatrix4fv(program.toWorld, 1, false, &toWorld[0][0]);
    glUniformMatrix3fv(program.normalToWorld, 1, false, &normalMatrix[0][0]);
    SetMirrored(size < 0);
}

void GlDevice::SetBones(const GlProgram& program, std::span<const glm::mat4> bones)
{
    const std::vector<glm::vec4> rows = Rows(bones);
    glUniform4fv(program.bones, GLsizei(rows.size()), &rows[0].x);
    SetMirrored(false);
}

void GlDevice::DrawMesh(const DrawList::Item& item,
                        const std::optional<MeshData::Part>& visibleRange)
{
    const auto& mesh = CopyOf<GlMesh>(*item.mesh, m_IsAlive);
    const MeshData::Part& part = visibleRange ? *visibleRange : item.mesh->Data().parts[item.part];
    glBindVertexArray(mesh.array);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, visibleRange ? m_State->culledBuffer : mesh.buffers[2]);
    glDrawElements(GL_TRIANGLES, GLsizei(part.count),
                   mesh.indexSize == 2 ? GL_UNSIGNED_SHORT : GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(part.first * mesh.indexSize));
    CountTriangles(part.count / 3);
}

void GlDevice::ApplyMaterial(const GlProgram& program, const MaterialAppearance& appearance)
{
    const Colour& colour = appearance.colour;
    glUniform4f(program.colour, colour.r, colour.g, colour.b, colour.a);
    glUniform3f(program.emission, appearance.emission.r, appearance.emission.g,
                appearance.emission.b);
    const float shine = Clamp(appearance.shininess, 0.0f, 1.0f);
    glUniform4f(program.highlight, appearance.highlight.r * shine, appearance.highlight.g * shine,
                appearance.highlight.b * shine, shine);
    glUniform4fv(program.textureScaleAndOffset, 1, &appearance.textureScaleAndOffset.x);
    const Colour& fresnel = appearance.fresnelColour;
    glUniform4f(program.fresnelColour, fresnel.r, fresnel.g, fresnel.b, fresnel.a);
    if (appearance.mirrored)
    {
        glActiveTexture(GL_TEXTURE1);
        glBindTexture(GL_TEXTURE_2D, CopyOf<GlTexture>(*appearance.mirrored, m_IsAlive).texture);
        glActiveTexture(GL_TEXTURE0);
    }
    const GLuint texture = CopyOf<GlTexture>(*appearance.texture, m_IsAlive).texture;
    if (m_State->texture != texture)
        glBindTexture(GL_TEXTURE_2D, texture);
    m_State->texture = texture;
    if (m_State->isTwoSided != appearance.isTwoSided)
    {
        m_State->isTwoSided = appearance.isTwoSided;
        appearance.isTwoSided ? glDisable(GL_CULL_FACE) : glEnable(GL_CULL_FACE);
    }
    if (std::exchange(m_State->blending, appearance.blending) != appearance.blending)
        UseBlending(appearance.blending);
}

void GlDevice::SetMirrored(bool isMirrored)
{
    if (m_State->isMirrored != isMirrored)
        glFrontFace(isMirrored ? GL_CCW : GL_CW);
    m_State->isMirrored = isMirrored;
}

void GlDevice::DrawBatch(const Batch& batch)
{
    glBindVertexArray(m_State->batchArray);
    glBindBuffer(GL_ARRAY_BUFFER, m_State->batchBuffers[0]);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(batch.vertices.size() * sizeof(Batch::Vertex)),
                 batch.vertices.data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(batch.triangles.size() * sizeof(uint32_t)),
                 batch.triangles.data(), GL_STREAM_DRAW);
    glDrawElements(GL_TRIANGLES, GLsizei(batch.triangles.size()), GL_UNSIGNED_INT, nullptr);
    CountTriangles(batch.triangles.size() / 3);
}

// On the software device, also flushes a few times per frame, so that its threads can start to draw
// while the rest is still being submitted. On phones, extra flushes would cost time.
void GlDevice::CountTriangles(size_t triangles)
{
    constexpr size_t TrianglesPerFlush = 15000;
    m_DrawnTriangleCount += triangles;
    m_TrianglesSinceFlush += triangles;
    if (!m_IsSoftware || m_TrianglesSinceFlush < TrianglesPerFlush)
        return;
    glFlush();
    m_TrianglesSinceFlush = 0;
}

void GlDevice::Flush()
{
    DrawOffscreenImage(m_State->inner);
    DrawOffscreenImage(m_State->whole);
    m_State->hasShownOffscreen = false;
    DiscardDepthBuffer(0);
    glFlush();
    m_TrianglesSinceFlush = 0;
}

// The software renderer keeps the memory of earlier frames until newer work has replaced them in
// its queue. To fill the queue, this draws one slow, invisible image, which keeps the renderer
// busy, and then many small ones.
void GlDevice::FreeFrameMemory()
{
    if (!m_IsSoftware)
        return;
    constexpr int Parts = 16;
    constexpr int OverdrawCount = 32;
    constexpr Colour Invisible{0, 0, 0, 0};
    const glm::vec2 screen(Screen::Width(), Screen::Height());
    Canvas canvas;
    canvas.Clear(screen);
    for (int layer = 0; layer < OverdrawCount; ++layer)
        canvas.AddRect({Texture::White()}, {0, 0, screen.x, screen.y}, Invisible);
    Pass pass;
    pass.canvas = &canvas;
    for (int part = 0; part < Parts; ++part)
    {
        Draw(pass);
        glFlush();
        canvas.Clear(screen);
        canvas.AddRect({Texture::White()}, {0, 0, 1, 1}, Invisible);
    }
}

void GlDevice::WaitForOlderFrame()
{
    const GLsync before =
        std::exchange(m_State->frameFence, glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0));
    if (!before)
        return;
    glClientWaitSync(before, GL_SYNC_FLUSH_COMMANDS_BIT, GL_TIMEOUT_IGNORED);
    glDeleteSync(before);
}

// --- full-screen images ---

glm::ivec2 GlDevice::SizeOf(const Pass& targetPass) const
{
    const glm::vec2 size = GraphicsDevice::SizeOf(targetPass);
    return glm::round(UsesLowResolution(targetPass)
                          ? size * (float(targetPass.height) / float(Screen::Height()))
                          : size);
}

void GlDevice::Copy(const Pass& targetPass, RenderTexture& into)
{
    const GLuint frame = FramebufferOf(into, m_IsAlive);
    BeginPass(targetPass);
    m_State->images.CopyViewport(frame, into.Width(), into.Height());
}

bool GlDevice::CanRun(const Material& imageMaterial)
{
    return m_State->images.CanRun(imageMaterial);
}

void GlDevice::DrawImagePass(const Pass& targetPass, const Texture& source,
                             const ImagePass& imagePass)
{
    BeginPass(targetPass);
    m_State->images.DrawImagePass(source, imagePass, m_IsAlive);
}

std::vector<uint8_t> GlDevice::ReadPixels() const
{
    std::vector<uint8_t> pixels(size_t(Screen::Width()) * size_t(Screen::Height()) * 4);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    m_State->images.Resolve({0, 0}, {Screen::Width(), Screen::Height()});
    glReadPixels(0, 0, Screen::Width(), Screen::Height(), GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (size_t i = 3; i < pixels.size(); i += 4)
        pixels[i] = 255;
    return pixels;
}
}    // namespace engine
