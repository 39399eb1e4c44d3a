// Draws canvases for GlDevice, with one draw call per Canvas::Run.
#pragma once

#include "engine/render/Canvas.h"
#include "engine/render/gl/GlCopies.h"
#include "engine/render/gl/MipmapAtlas.h"

#include <map>

namespace engine
{
class GlCanvas
{
public:
    explicit GlCanvas(bool isSoftware);
    ~GlCanvas();
    GlCanvas(const GlCanvas&) = delete;
    GlCanvas& operator=(const GlCanvas&) = delete;

    // Draws the shapes that come after the first `gaps` models and before the next one: see
    // Canvas::LeaveGaps. Doesn't restore the GL state that it changes.
    void Draw(const Canvas& canvas, size_t gaps, const std::shared_ptr<bool>& device);

private:
    struct Program
    {
        GLuint name = 0;
        GLint toClip = -1, fading = -1, steepness = -1;
    };

    struct MipmappedCopy
    {
        std::weak_ptr<const Texture> texture;
        uint32_t version = 0;
        bool isOpaque = false;
        std::optional<MipmapAtlas> atlas;
        std::optional<GlTexture> copy;
    };

    const Program& ProgramFor(const Canvas::Run& run);
    const MipmappedCopy* MipmappedCopyOf(const Canvas::Look& look,
                                         const std::shared_ptr<bool>& device);
    Blending BlendingOf(const Canvas& canvas, const Canvas::Run& run) const;
    void Upload(const Canvas& canvas, const std::shared_ptr<bool>& device);
    void UseTexture(const Canvas::Look& look, const std::shared_ptr<bool>& device);

    bool m_IsSoftware;
    std::map<const Texture*, MipmappedCopy> m_MipmappedCopies;
    std::vector<Canvas::Vertex> m_Vertices;
    std::map<int, Program> m_Programs;
    GLuint m_VertexArray = 0;
    GLuint m_Buffers[2] = {};
    // Indexed by whether the texture has mipmaps, and whether it repeats.
    GLuint m_Samplers[2][2] = {};
};
}    // namespace engine
