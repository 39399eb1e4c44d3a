/*
 * Counts a label from one number to another in a routine, telling listeners about each value and
 * about the end. Play decides between counting and setting the final text at once, in which case
 * no listener is called.
 */
#include "game/ui/widgets/UILabelNumberAnimator.h"

#include "engine/object/World.h"

namespace game
{
DESCRIBE(UILabelNumberAnimator::ColorSet, Default, GradientTop, GradientBottom)
DESCRIBE(UILabelNumberAnimator, label, immediate, animateThreshold, duration, delay,
         useDefaultColor, IncreaseColor, DecreaseColor, AnimateNumberLabel_cr)

void UILabelNumberAnimator::OnCreate()
{
    if (!label)
        label = Get<engine::Label>();
}

void UILabelNumberAnimator::Play(int start, int end)
{
    if (start == end || !label)
        return;
    // Stops an earlier count even if the new number is shown at once; otherwise, it would
    // overwrite that number.
    Stop(&UILabelNumberAnimator::AnimateNumberLabel_cr);
    // Subtracts in 64 bits, because the difference of two ints can overflow an int.
    const bool isAnimated = !immediate && std::abs(int64_t(end) - start) >= animateThreshold;
    if (isAnimated && Object().IsActiveInTree())
        Start(&UILabelNumberAnimator::AnimateNumberLabel_cr, start, end);
    else
        label->SetText(std::to_string(end));
}

engine::Routine UILabelNumberAnimator::AnimateNumberLabel_cr(int start, int end)
{
    if (delay > 0)
        co_await engine::Seconds(delay);
    Tint(start < end ? IncreaseColor : DecreaseColor);
    for (float timer = 0;; timer += engine::World::Get().Time().FrameTime())
    {
        // Ends at exactly 1, so the last value is `end`. A duration of 0 gives 1 at once, without
        // a division by zero.
        const double fraction = timer < duration ? timer / duration : 1;
        // From 100 to 200 in 2 seconds, the label shows 125 after half a second.
        const int value = static_cast<int>(start + (double(end) - start) * fraction);
        OnLabelValueChangeListeners(value);
        label->SetText(std::to_string(value));
        if (fraction >= 1)
            break;
        co_await engine::NextFrame();
    }
    OnAnimationCompleteListeners();
}

void UILabelNumberAnimator::Tint(const ColorSet& colours)
{
    // useDefaultColor matters only for labels without a gradient.
    if (label->HasGradient())
    {
        label->SetColour({1, 1, 1, 1});
        label->SetGradient(colours.GradientTop, colours.GradientBottom);
    }
    else if (!useDefaultColor)
        label->SetColour(colours.Default);
}
}    // namespace game
