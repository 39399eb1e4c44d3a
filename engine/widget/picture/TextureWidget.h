// Shows a texture, or the image of a camera.
#pragma once

#include "engine/widget/picture/PictureWidget.h"

namespace engine
{
class TextureWidget : public PictureWidget
{
    COMPONENT(TextureWidget, PictureWidget)

public:
    TextureWidget() { m_Type = PictureType::Simple; }

    // Its own texture, or the material's, or null.
    std::shared_ptr<Texture> GetTexture() const;
    void SetTexture(const std::shared_ptr<Texture>& texture) { Change(m_Texture, texture); }
    const Rect& UvRect() const { return m_UvRect; }
    void SetUvRect(const Rect& uv) { Change(m_UvRect, uv); }
    void SetBorder(const glm::vec4& pixels) { Change(m_Border, pixels); }

    // The material's shader name selects the blending: "Additive", "Multiply", "Premultiplied".
    const std::shared_ptr<Material>& GetMaterial() const { return m_Material; }
    void SetMaterial(const std::shared_ptr<Material>& material) { Change(m_Material, material); }

    // Without a texture, a plain widget is filled with its colour: for fades, or to dim what is
    // behind a popup.
    void SetPlain(bool isPlain) { Change(m_IsPlain, isPlain); }

protected:
    PicturePart Part() const override;
    Canvas::Look LookOf(const PicturePart& part) const override;

private:
    std::shared_ptr<Texture> m_Texture;
    std::shared_ptr<Material> m_Material;
    Rect m_UvRect{0, 0, 1, 1};
    glm::vec4 m_Border{0};
    bool m_IsPlain = false;
};
}    // namespace engine
