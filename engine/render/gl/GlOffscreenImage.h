// An off-screen image, rendered at a lower resolution or with anti-aliasing, and then drawn over
// the screen.
#pragma once

#include "engine/render/gl/GlSamples.h"

namespace engine
{
class Material;

class GlOffscreenImage
{
public:
    // Makes this the current framebuffer. If `isTransparent`, it starts transparent, so that the
    // screen shows through wherever nothing is drawn.
    void Use(const glm::ivec2& size, bool isTransparent, const std::shared_ptr<bool>& device);

    // Returns the material that covers the screen with the finished image. Null if nothing was
    // drawn since the last call.
    std::shared_ptr<const Material> Finish(const std::shared_ptr<bool>& device);

private:
    std::shared_ptr<RenderTexture> m_Picture;
    int m_SampleCount = 0;
    std::optional<GlSamples> m_Samples;    // the framebuffer to draw to, if anti-aliased
    bool m_HasUnshownImage = false;
    bool m_IsTransparent = false;
};
}    // namespace engine
