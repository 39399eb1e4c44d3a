// Tweens for panels, widgets and sliders. Each tween's target is the component that it animates:
// KillTweens finds the tween by this target, and the tween ends when the target is destroyed.
#pragma once

#include "engine/tween/ValueTweens.h"

namespace engine
{
class Anchored;
class Label;
class PictureWidget;
class Slider;
class Widget;
}    // namespace engine

namespace game::YxWidgetTweenShortcuts
{
// Tweens the width and height; the widget truncates both to whole numbers.
engine::Tween SizeDelta(engine::Widget& widget, const glm::vec2& endValue, float duration,
                        bool snapping = false);
engine::Tween Color(engine::Widget& widget, const engine::Colour& endValue, float duration);
engine::Tween Fade(engine::Anchored& panelOrWidget, float endValue, float duration);
engine::Tween Text(engine::Label& label, std::string endValue, float duration,
                   bool richTextEnabled = true,
                   engine::Scramble scrambleMode = engine::Scramble::None,
                   std::string scrambleChars = {});
// Tweens the fill amount to `endValue`, clamped to 0..1.
engine::Tween FillAmount(engine::PictureWidget& picture, float endValue, float duration);
engine::Tween Value(engine::Slider& slider, float endValue, float duration, bool snapping = false);
}    // namespace game::YxWidgetTweenShortcuts
