/*
 * Owns a framebuffer with multisampled colour and depth buffers, which is drawn to and then
 * resolved into an ordinary one. The constructor leaves it bound, and ResolveInto leaves it bound
 * for reading and the target for drawing.
 */
#include "engine/render/gl/GlSamples.h"

namespace engine
{
GlSamples::GlSamples(int width, int height, int samples) : m_Width(width), m_Height(height)
{
    GLint maxSamples = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &maxSamples);
    glGenFramebuffers(1, &m_Frame);
    glBindFramebuffer(GL_FRAMEBUFFER, m_Frame);
    const auto attach = [&](GLuint& buffer, GLenum format, GLenum attachment)
    {
        glGenRenderbuffers(1, &buffer);
        glBindRenderbuffer(GL_RENDERBUFFER, buffer);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, std::min(samples, maxSamples), format,
                                         width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
    };
    attach(m_Colour, GL_RGBA8, GL_COLOR_ATTACHMENT0);
    attach(m_Depth, GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT);
}

GlSamples::~GlSamples()
{
    glDeleteFramebuffers(1, &m_Frame);
    glDeleteRenderbuffers(1, &m_Colour);
    glDeleteRenderbuffers(1, &m_Depth);
}

void GlSamples::ResolveInto(GLuint frame)
{
    glBindFramebuffer(GL_READ_FRAMEBUFFER, m_Frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frame);
    // Both rectangles must be equal, because GL can't scale while it resolves samples.
    glBlitFramebuffer(0, 0, m_Width, m_Height, 0, 0, m_Width, m_Height, GL_COLOR_BUFFER_BIT,
                      GL_NEAREST);
    // Once the colours are copied, the samples are no longer needed. Invalidating them spares
    // tile-based devices from writing them to memory, but must come after the copy.
    constexpr GLenum All[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_ATTACHMENT};
    glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 2, All);
}
}    // namespace engine
