// Puts a widget on the other side for left-handed players. What is authored is the right-hand
// layout; only the horizontal anchors change.
#pragma once

#include "engine/widget/Anchored.h"
#include "game/settings/YxOptions.h"

namespace game
{
class UIFlipAnchor : public engine::Component
{
    COMPONENT(UIFlipAnchor, engine::Component)

public:
    struct AnchorData
    {
        engine::Anchor leftAnchor;
        engine::Anchor rightAnchor;
        engine::Anchor middleAnchor;
    };

    bool Initialize();    // false if there is no horizontal anchor to mirror
    void Flip(LayoutType layoutType);
    const AnchorData& LeftLayout() const { return leftLayoutData; }    // once it is initialised
    // Another left-hand layout than the mirrored one; then applies a layout, changed or not.
    void Overwrite(float lRelative, int lAbsolute, float rRelative, int rAbsolute,
                   LayoutType layoutType);

private:
    void Apply(LayoutType layoutType);

    engine::Handle<engine::Anchored> m_Target;    // without one, the object's own
    AnchorData leftLayoutData;
    AnchorData rightLayoutData;
    bool m_IsInitialized = false;
    LayoutType m_CurrentType = LayoutType::Right;
};
}    // namespace game
