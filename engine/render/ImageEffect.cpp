/*
 * Lets effects read and redraw a camera's picture, and finds the effects on a camera. Size, Copy
 * and the shorter Draw aim their pass at the camera's own target, while the longer Draw aims it at
 * a given texture. An effect can thus copy the image, work on the copy in textures and draw the
 * result back.
 */
#include "engine/render/ImageEffect.h"

#include "engine/base/Device.h"
#include "engine/render/GraphicsDevice.h"

namespace engine
{
DESCRIBE(ImageEffect)

static GraphicsDevice::Pass PassForCamera(const Camera& camera)
{
    GraphicsDevice::Pass targetPass;
    targetPass.UseTargetOf(camera);
    return targetPass;
}

glm::ivec2 CameraImage::Size() const
{
    return m_Device.SizeOf(PassForCamera(m_Camera));
}

std::shared_ptr<RenderTexture> CameraImage::Copy(int divisor) const
{
    // Integer division rounds down: a side of 1023 pixels with divisor 4 gives 255.
    const std::shared_ptr<RenderTexture> copy = RenderTexture::Temporary(Size() / divisor);
    m_Device.Copy(PassForCamera(m_Camera), *copy);
    return copy;
}

bool CameraImage::Supports(const Material& material) const
{
    // The level is tested first, so CanRun isn't reached on a device below it.
    return ImageEffect::IsSupported() && m_Device.CanRun(material);
}

void CameraImage::Draw(const Texture& source, RenderTexture& destination,
                       const ImagePass& pass) const
{
    GraphicsDevice::Pass targetPass;
    targetPass.target = &destination;
    m_Device.DrawImagePass(targetPass, source, pass);
}

void CameraImage::Draw(const Texture& source, const ImagePass& pass) const
{
    m_Device.DrawImagePass(PassForCamera(m_Camera), source, pass);
}

bool ImageEffect::IsSupported()
{
    constexpr int MinGraphicsLevel = 35;    // OpenGL ES 3.0
    return ThisDevice().graphicsLevel >= MinGraphicsLevel;
}

std::vector<ImageEffect*> ImageEffect::EffectsOf(const Camera& camera)
{
    std::vector<ImageEffect*> effects;
    // The cast also finds classes derived from ImageEffect, and gives null for other components,
    // which are skipped.
    for (Component* component : camera.Object().Components())
        if (auto* effect = dynamic_cast<ImageEffect*>(component); effect && effect->IsRunning())
            effects.push_back(effect);
    return effects;
}
}    // namespace engine
