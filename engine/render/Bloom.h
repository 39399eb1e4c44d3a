// Makes the bright parts of a camera's image glow.
#pragma once

#include "engine/render/ImageEffect.h"

namespace engine
{
struct BloomSettings
{
    RECORD(BloomSettings)
    bool isOn = true;
    float intensity = 1;
    // The minimum brightness that glows. At 1, the effect is off.
    float threshold = 1;
};

class Bloom : public ImageEffect
{
    COMPONENT(Bloom, ImageEffect)

public:
    BloomSettings settings;

    bool ChangesImage() const override;
    void OnRenderImage(const CameraImage& image) override;

private:
    Material m_Material{"RenderEffect/Bloom"};
};
}    // namespace engine
