// Counts a label from one number to another, in the colour of a rise or a fall. The colour stays.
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

    // Both hear only of counts, not of a small change that is shown at once.
    engine::CallbackList<int> OnLabelValueChangeListeners;
    engine::CallbackList<> OnAnimationCompleteListeners;

    engine::Handle<engine::Label> label;    // without one, the object's own
    bool immediate = false;
    int animateThreshold = 50;    // the least difference that is counted
    float duration = 0.3f;        // seconds
    float delay = 0;
    bool useDefaultColor = false;    // keeps the label's colour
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
