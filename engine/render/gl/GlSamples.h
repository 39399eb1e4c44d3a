// A multisampled framebuffer for anti-aliasing. Unlike with the window's own framebuffer, the
// number of samples can change while the window is open.
#pragma once

#include "engine/render/gl/GlCopies.h"

namespace engine
{
class GlSamples
{
public:
    // Uses fewer samples if the device doesn't support this many.
    GlSamples(int width, int height, int samples);
    ~GlSamples();
    GlSamples(const GlSamples&) = delete;
    GlSamples& operator=(const GlSamples&) = delete;

    GLuint Frame() const { return m_Frame; }

    // Resolves to a framebuffer of the same size, and discards the samples.
    void ResolveInto(GLuint frame);

private:
    int m_Width;
    int m_Height;
    GLuint m_Frame = 0;
    GLuint m_Colour = 0;
    GLuint m_Depth = 0;
};
}    // namespace engine
