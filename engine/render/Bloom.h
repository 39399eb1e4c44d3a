// Lets what is bright in its camera's picture glow.
#pragma once

#include "engine/render/ImageEffect.h"

namespace engine
{
struct BloomSettings
{
    RECORD(BloomSettings)
    bool isOn = true;
    float intensity = 1;
    float threshold = 1;    // what is brighter glows; at 1 nothing does, and nothing is drawn
};

class Bloom : public ImageEffect
{
    COMPONENT(Bloom, ImageEffect)

public:
    BloomSettings settings;

    bool ChangesPicture() const override;
    void OnRenderImage(const CameraImage& image) override;

private:
    Material m_Material{"RenderEffect/Bloom"};
};
}    // namespace engine
