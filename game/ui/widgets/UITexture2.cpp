/*
 * Adjusts how the base widget places and sizes a texture with an odd width or height.
 * MakePixelPerfect rounds the widget up to an even size, and ImageEdges pulls one edge of the
 * picture in to leave the gap. Both read the size through TextureSize.
 */
#include "game/ui/widgets/UITexture2.h"

#include "engine/render/Texture.h"

namespace game
{
using engine::Flip;
using engine::PictureType;

DESCRIBE(UITexture2)

void UITexture2::SetFixedAspect(bool fixedAspect)
{
    SetProportions(fixedAspect ? engine::Proportions::Fit : engine::Proportions::Stretch);
}

glm::ivec2 UITexture2::TextureSize() const
{
    const std::shared_ptr<engine::Texture> texture = GetTexture();
    return texture ? glm::ivec2(texture->Width(), texture->Height()) : glm::ivec2(0);
}

bool UITexture2::IsDrawnInOnePiece() const
{
    return Type() == PictureType::Simple || Type() == PictureType::Filled;
}

glm::vec4 UITexture2::ImageEdges() const
{
    glm::vec4 edges = Super::ImageEdges();
    const glm::ivec2 texels = TextureSize();
    const glm::bvec2 isFlipped(GetFlip() == Flip::Horizontally || GetFlip() == Flip::Both,
                               GetFlip() == Flip::Vertically || GetFlip() == Flip::Both);
    for (int axis = 0; axis < 2 && IsDrawnInOnePiece(); ++axis)
    {
        // Without a texture the size is 0, which counts as even, so the division below never gets
        // a 0.
        if (texels[axis] % 2 == 0)
            continue;
        // For 5 texels between edges 0 and 10 the step is 2: the picture ends at 8, or starts at 2
        // if flipped.
        const float texel = (edges[axis + 2] - edges[axis]) / float(texels[axis]);
        if (isFlipped[axis])
            edges[axis] += texel;
        else
            edges[axis + 2] -= texel;
    }
    return edges;
}

void UITexture2::MakePixelPerfect()
{
    Super::MakePixelPerfect();
    const glm::ivec2 texels = TextureSize();
    // A 5 x 8 texture gives 6 x 8. Tiled pictures and sliced ones with a border keep the base
    // class's size.
    if (texels.x > 0 && Type() != PictureType::Tiled &&
        (IsDrawnInOnePiece() || Border() == glm::vec4(0)))
        SetSize(texels + texels % 2);
}
}    // namespace game
