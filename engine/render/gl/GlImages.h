// Copies images and runs the passes of image effects, for GlDevice. Works on the current
// framebuffer and viewport.
#pragma once

#include "engine/render/ImageEffect.h"
#include "engine/render/gl/GlCopies.h"

namespace engine
{
class GlImages
{
public:
    GlImages();
    ~GlImages();
    GlImages(const GlImages&) = delete;
    GlImages& operator=(const GlImages&) = delete;

    void CopyViewport(GLuint frame, int width, int height);
    // If the framebuffer is multisampled, resolves a part of it, and reads from the resolved copy
    // from then on.
    void Resolve(const glm::ivec2& low, const glm::ivec2& high);

    bool CanRun(const Material& material) { return ProgramFor({material}).name != 0; }
    void DrawImagePass(const Texture& source, const ImagePass& pass,
                       const std::shared_ptr<bool>& device);

private:
    struct Uniform
    {
        std::string name;
        GLint location;
        GLenum type;
    };
    struct Program
    {
        GLuint name = 0;    // 0 if the shader is missing or invalid
        std::vector<Uniform> uniforms;
    };

    const Program& ProgramFor(const ImagePass& pass);

    std::map<std::pair<std::string, int>, Program> m_Programs;
    GLuint m_VertexArray = 0;    // no attributes: the shader generates the vertices
    GLuint m_ResolvedFramebuffer = 0;
    GLuint m_ResolvedRenderbuffer = 0;
    glm::ivec3 m_ResolvedFormat{0};    // width, height, format
};
}    // namespace engine
