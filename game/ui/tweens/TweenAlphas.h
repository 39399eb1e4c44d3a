// Tweens the alpha of the widgets in the subtree of its object. Widgets that were inactive when the
// component was created are left out.
#pragma once

#include "engine/tween/Tweener.h"

namespace engine
{
class Widget;
}

namespace game
{
class TweenAlphas : public engine::Tweener
{
    COMPONENT(TweenAlphas, engine::Tweener)

public:
    float from = 1;
    float to = 1;

    float Alpha() const { return current; }
    void SetAlpha(float alpha);

    // Starts from the alpha that the object's TweenAlphas set last, or from 0 if the object had no
    // TweenAlphas.
    static TweenAlphas& Begin(engine::SceneObject& object, float duration, float alpha);
    static TweenAlphas& Begin(engine::SceneObject& object, float duration, float from, float to,
                              engine::PlayStyle style, engine::Ease method);

protected:
    void OnCreate() override;
    void Step(float factor, bool isFinished) override;

private:
    float current = 0;
    std::vector<engine::Handle<engine::Widget>> mWidgets;
};
}    // namespace game
