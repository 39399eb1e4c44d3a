// Tweens the alpha of all widgets at or below its object that were active when it was created.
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

    // Starts from the last alpha set through this component, or from 0 if the call adds the
    // component.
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
