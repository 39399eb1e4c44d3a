// Tweeners for the widget on the same object. AlphaTweener also works for a panel.
#pragma once

#include "engine/tween/Tweener.h"

namespace engine
{
class AlphaTweener : public Tweener
{
    COMPONENT(AlphaTweener, Tweener)

public:
    float from = 1;
    float to = 1;

    // Fades from the current alpha. If the object has no widget or panel, fades the topmost ones
    // below it.
    static AlphaTweener& Fade(SceneObject& object, float seconds, float alpha);

protected:
    void Step(float factor, bool isFinished) override;
};

class ColourTweener : public Tweener
{
    COMPONENT(ColourTweener, Tweener)

public:
    Colour from;
    Colour to;

protected:
    void Step(float factor, bool isFinished) override;
};
}    // namespace engine
