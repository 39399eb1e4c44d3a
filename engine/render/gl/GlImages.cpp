/*
 * Copies the current viewport into another framebuffer and draws full-screen effects, each a
 * fragment shader that reads a source image. An effect's program is built on first use, kept by
 * shader name and pass index, and fed from the material through the list of uniforms recorded at
 * linking. The copying methods read the bound framebuffer, and effects draw into it, so the caller
 * binds the target and sets the viewport first, as GlDevice does in BeginPass. Bindings, culling
 * and blending are left changed afterwards.
 */
#include "engine/render/gl/GlImages.h"

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/ContentSource.h"
#include "engine/render/gl/GlPrograms.h"

namespace engine
{
namespace
{
// Builds one triangle from the vertex number alone. Its corners are (-1, -1), (3, -1) and (-1, 3),
// so it covers the whole viewport, and "at" runs from 0 to 1 across the visible part.
const char* const VertexShader = R"(
out vec2 at;

void main()
{
    at = vec2(gl_VertexID == 1 ? 2.0 : 0.0, gl_VertexID == 2 ? 2.0 : 0.0);
    gl_Position = vec4(at * 2.0 - 1.0, 0.0, 1.0);
}
)";

// The #line directive restarts the count, so that compile errors give line numbers of the shader
// file itself.
const std::string FragmentHead = R"(
uniform sampler2D _MainTex;
in vec2 at;
out vec4 result;
#line 1
)";

const AssetKind ShaderFile{
    "shader", {".glsl"}, [](const std::string& path) -> std::shared_ptr<Asset> {
        return std::make_shared<TextAsset>(ReadContentFile(path).value_or(""));
    }};

GLint GetInteger(GLenum parameter)
{
    GLint answer = 0;
    glGetIntegerv(parameter, &answer);
    return answer;
}

// A vec4 uniform may be stored as a colour or a vector, so the stored type picks the getter. Names
// that the material doesn't set take the global value.
glm::vec4 VectorOf(const Material& material, const std::string& name)
{
    const Material::Value* const value = material.ValueOf(name);
    if (!value)
        return Material::GlobalVector(name);
    return std::holds_alternative<Colour>(*value) ? material.GetColour(name)
                                                  : material.GetVector(name);
}
}    // namespace

GlImages::GlImages()
{
    glGenVertexArrays(1, &m_VertexArray);
    glGenFramebuffers(1, &m_ResolvedFramebuffer);
    glGenRenderbuffers(1, &m_ResolvedRenderbuffer);
}

GlImages::~GlImages()
{
    glDeleteVertexArrays(1, &m_VertexArray);
    glDeleteFramebuffers(1, &m_ResolvedFramebuffer);
    glDeleteRenderbuffers(1, &m_ResolvedRenderbuffer);
    // Entries whose shader failed to link have the name 0, which glDeleteProgram ignores.
    for (const auto& [key, program] : m_Programs)
        glDeleteProgram(program.name);
}

// --- copies ---

void GlImages::CopyViewport(GLuint frame, int width, int height)
{
    glm::ivec4 viewport;
    glGetIntegerv(GL_VIEWPORT, &viewport.x);
    const glm::ivec2 low(viewport);
    const glm::ivec2 high = low + glm::ivec2(viewport.z, viewport.w);
    // Must come before the target is bound, as resolving rebinds the draw framebuffer.
    Resolve(low, high);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frame);
    glBlitFramebuffer(low.x, low.y, high.x, high.y, 0, 0, width, height, GL_COLOR_BUFFER_BIT,
                      GL_LINEAR);
}

