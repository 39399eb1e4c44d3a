/*
 * Keeps two sets of horizontal anchors, the authored one and a left-hand one, and copies one of
 * them to the target on request. Initialize fills both from the target's anchors, so it must run
 * before the first change to them; Flip and Overwrite see to that themselves.
 */
#include "game/ui/widgets/UIFlipAnchor.h"

namespace game
{
namespace
{
// Returns the anchor that replaces `side` in the mirrored layout: the mirror image of `opposite`,
// but with the target of `side`, if `side` is set.
engine::Anchor Mirrored(const engine::Anchor& side, const engine::Anchor& opposite)
{
    // A right anchor at relative 1 and absolute -20 becomes a left anchor at relative 0 and
    // absolute 20.
    return {opposite.isSet, 1 - opposite.relative, -opposite.absolute,
            side.isSet ? side.target : opposite.target};
}
}    // namespace

DESCRIBE(UIFlipAnchor, m_Target)

bool UIFlipAnchor::Initialize()
{
    if (!m_Target)
        m_Target = engine::Anchored::Of(Object());
    if (!m_Target)
        return false;
    const engine::Anchors& authored = m_Target->GetAnchors();
    // Leaves m_IsInitialized false, so the next Flip or Overwrite tries again.
    if (!authored.left.isSet && !authored.right.isSet && !authored.middleX.isSet)
        return false;
    rightLayoutData = {authored.left, authored.right, authored.middleX};
    // Left and right swap roles, while the middle mirrors itself: 0.5 with 30 becomes 0.5 with
    // -30.
    leftLayoutData = {Mirrored(authored.left, authored.right),
                      Mirrored(authored.right, authored.left),
                      Mirrored(authored.middleX, authored.middleX)};
    return m_IsInitialized = true;
}

void UIFlipAnchor::Flip(LayoutType layoutType)
{
    // Records the new type only after a successful initialisation. A first Flip to Right changes
    // nothing, as the authored layout is already showing.
    if ((m_IsInitialized || Initialize()) && std::exchange(m_CurrentType, layoutType) != layoutType)
        Apply(layoutType);
}

// Initialises first, because that saves the right-hand layout.
void UIFlipAnchor::Overwrite(float lRelative, int lAbsolute, float rRelative, int rAbsolute,
                             LayoutType layoutType)
{
    if (!m_IsInitialized && !Initialize())
        return;
    // Keeps the mirrored targets and unsets the middle anchor.
    leftLayoutData = {{true, lRelative, lAbsolute, leftLayoutData.leftAnchor.target},
                      {true, rRelative, rAbsolute, leftLayoutData.rightAnchor.target},
                      {}};
    Apply(layoutType);
}

void UIFlipAnchor::Apply(LayoutType layoutType)
{
    const AnchorData& layout = layoutType == LayoutType::Right ? rightLayoutData : leftLayoutData;
    // Starts from the current anchors, so that the vertical ones survive.
    engine::Anchors anchors = m_Target->GetAnchors();
    anchors.left = layout.leftAnchor;
    anchors.right = layout.rightAnchor;
    anchors.middleX = layout.middleAnchor;
    m_Target->SetAnchors(anchors);
}
}    // namespace game
