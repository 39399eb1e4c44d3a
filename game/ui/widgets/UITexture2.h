// A texture widget that can turn grey. It rounds odd texture sizes up to even ones and leaves the
// extra texel empty, so that centred textures align with whole pixels.
#pragma once

#include "engine/widget/picture/TextureWidget.h"

namespace game
{
class UITexture2 : public engine::TextureWidget
{
    COMPONENT(UITexture2, engine::TextureWidget)

public:
    bool GrayScale() const { return IsGrey(); }
    void SetGrayScale(bool isGrayScale) { SetGrey(isGrayScale); }

    // Keeps the texture's aspect ratio, even if part of the widget stays empty.
    bool FixedAspect() const { return GetProportions() == engine::Proportions::Fit; }
    void SetFixedAspect(bool fixedAspect);

    glm::vec4 ImageEdges() const override;
    void MakePixelPerfect() override;

private:
    glm::ivec2 TextureSize() const;    // 0 without a texture
    bool IsDrawnInOnePiece() const;    // neither sliced nor tiled
};
}    // namespace game
