// Tweens of panels and widgets. The widget is their target: they are found by it and end with it.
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
// Width and height; the widget cuts each toward zero.
engine::Tween SizeDelta(engine::Widget& widget, const glm::vec2& endValue, float duration,
                        bool snapping = false);
engine::Tween Color(engine::Widget& widget, const engine::Colour& endValue, float duration);
engine::Tween Fade(engine::Anchored& panelOrWidget, float endValue, float duration);
engine::Tween Text(engine::Label& label, std::string endValue, float duration,
                   bool richTextEnabled = true,
                   engine::Scramble scrambleMode = engine::Scramble::None,
                   std::string scrambleChars = {});
// The end is held between 0 and 1.
engine::Tween FillAmount(engine::PictureWidget& picture, float endValue, float duration);
engine::Tween Value(engine::Slider& slider, float endValue, float duration, bool snapping = false);
}    // namespace game::YxWidgetTweenShortcuts