// A multisampled image can only be resolved into a framebuffer of the same format, at the same
// position.
void GlImages::Resolve(const glm::ivec2& low, const glm::ivec2& high)
{
    if (GetInteger(GL_SAMPLES) == 0)
        return;
    // The storage reaches from the origin to the upper corner, because the pixels keep their
    // position: a viewport of 640 x 360 at (100, 50) needs 740 x 410. The alpha bits are queried
    // before the next line binds another framebuffer.
    const glm::ivec3 format(high, GetInteger(GL_ALPHA_BITS) > 0 ? GL_RGBA8 : GL_RGB8);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, m_ResolvedFramebuffer);
    if (std::exchange(m_ResolvedFormat, format) != format)
    {
        glBindRenderbuffer(GL_RENDERBUFFER, m_ResolvedRenderbuffer);
        glRenderbufferStorage(GL_RENDERBUFFER, GLenum(format.z), format.x, format.y);
        glFramebufferRenderbuffer(GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER,
                                  m_ResolvedRenderbuffer);
    }
    glBlitFramebuffer(low.x, low.y, high.x, high.y, low.x, low.y, high.x, high.y,
                      GL_COLOR_BUFFER_BIT, GL_NEAREST);
    // Later reads, such as the blit in CopyViewport or glReadPixels in GlDevice, now get the
    // resolved pixels.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, m_ResolvedFramebuffer);
}

// --- passes ---

const GlImages::Program& GlImages::ProgramFor(const ImagePass& pass)
{
    // The entry is added before the shader is built, so a failed one is neither retried nor
    // reported again on later draws.
    const auto [entry, isNew] = m_Programs.try_emplace({pass.material.Shader(), pass.index});
    Program& program = entry->second;
    const auto text = isNew ? Content::Load(ShaderFile, pass.material.Shader(), true) : nullptr;
    if (!text)
        return program;

    const std::string fragment = FragmentHead + static_cast<const TextAsset&>(*text).Text();
    // PASS lets one shader file hold several passes: index 1 puts "#define PASS 1" in front.
    const GLuint name = LinkProgram("#define PASS " + std::to_string(pass.index) + "\n",
                                    VertexShader, fragment.c_str());
    GLint isLinked = 0, count = 0;
    glGetProgramiv(name, GL_LINK_STATUS, &isLinked);
    if (!isLinked)
    {
        Warn(pass.material.Shader() + ": the device can't run this shader, the effect is skipped");
        glDeleteProgram(name);
        return program;
    }
    program.name = name;
    glGetProgramiv(name, GL_ACTIVE_UNIFORMS, &count);
    for (GLuint i = 0; i < GLuint(count); ++i)
    {
        char uniform[64] = "";
        GLint size = 0;
        GLenum type = 0;
        glGetActiveUniform(name, i, sizeof uniform, nullptr, &size, &type, uniform);
        program.uniforms.push_back({uniform, glGetUniformLocation(name, uniform), type});
    }
    return program;
}

void GlImages::DrawImagePass(const Texture& source, const ImagePass& pass,
                             const std::shared_ptr<bool>& device)
{
    const Program& program = ProgramFor(pass);
    if (!program.name)
        return;
    glUseProgram(program.name);
    GLint unit = 0;
    for (const auto& [name, location, type] : program.uniforms)
    {
        if (type == GL_FLOAT)
            glUniform1f(location, pass.material.GetFloat(name));
        else if (type == GL_FLOAT_VEC4)
        {
            const glm::vec4 vector = VectorOf(pass.material, name);
            glUniform4fv(location, 1, &vector.x);
        }
        else if (type == GL_SAMPLER_2D)
        {
            const std::shared_ptr<Texture> materialTexture = pass.material.GetTexture(name);
            // The source image always takes _MainTex, even if the material sets that name. Other
            // samplers without a texture read white.
            const Texture& texture = name == "_MainTex" ? source
                                     : materialTexture  ? *materialTexture
                                                        : *Texture::White();
            glActiveTexture(GL_TEXTURE0 + GLenum(unit));
            glBindTexture(GL_TEXTURE_2D, CopyOf<GlTexture>(texture, device).texture);
            glUniform1i(location, unit++);
        }
    }
    // GlDevice binds its ordinary textures without choosing a unit, so unit 0 must be active
    // again.
    glActiveTexture(GL_TEXTURE0);
    // The triangle runs anticlockwise, while GlDevice treats clockwise as the front, so culling
    // would remove it.
    glDisable(GL_CULL_FACE);
    UseBlending(pass.blending);
    glBindVertexArray(m_VertexArray);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}
}    // namespace engine
