// The small tweeners: components that move one value between two that a template gives. One plays
// while it is enabled, and switches itself off at its end: "finished" is "no longer enabled".
#pragma once

#include "engine/object/SceneObject.h"
#include "engine/tween/Ease.h"

namespace engine
{
DESCRIBED_ENUM(PlayStyle, Once, Loop, PingPong)

class Tweener : public Component
{
    COMPONENT(Tweener, Component)

public:
    // A change acts at once.
    float duration = 1;
    float delay = 0;
    PlayStyle style = PlayStyle::Once;
    Ease ease = Ease::Linear;
    bool ignoreTimeScale = true;

    void Play() { SetEnabled(true); }    // goes on from where it is
    void ResetToBeginning();             // and shows it
    void Sample(float shareOfTime, bool isFinished);

    // The object's tweener of this kind, or a new one, set to play once from its beginning. Give it
    // its values, then call Launch.
    template <class Kind> static Kind& Prepare(SceneObject& object, float seconds)
    {
        Kind* const found = object.Get<Kind>();
        Kind& tweener = found ? *found : object.Add<Kind>();
        tweener.duration = seconds;
        tweener.delay = 0;
        tweener.style = PlayStyle::Once;
        return tweener;
    }
    // From the beginning. Without a duration it shows its end at once and stays off.
    void Launch();

protected:
    Tweener() = default;
    // Writes the value. The factor is eased, and some eases take it beyond 0 and 1.
    virtual void Step(float factor, bool isFinished) {}

    void Frame(float seconds) override;

private:
    float m_Waited = 0;    // of the delay
    float m_Rounds = 0;    // gone so far: 0 to 1, with the way back to 2
};

class PositionTweener : public Tweener
{
    COMPONENT(PositionTweener, Tweener)

public:
    glm::vec3 from{0};    // local
    glm::vec3 to{0};

protected:
    void Step(float factor, bool isFinished) override;
};

class ScaleTweener : public Tweener
{
    COMPONENT(ScaleTweener, Tweener)

public:
    glm::vec3 from{1};
    glm::vec3 to{1};

protected:
    void Step(float factor, bool isFinished) override;
};
}    // namespace engine
