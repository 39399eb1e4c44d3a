// A picture that is drawn aside and then laid over the screen: with fewer pixels than that, or with
// smooth edges.
#pragma once

#include "engine/render/gl/GlSamples.h"

namespace engine
{
class Material;

class GlSheet
{
public:
    // It is drawn on from now on. On a clear one the screen shows through wherever nothing is
    // drawn.
    void Use(const glm::ivec2& size, bool isClear, const std::shared_ptr<bool>& device);

    // With it the screen is covered, once all that belongs to the sheet is drawn. None if nothing
    // was since the last time.
    std::shared_ptr<const Material> Finish(const std::shared_ptr<bool>& device);

private:
    std::shared_ptr<RenderTexture> m_Picture;
    int m_SampleCount = 0;
    std::optional<GlSamples> m_Samples;    // drawn on in place of the picture, if there are any
    bool m_IsNew = false;                  // drawn and not yet shown
    bool m_IsClear = false;
};
}    // namespace engine
