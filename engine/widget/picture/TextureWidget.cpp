/*
 * Describes its own texture or the material's as a picture part, and chooses how it is blended and
 * whether it repeats.
 */
#include "engine/widget/picture/TextureWidget.h"

namespace engine
{
DESCRIBE(TextureWidget, m_Texture, m_Material, m_UvRect, m_Border, m_IsPlain)

std::shared_ptr<Texture> TextureWidget::GetTexture() const
{
    return m_Texture || !m_Material ? m_Texture : m_Material->GetTexture("_MainTex");
}

PicturePart TextureWidget::Part() const
{
    const std::shared_ptr<Texture> texture = GetTexture();
    if (!texture)
        return {m_IsPlain ? Texture::White() : nullptr, {0, 0, 1, 1}, {1, 1}};
    const glm::vec2 pixels(texture->Width(), texture->Height());
    // A negative uv size mirrors the image, but its natural size has to be positive.
    return {texture, m_UvRect, pixels * glm::abs(SizeOf(m_UvRect)), m_Border};
}

Canvas::Look TextureWidget::LookOf(const PicturePart& part) const
{
    const Blending blending = m_Material ? m_Material->Appearance().blending : Blending::Alpha;
    constexpr Rect Whole{0, 0, 1, 1};
    // If two opposite corners are inside, the whole rect is.
    const bool repeats =
        !Contains(Whole, PointOf(m_UvRect, {0, 0})) || !Contains(Whole, PointOf(m_UvRect, {1, 1}));
    // Opaque blending would ignore the widget's transparency.
    return {part.texture, {}, blending == Blending::Opaque ? Blending::Alpha : blending, repeats};
}
}    // namespace engine
