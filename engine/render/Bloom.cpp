#include "engine/render/Bloom.h"

namespace engine
{
DESCRIBE(BloomSettings, isOn, intensity, threshold)
DESCRIBE(Bloom, settings)

bool Bloom::ChangesImage() const
{
    return settings.isOn && settings.threshold < 1 && settings.intensity > 0;
}

// Works on small textures to save time. Only the last pass draws at full size.
void Bloom::OnRenderImage(const CameraImage& image)
{
    enum Pass
    {
        Bright,
        Blur,
        Add
    };
    if (!image.Supports(m_Material))
        return;
    const glm::ivec2 size = image.Size() / 8;
    const std::shared_ptr<RenderTexture> glow = RenderTexture::Temporary(size);
    const std::shared_ptr<RenderTexture> spare = RenderTexture::Temporary(size);
    const glm::vec2 pixel = 1.0f / glm::vec2(glow->Width(), glow->Height());
    // Makes the glow equally wide at every resolution.
    const glm::vec2 blurStep = pixel * (float(glow->Height()) / 90);

    m_Material.Add("_Threshold", settings.threshold);
    m_Material.Add("_Intensity", settings.intensity);
    image.Draw(*image.Copy(4), *glow, {m_Material, Bright});
    m_Material.Add("_Step", glm::vec4(blurStep.x, 0, 0, 0));
    image.Draw(*glow, *spare, {m_Material, Blur});
    m_Material.Add("_Step", glm::vec4(0, blurStep.y, 0, 0));
    image.Draw(*spare, *glow, {m_Material, Blur});
    image.Draw(*glow, {m_Material, Add, Blending::Additive});
}
}    // namespace engine
