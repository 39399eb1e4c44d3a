// A texture widget that can turn grey. It counts a picture's odd side as the next even one and
// leaves the added texel empty, so that a centred picture falls on whole pixels.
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

    // The picture keeps its proportions, between empty bars.
    bool FixedAspect() const { return GetProportions() == engine::Proportions::Fit; }
    void SetFixedAspect(bool fixedAspect);

    glm::vec4 DrawingDimensions() const override;
    void MakePixelPerfect() override;

private:
    glm::ivec2 Texels() const;    // 0 without a picture
    bool IsWhole() const;         // neither sliced nor tiled
};
}    // namespace game
