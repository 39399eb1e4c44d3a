/*
 * Collects drawing in an image apart from the screen and hands it over as a material. The first
 * Use after a Finish starts an image, and further calls with the same size and quality only bind
 * its framebuffer again. Finish ends the image, resolving the samples into the picture if there
 * are any.
 */
#include "engine/render/gl/GlOffscreenImage.h"

#include "engine/render/Material.h"
#include "engine/render/Quality.h"

namespace engine
{
void GlOffscreenImage::Use(const glm::ivec2& size, bool isTransparent,
                           const std::shared_ptr<bool>& device)
{
    const int samples = Quality::Now().antiAliasing;
    if (!m_Picture || glm::ivec2(m_Picture->Width(), m_Picture->Height()) != size ||
        m_SampleCount != samples)
    {
        m_Picture = std::make_shared<RenderTexture>(size.x, size.y, samples <= 0);
        m_SampleCount = samples;
        m_Samples.reset();
        if (samples > 0)
            m_Samples.emplace(size.x, size.y, samples);
    }
    glBindFramebuffer(GL_FRAMEBUFFER,
                      m_Samples ? m_Samples->Frame() : FramebufferOf(*m_Picture, device));
    // Only the first call for an image gets past this, so later ones neither erase what is already
    // drawn nor change the transparency by which Finish picks the shader.
    if (std::exchange(m_HasUnshownImage, true))
        return;
    m_IsTransparent = isTransparent;
    if (isTransparent)
    {
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
    }
}

std::shared_ptr<const Material> GlOffscreenImage::Finish(const std::shared_ptr<bool>& device)
{
    if (!std::exchange(m_HasUnshownImage, false))
        return nullptr;
    const GLuint frame = FramebufferOf(*m_Picture, device);
    m_Samples ? m_Samples->ResolveInto(frame) : DiscardDepthBuffer(frame);
    const auto material = std::make_shared<Material>(m_IsTransparent ? "Premultiplied" : "Unlit");
    material->SetTexture("_MainTex", m_Picture);
    return material;
}
}    // namespace engine
