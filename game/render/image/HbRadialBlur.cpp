/*
 * Redraws the camera's image through a blur material. The settings are passed again for each
 * image, so a tint chosen with SetColor shows in the next one.
 */
#include "game/render/image/HbRadialBlur.h"

#include "game/core/logs/YxLog.h"

namespace game
{
DESCRIBE(HbRadialBlur, m_Shader, m_BlurStrength, m_BlurWidth, m_ClipRadius, m_ArrayColor,
         m_MainColor, SetColor, ResetBlurSterngth, DecreaseBlurStrength)

void HbRadialBlur::OnStart()
{
    if (m_Shader.empty())
        YxLog::Error(YxLog::E_Category::None, "shader missing!");
    ResetBlurSterngth();
}

void HbRadialBlur::SetColor(int index)
{
    if (index >= 0 && index < std::ssize(m_ArrayColor))
        m_MainColor = m_ArrayColor[size_t(index)];
}

engine::Material& HbRadialBlur::GetMaterial()
{
    // The material is created on first use and then kept, so changing m_Shader later has no
    // effect.
    return m_Material ? *m_Material : m_Material.emplace(m_Shader);
}

void HbRadialBlur::OnRenderImage(const engine::CameraImage& image)
{
    engine::Material& material = GetMaterial();
    if (!image.Supports(material))
        return;
    material.Add("_BlurStrength", m_BlurStrength);
    material.Add("_BlurWidth", m_BlurWidth);
    material.Add("_ClipRadius", m_ClipRadius);
    material.Add("_iHeight", 1.0f);
    material.Add("_iWidth", 1.0f);
    material.Add("_MainColor", m_MainColor);
    // The source is a copy because the result is drawn into the image itself.
    image.Draw(*image.Copy(), {material});
}
}    // namespace game
