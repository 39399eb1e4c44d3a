// Counts the number in a label up or down to a new value, and tints the label for an increase or a
// decrease. The tint stays.
#pragma once

#include "engine/widget/text/Label.h"

namespace game
{
class UILabelNumberAnimator : public engine::Component
{
    COMPONENT(UILabelNumberAnimator, engine::Component)

public:
    struct ColorSet
    {
        RECORD(ColorSet)
        engine::Colour Default;
        engine::Colour GradientTop;
        engine::Colour GradientBottom;
    };

    // Only called for animated changes.
    engine::CallbackList<int> OnLabelValueChangeListeners;
    engine::CallbackList<> OnAnimationCompleteListeners;

    engine::Handle<engine::Label> label;    // defaults to the label on this object
    bool immediate = false;
    int animateThreshold = 50;    // the smallest change that is animated
    float duration = 0.3f;        // seconds
    float delay = 0;
    bool useDefaultColor = false;    // keeps the label's colour, unless the label has a gradient
    ColorSet IncreaseColor;
    ColorSet DecreaseColor;

    void Play(int start, int end);

protected:
    void OnCreate() override;

private:
    engine::Routine AnimateNumberLabel_cr(int start, int end);
    void Tint(const ColorSet& colours);
};
}    // namespace game
