// The small tweeners that act on the widget of their object; alpha also on its panel.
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

    // From its present alpha. An object without widget or panel fades the topmost ones below it.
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
