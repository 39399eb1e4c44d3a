/*
 * Adds a glow to the camera's image with two effects that share their material handling, support
 * check and settings. Both copy their material on creation and begin each image with
 * EarlyOutIfNotSupported, which must succeed before the material is used. MobileBloom2 then
 * extracts, blurs and adds the glow through two small textures, while MobileBloomNew draws once.
 */
#include "game/render/image/MobileBloom.h"

#include "engine/content/Content.h"
#include "engine/render/Screen.h"

using namespace engine;

namespace game
{
DESCRIBE(MobileBloomBase, intensity, threshhold, bloomMaterial)
DESCRIBE(MobileBloom2, blurWidth, extraBlurry)
DESCRIBE(MobileBloomNew)

// --- both effects ---

void MobileBloomBase::CopyMaterial(const std::string& name)
{
    if (!bloomMaterial)
        bloomMaterial = Content::Load<Material>(name);
    // The parameters are written into a private copy, so other users of the loaded material don't
    // get them.
    if (bloomMaterial)
        bloomMaterial = bloomMaterial->Copy();
}

bool MobileBloomBase::Supported(const CameraImage& image)
{
    // Success is remembered and not checked again; a failure is checked again if the component is
    // enabled later.
    supported = supported || (bloomMaterial && image.Supports(*bloomMaterial));
    return supported;
}

// When this returns false, bloomMaterial isn't null, and the callers dereference it without a test
// of their own.
bool MobileBloomBase::EarlyOutIfNotSupported(const CameraImage& image)
{
    if (!Supported(image))
        SetEnabled(false);
    return !supported;
}

void MobileBloomBase::ApplySettings()
{
    // The defaults give 0.12 / (1 - 0.1), about 0.133. From a threshold of 1 upward the strength
    // is 0, which avoids a division by zero.
    const float strength = threshhold < 1 ? intensity / (1 - threshhold) : 0;
    if (bloomMaterial)
        bloomMaterial->Add("_Parameter", glm::vec4(0, 0, threshhold, strength));
}

// Sets the offsets of four texture samples, as fractions of the image.
void MobileBloomBase::SetOffsets(const glm::vec4& a, const glm::vec4& b)
{
    bloomMaterial->Add("_OffsetsA", a);
    bloomMaterial->Add("_OffsetsB", b);
}

void MobileBloomBase::SetCornerOffsets(const glm::vec2& size)
{
    // This is 1.5 pixels as a fraction of the image: 0.0015 for a width of 1000. The four samples
    // lie at the corners around the pixel.
    const glm::vec2 far = 1.5f / size;
    SetOffsets({far.x, far.y, -far.x, far.y}, {-far.x, -far.y, far.x, -far.y});
}

std::shared_ptr<RenderTexture> MobileBloomBase::CreateQuarterTexture()
{
    // Below four pixels, the integer division would give a size of 0.
    return std::make_shared<RenderTexture>(std::max(Screen::Width() / 4, 1),
                                           std::max(Screen::Height() / 4, 1), false);
}

// --- the bloom in several passes ---

void MobileBloom2::CreateBuffers()
{
    if (tempRtA)
        return;
    tempRtA = CreateQuarterTexture();
    tempRtB = CreateQuarterTexture();
}

void MobileBloom2::OnDisable()
{
    tempRtA = tempRtB = nullptr;
    // The material must not go on referring to a texture that was released above.
    if (bloomMaterial)
        bloomMaterial->SetTexture("_Bloom", nullptr);
}

void MobileBloom2::OnRenderImage(const CameraImage& image)
{
    // The order matters: the values 0 to 2 select the material's pass.
    enum Pass
    {
        Composite,
        Bright,
        Blur
    };
    if (EarlyOutIfNotSupported(image))
        return;
    CreateBuffers();
    const std::shared_ptr<RenderTexture> m_RenderTexture = image.Copy();
    ApplySettings();
    SetCornerOffsets(image.Size());
    image.Draw(*m_RenderTexture, *tempRtB, {*bloomMaterial, Bright});

    // At a blurWidth of 1, a step is four pixels of the full image, or about one pixel of the
    // quarter-size textures.
    const glm::vec2 step = blurWidth * 4 / glm::vec2(image.Size());
    const auto blur = [&](const Texture& from, RenderTexture& to, const glm::vec2& along)
    {
        // Samples lie 0.5 and 1.5 steps away on both sides, along one direction.
        const glm::vec4 oppositeOffsets(along, -along);
        SetOffsets(oppositeOffsets * 1.5f, oppositeOffsets * 0.5f);
        image.Draw(from, to, {*bloomMaterial, Blur});
    };
    for (int round = 0; round < (extraBlurry ? 2 : 1); ++round)
    {
        // Each round ends in tempRtB, so the composite finds the result there after one round or
        // two.
        blur(*tempRtB, *tempRtA, {step.x, 0});
        blur(*tempRtA, *tempRtB, {0, step.y});
    }
    bloomMaterial->Add("_Bloom", tempRtB);
    image.Draw(*m_RenderTexture, {*bloomMaterial, Composite});
}

// --- the bloom in a single pass ---

void MobileBloomNew::OnRenderImage(const CameraImage& image)
{
    if (EarlyOutIfNotSupported(image))
        return;
    // The offsets depend only on the size. The stored size starts at 0, so the first image sets
    // them.
    if (const glm::ivec2 size = image.Size(); size != glm::ivec2(m_Width, m_Height))
    {
        m_Width = size.x;
        m_Height = size.y;
        SetCornerOffsets(size);
    }
    image.Draw(*image.Copy(), {*bloomMaterial});
}
}    // namespace game
