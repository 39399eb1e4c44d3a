// Smears its camera's picture away from the middle, and tints it there.
#pragma once

#include "engine/render/ImageEffect.h"

namespace game
{
class HbRadialBlur : public engine::ImageEffect
{
    COMPONENT(HbRadialBlur, engine::ImageEffect)

public:
    void SetColor(int index);    // one of the authored tints; nothing for another number

    // A strength that callers may run down. The picture always has the authored one.
    float m_BlurStrengthCurrent = 0;
    void ResetBlurSterngth() { m_BlurStrengthCurrent = m_BlurStrength; }
    void DecreaseBlurStrength(float amount) { m_BlurStrengthCurrent -= amount; }

    engine::Material& GetMaterial();
    void OnRenderImage(const engine::CameraImage& image) override;

protected:
    void OnStart() override;

private:
    std::string m_Shader;    // without one the picture stays as it is
    float m_BlurStrength = 5;
    float m_BlurWidth = 2;
    float m_ClipRadius = 0.35f;    // of the sharp middle, in shares of the picture
    std::vector<engine::Colour> m_ArrayColor;
    engine::Colour m_MainColor;
    std::optional<engine::Material> m_Material;
};
}    // namespace game
