// Groups widgets for drawing order, alpha and clipping. A widget belongs to the panel on its own
// object or on the nearest ancestor that has one.
#pragma once

#include "engine/widget/Anchored.h"

namespace engine
{
DESCRIBED_ENUM(Clipping, None, Soft)

class Panel : public Anchored
{
    COMPONENT(Panel, Anchored)

public:
    // The depth applies to the whole UI, wherever the panel is in the tree. Panels with a higher
    // depth draw later.
    int Depth() const { return m_Depth; }
    void SetDepth(int depth) { m_Depth = depth; }
    // The depth when this was first called. A copy of the panel records its own initial depth.
    int InitialDepth();

    float Alpha() const override { return m_Alpha; }
    void SetAlpha(float alpha) override { m_Alpha = Clamp(alpha, 0.0f, 1.0f); }

    // --- the window: anchors move it, not the object ---
    Clipping GetClipping() const { return m_Clipping; }
    void SetClipping(Clipping clipping) { m_Clipping = clipping; }
    const glm::vec2& ClipCentre() const { return m_ClipCentre; }    // without ClipOffset
    const glm::vec2& ClipSize() const { return m_ClipSize; }
    void SetClipRegion(const glm::vec2& centre, const glm::vec2& size);
    const glm::vec2& ClipOffset() const { return m_ClipOffset; }
    void SetClipOffset(const glm::vec2& offset) { m_ClipOffset = offset; }
    // The width of the fading border inside the visible area.
    const glm::vec2& ClipSoftness() const { return m_ClipSoftness; }
    void SetClipSoftness(const glm::vec2& softness) { m_ClipSoftness = softness; }

    // Moves the panel's content. The visible area stays in place.
    void Scroll(const glm::vec2& by);

    // True if the panel clips or is anchored. Otherwise it is as large as the widget on its object
    // or, without one, as its parent.
    bool HasWindow() const { return m_Clipping != Clipping::None || IsAnchored(); }
    Rect LocalRect() const override;

protected:
    void PlaceAt(const Rect& rectInParent) override;
    Rect RectInParent() const override;

private:
    static constexpr int NoInitialDepth = std::numeric_limits<int32_t>::min();

    int m_Depth = 0;
    int m_InitialDepth = NoInitialDepth;
    float m_Alpha = 1;
    Clipping m_Clipping = Clipping::None;
    glm::vec2 m_ClipCentre{0};
    glm::vec2 m_ClipSize{300, 200};
    glm::vec2 m_ClipOffset{0};
    glm::vec2 m_ClipSoftness{0};
};
}    // namespace engine
