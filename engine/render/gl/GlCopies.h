// The GPU copies of meshes and textures.
#pragma once

#include "engine/render/Mesh.h"
#include "engine/render/Texture.h"
#include "engine/render/gl/TriangleCuller.h"

#include <GLES3/gl3.h>

namespace engine
{
// Buffers and textures of one asset. They are freed with it, unless the device is gone already.
class GlCopy : public DeviceCopy::Content
{
public:
    explicit GlCopy(std::shared_ptr<bool> deviceIsAlive) : m_IsAlive(std::move(deviceIsAlive)) {}

    bool BelongsTo(const std::shared_ptr<bool>& device) const { return m_IsAlive == device; }

protected:
    bool IsAlive() const { return *m_IsAlive; }

private:
    std::shared_ptr<bool> m_IsAlive;
};

class GlMesh : public GlCopy
{
public:
    using GlCopy::GlCopy;
    ~GlMesh() override;

    void Fill(const Mesh& mesh);

    // Sets the format and offset of a vertex attribute in the current buffer. `isNormalised` scales
    // integers so that the largest becomes 1.
    static void Attribute(GLuint location, GLint count, GLenum type, bool isNormalised,
                          size_t stride, size_t offset);

    GLuint array = 0;
    GLuint buffers[3] = {};    // vertices, bone influences, indices
    size_t indexSize = 2;
    // Null if a graphics card does the rendering, and for small, very large or changing meshes.
    std::optional<TriangleCuller> culler;
    uint32_t version = 0;
};

class GlTexture : public GlCopy
{
public:
    using GlCopy::GlCopy;
    ~GlTexture() override;

    void Fill(const Texture& source);
    void CreateFramebuffer(const RenderTexture& source);

    GLuint texture = 0;
    GLuint frame = 0;    // framebuffer, for render textures
    GLuint depth = 0;
    uint32_t version = 0;
};

// The device's copy of an asset, updated if the asset has changed.
template <class T, class Asset> T& CopyOf(const Asset& asset, const std::shared_ptr<bool>& device)
{
    DeviceCopy& copy = asset.GetDeviceCopy();
    if (!copy.Get<T>() || !copy.Get<T>()->BelongsTo(device))
        copy.Keep(std::make_unique<T>(device));
    T& deviceCopy = *copy.Get<T>();
    if (deviceCopy.version != asset.Version())
        deviceCopy.Fill(asset);
    return deviceCopy;
}

// The framebuffer for drawing to this texture.
GLuint FramebufferOf(const RenderTexture& target, const std::shared_ptr<bool>& device);
// Binds a framebuffer and discards its depth, which phones would otherwise write to memory for
// nothing.
void DiscardDepthBuffer(GLuint frame);
}    // namespace engine
