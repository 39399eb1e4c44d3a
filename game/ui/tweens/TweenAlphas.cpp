/*
 * Fades a group of widgets together by giving them one interpolated alpha. OnCreate collects the
 * widgets once, Step passes each interpolated value to SetAlpha, and both Begin overloads
 * configure the component before launching it.
 */
#include "game/ui/tweens/TweenAlphas.h"

#include "engine/widget/Widget.h"

namespace game
{
DESCRIBE(TweenAlphas, from, to, current)

void TweenAlphas::OnCreate()
{
    const auto widgets = Object().GetAllInSubtree<engine::Widget>();
    mWidgets.assign(widgets.begin(), widgets.end());
}

void TweenAlphas::SetAlpha(float alpha)
{
    for (const auto& widget : mWidgets)
        if (widget)
            widget->SetAlpha(alpha);
    current = alpha;
}

void TweenAlphas::Step(float factor, bool isFinished)
{
    // Fading from 1 to 0, a factor of 0.25 gives 0.75.
    SetAlpha(engine::Lerp(from, to, factor));
}

TweenAlphas& TweenAlphas::Begin(engine::SceneObject& object, float duration, float alpha)
{
    // The tweener's own style and ease are passed on, so this overload leaves both unchanged.
    const TweenAlphas& tweener = Prepare<TweenAlphas>(object, duration);
    return Begin(object, duration, tweener.current, alpha, tweener.style, tweener.ease);
}

TweenAlphas& TweenAlphas::Begin(engine::SceneObject& object, float duration, float from, float to,
                                engine::PlayStyle style, engine::Ease method)
{
    TweenAlphas& tweener = Prepare<TweenAlphas>(object, duration);
    tweener.from = from;
    tweener.to = to;
    tweener.style = style;
    tweener.ease = method;
    tweener.Launch();
    return tweener;
}
}    // namespace game
