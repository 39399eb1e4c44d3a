/*
 * Builds tweens from a component's own getter and setter, so that each animation starts from the
 * component's state and writes back through its public interface. TweenProperty serves sizes,
 * colours and numbers, while text goes through TweenText with its own options. The caller gets the
 * tween back and can chain further settings.
 */
#include "game/ui/tweens/YxWidgetTweenShortcuts.h"

#include "engine/widget/control/Slider.h"
#include "engine/widget/picture/PictureWidget.h"
#include "engine/widget/text/Label.h"

namespace game::YxWidgetTweenShortcuts
{
using namespace engine;

Tween SizeDelta(Widget& widget, const glm::vec2& endValue, float duration, bool snapping)
{
    return TweenProperty(widget, &Widget::Size, &Widget::SetSize, endValue, duration)
        .Snapped(snapping);
}

Tween Color(Widget& widget, const Colour& endValue, float duration)
{
    return TweenProperty(widget, &Widget::GetColour, &Widget::SetColour, endValue, duration);
}

Tween Fade(Anchored& panelOrWidget, float endValue, float duration)
{
    return TweenProperty(panelOrWidget, &Anchored::Alpha, &Anchored::SetAlpha, endValue, duration);
}

Tween Text(Label& label, std::string endValue, float duration, bool richTextEnabled,
           Scramble scrambleMode, std::string scrambleChars)
{
    // Both lambdas hold the label by reference, so they must not run after the label is gone. The
    // tween's end on its target's destruction ensures this.
    return TweenText(
        label, [&label] { return label.Text(); },
        [&label](const std::string& text) { label.SetText(text); }, std::move(endValue), duration,
        {richTextEnabled, scrambleMode, std::move(scrambleChars)});
}

Tween FillAmount(PictureWidget& picture, float endValue, float duration)
{
    // Clamps the target, not the running value: an `endValue` of 1.5 gives a tween to 1 that still
    // takes the full duration.
    return TweenProperty(picture, &PictureWidget::FillAmount, &PictureWidget::SetFillAmount,
                         Clamp(endValue, 0.0f, 1.0f), duration);
}

Tween Value(Slider& slider, float endValue, float duration, bool snapping)
{
    return TweenProperty(slider, &Slider::Value, &Slider::SetValue, endValue, duration)
        .Snapped(snapping);
}
}    // namespace game::YxWidgetTweenShortcuts
