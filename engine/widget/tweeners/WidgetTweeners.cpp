/*
 * Changes the alpha or colour of widgets while a tween runs. Fade picks the start value, sets the
 * target and launches the tweener, and each Step writes the value between the two.
 */
#include "engine/widget/tweeners/WidgetTweeners.h"

#include "engine/widget/Widget.h"

namespace engine
{
DESCRIBE(AlphaTweener, from, to)
DESCRIBE(ColourTweener, from, to)

namespace
{
// Visits the topmost widgets and panels, as those below inherit their alpha.
template <class Visit> void VisitTopmost(const SceneObject& object, const Visit& visit)
{
    if (Anchored* const own = Anchored::Of(object))
        return visit(*own);
    for (size_t i = 0; i < object.ChildCount(); ++i)
        VisitTopmost(object.Child(i), visit);
}
}    // namespace

AlphaTweener& AlphaTweener::Fade(SceneObject& object, float seconds, float alpha)
{
    AlphaTweener& tweener = Prepare<AlphaTweener>(object, seconds);
    // All the widgets share one start value, the highest alpha among them: with 0.2 and 0.7, both
    // start at 0.7. If there are none, it stays 0.
    tweener.from = 0;
    VisitTopmost(object, [&](const Anchored& each)
                 { tweener.from = std::max(tweener.from, each.Alpha()); });
    tweener.to = alpha;
    tweener.Launch();
    return tweener;
}

void AlphaTweener::Step(float factor, bool isFinished)
{
    VisitTopmost(Object(), [&](Anchored& each) { each.SetAlpha(Lerp(from, to, factor)); });
}

void ColourTweener::Step(float factor, bool isFinished)
{
    // Unlike alpha, colour isn't applied to objects below.
    if (Widget* const widget = Get<Widget>())
        widget->SetColour(Lerp(from, to, factor));
}
}    // namespace engine
