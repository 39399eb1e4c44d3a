// Base of Sprite and TextureWidget: how an image fills a rectangle.
#pragma once

#include "engine/widget/Widget.h"
#include "engine/widget/picture/Atlas.h"

namespace engine
{
// Sliced keeps the border's size, or works like Simple if there is no border. Advanced also tiles
// the sides and the middle.
DESCRIBED_ENUM(PictureType, Simple, Sliced, Tiled, Filled, Advanced)
DESCRIBED_ENUM(Flip, None, Horizontally, Vertically, Both)
// Horizontal fills rightward, Vertical upward, Radial clockwise from the top. Each can be inverted.
DESCRIBED_ENUM(FillDirection, Horizontal, Vertical, Radial)
// Fit and Cover keep the image's proportions: Fit leaves empty bars, Cover crops the image.
DESCRIBED_ENUM(Proportions, Stretch, Fit, Cover)

class PictureWidget : public Widget
{
    COMPONENT(PictureWidget, Widget)

public:
    PictureType Type() const { return m_Type; }
    void SetType(PictureType type) { Change(m_Type, type); }
    Flip GetFlip() const { return m_Flip; }
    void SetFlip(Flip flip) { Change(m_Flip, flip); }
    Proportions GetProportions() const { return m_Proportions; }
    void SetProportions(Proportions proportions) { Change(m_Proportions, proportions); }

    float FillAmount() const { return m_FillAmount; }
    void SetFillAmount(float fraction) { Change(m_FillAmount, Clamp(fraction, 0.0f, 1.0f)); }
    FillDirection GetFillDirection() const { return m_FillDirection; }
    void SetFillDirection(FillDirection direction, bool isInverted = false);

    glm::vec4 Border() const { return Part().border; }    // left, bottom, right, top
    // The image's edges in local space: left, bottom, right, top.
    virtual glm::vec4 ImageEdges() const;
    void MakePixelPerfect() override;

protected:
    PictureWidget() = default;
    virtual PicturePart Part() const = 0;    // if its `texture` is null, nothing is drawn
    virtual Canvas::Look LookOf(const PicturePart& part) const;
    void Fill(WidgetShape& shape) override;
    void Refresh() override;

    PictureType m_Type = PictureType::Sliced;

private:
    Flip m_Flip = Flip::None;
    Proportions m_Proportions = Proportions::Stretch;
    FillDirection m_FillDirection = FillDirection::Horizontal;
    float m_FillAmount = 1;
    bool m_IsFillInverted = false;
    bool m_IsSizeKnown = false;
};
}    // namespace engine
