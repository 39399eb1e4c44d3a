/*
 * Uploads meshes and textures to OpenGL ES and frees them again. CopyOf calls Fill when an asset's
 * version differs from that of its copy; Fill creates the GL objects the first time and later
 * refills the same ones, so their names stay valid. Framebuffers are added when a texture is first
 * drawn to. The destructors share a flag with the device, which tells them whether there is still
 * anything to delete.
 */
#include "engine/render/gl/GlCopies.h"

#include "engine/render/Quality.h"
#include "engine/render/files/CompressedTexture.h"
#include "engine/render/gl/GlReport.h"

#include <GLES2/gl2ext.h>

namespace engine
{
namespace
{
// The vertex format of meshes.
struct Vertex
{
    glm::vec3 position;
    // The fourth component is padding that keeps the next field aligned to 4 bytes; the shader
    // gets the first three.
    glm::vec<4, int16_t> normal;
    glm::vec2 uv;
    PackedColour colour;
};
}    // namespace

GlMesh::~GlMesh()
{
    // Once the device is gone, its objects are gone too, and the names mean nothing or belong to
    // another context.
    if (!IsAlive())
        return;
    // GL ignores the name 0, so a copy that was never filled needs no special case.
    glDeleteVertexArrays(1, &array);
    glDeleteBuffers(3, buffers);
}

// The positions determine the number of vertices. Shorter lists are padded: normals with Up,
// texture coordinates with 0 and colours with 255.
void GlMesh::Fill(const Mesh& mesh)
{
    const MeshData& data = mesh.Data();
    std::vector<Vertex> vertices(data.positions.size());
    for (size_t i = 0; i < vertices.size(); ++i)
    {
        const glm::vec3 normal = i < data.normals.size() ? data.normals[i] : Up;
        // Scales -1 to 1 to the range of 16 bits, so 1 becomes 32767. Without the clamp, a
        // slightly longer normal would overflow and flip its direction.
        vertices[i] = {
            data.positions[i],
            glm::vec<4, int16_t>(glm::vec4(glm::clamp(normal, -1.0f, 1.0f), 0) * 32767.0f),
            i < data.uvs.size() ? data.uvs[i] : glm::vec2(0),
            i < data.colours.size() ? data.colours[i] : PackedColour(255)};
    }
    if (!array)
    {
        glGenVertexArrays(1, &array);
        glGenBuffers(3, buffers);
    }
    // `version` is still that of the previous upload, and 0 before the first. A second upload
    // shows that the mesh changes, so its buffers are marked for frequent replacement.
    const GLenum usage = version ? GL_STREAM_DRAW : GL_STATIC_DRAW;
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(Vertex)), vertices.data(),
                 usage);
    Attribute(0, 3, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, position));
    Attribute(1, 3, GL_SHORT, true, sizeof(Vertex), offsetof(Vertex, normal));
    Attribute(2, 2, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, uv));
    Attribute(3, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), offsetof(Vertex, colour));

    if (!data.influences.empty())
    {
        using Influence = MeshData::Influence;
        glBindBuffer(GL_ARRAY_BUFFER, buffers[1]);
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(data.influences.size() * sizeof(Influence)),
                     data.influences.data(), usage);
        glEnableVertexAttribArray(4);
        glVertexAttribIPointer(4, 4, GL_UNSIGNED_BYTE, sizeof(Influence), nullptr);
        Attribute(5, 4, GL_UNSIGNED_BYTE, true, sizeof(Influence), offsetof(Influence, weights));
    }
    // Most meshes only need 16-bit indices.
    indexSize = vertices.size() <= 65536 ? 2 : 4;
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[2]);
    // With 65536 vertices the highest index is 65535, which still fits into 16 bits. For more, the
    // range is empty and nothing is copied.
    const std::vector<uint16_t> small(
        indexSize == 2 ? data.triangles.begin() : data.triangles.end(), data.triangles.end());
    const void* const indices =
        indexSize == 2 ? static_cast<const void*>(small.data()) : data.triangles.data();
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(data.triangles.size() * indexSize), indices,
                 usage);
    // A culler built from earlier data mustn't be used with the new triangles.
    culler.reset();
    if (mesh.Version() == 1 && TriangleCuller::IsWorthwhile(data) && IsSoftwareDevice())
        culler.emplace(data);
    version = mesh.Version();
}

void GlMesh::Attribute(GLuint location, GLint count, GLenum type, bool isNormalised, size_t stride,
                       size_t offset)
{
    glEnableVertexAttribArray(location);
    glVertexAttribPointer(location, count, type, isNormalised, GLsizei(stride),
                          reinterpret_cast<const void*>(offset));
}

GlTexture::~GlTexture()
{
    if (!IsAlive())
        return;
    glDeleteTextures(1, &texture);
    glDeleteFramebuffers(1, &frame);
    glDeleteRenderbuffers(1, &depth);
}

void GlTexture::Fill(const Texture& source)
{
    if (const CompressedTexture* const compressed = CompressedTexture::Of(source))
        return Fill(compressed->Unpack());
    if (!texture)
        glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    // Sets the parameters before the upload, or the driver would allocate the texture again for its
    // mipmaps.
    const GLint wrap = source.Repeats() ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    source.HasMipmaps() ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    // Without pixels, as for a texture to be drawn to, null makes GL allocate the storage and
    // leave its contents undefined.
    const void* const pixels = source.Pixels().empty() ? nullptr : source.Pixels().data();
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, source.Width(), source.Height(), 0, GL_RGBA,
                 GL_UNSIGNED_BYTE, pixels);
    if (source.HasMipmaps())
    {
        // Devices without anisotropic filtering ignore this.
        glTexParameterf(GL_TEXTURE_2D, GL_TEXTURE_MAX_ANISOTROPY_EXT,
                        float(Quality::Now().Anisotropy()));
        // Computes the smaller levels from level 0, so it has to follow the upload.
        glGenerateMipmap(GL_TEXTURE_2D);
    }
    version = source.Version();
}

// Needs the texture to be filled already, with the size of `source`, which the depth buffer takes
// too. Leaves the new framebuffer bound.
void GlTexture::CreateFramebuffer(const RenderTexture& source)
{
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    if (!source.HasDepth())
        return;
    glGenRenderbuffers(1, &depth);
    glBindRenderbuffer(GL_RENDERBUFFER, depth);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, source.Width(), source.Height());
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
}

GLuint FramebufferOf(const RenderTexture& target, const std::shared_ptr<bool>& device)
{
    auto& glTexture = CopyOf<GlTexture>(static_cast<const Texture&>(target), device);
    // Created once. A refill keeps the texture's name, so the attachment holds. An existing
    // framebuffer isn't bound here; that is up to the caller.
    if (!glTexture.frame)
        glTexture.CreateFramebuffer(target);
    return glTexture.frame;
}

void DiscardDepthBuffer(GLuint frame)
{
    // GL calls the depth of the default framebuffer, number 0, by another name than that of a
    // created one, and rejects the wrong one.
    const GLenum depth = frame == 0 ? GL_DEPTH : GL_DEPTH_ATTACHMENT;
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glInvalidateFramebuffer(GL_FRAMEBUFFER, 1, &depth);
}
}    // namespace engine
