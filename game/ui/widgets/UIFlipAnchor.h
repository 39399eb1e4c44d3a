// Mirrors a widget's position for left-handed players. The authored layout is for right-handed
// players. Only horizontal anchors are mirrored.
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
    const AnchorData& LeftLayout() const { return leftLayoutData; }    // valid after Initialize
    // Replaces the left-hand layout, which by default mirrors the right-hand one, then applies
    // `layoutType`.
    void Overwrite(float lRelative, int lAbsolute, float rRelative, int rAbsolute,
                   LayoutType layoutType);

private:
    void Apply(LayoutType layoutType);

    engine::Handle<engine::Anchored> m_Target;    // defaults to the widget or panel on this object
    AnchorData leftLayoutData;
    AnchorData rightLayoutData;
    bool m_IsInitialized = false;
    LayoutType m_CurrentType = LayoutType::Right;
};
}    // namespace game
