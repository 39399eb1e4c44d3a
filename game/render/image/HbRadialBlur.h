// Blurs its camera's image outward around a sharp centre, and tints the blurred part.
#pragma once

#include "engine/render/ImageEffect.h"

namespace game
{
class HbRadialBlur : public engine::ImageEffect
{
    COMPONENT(HbRadialBlur, engine::ImageEffect)

public:
    void SetColor(int index);    // selects a tint from m_ArrayColor; ignores invalid indices

    // These have no effect: the image is always blurred with m_BlurStrength.
    float m_BlurStrengthCurrent = 0;
    void ResetBlurSterngth() { m_BlurStrengthCurrent = m_BlurStrength; }
    void DecreaseBlurStrength(float amount) { m_BlurStrengthCurrent -= amount; }

    engine::Material& GetMaterial();
    void OnRenderImage(const engine::CameraImage& image) override;

protected:
    void OnStart() override;

private:
    std::string m_Shader;    // if empty, the image stays as it is
    float m_BlurStrength = 5;
    float m_BlurWidth = 2;
    float m_ClipRadius = 0.35f;    // radius of the sharp centre, as a fraction of the image
    std::vector<engine::Colour> m_ArrayColor;
    engine::Colour m_MainColor;
    std::optional<engine::Material> m_Material;
};
}    // namespace game
