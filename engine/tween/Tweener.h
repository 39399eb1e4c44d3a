// Simple tweens as components, which templates can configure. While a tweener is enabled, it
// changes a value from a start to an end. Then it disables itself, unless it loops.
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
    // These can be changed while the tween is playing.
    float duration = 1;
    float delay = 0;
    PlayStyle style = PlayStyle::Once;
    Ease ease = Ease::Linear;
    bool ignoreTimeScale = true;

    void Play() { SetEnabled(true); }    // continues from its current position
    void ResetToBeginning();             // also shows the start value
    void Sample(float timeFraction, bool isFinished);

    // Returns the object's tweener of this type, or adds one, and sets it to play once. Set its
    // other values, then call Launch.
    template <class Kind> static Kind& Prepare(SceneObject& object, float seconds)
    {
        Kind* const found = object.Get<Kind>();
        Kind& tweener = found ? *found : object.Add<Kind>();
        tweener.duration = seconds;
        tweener.delay = 0;
        tweener.style = PlayStyle::Once;
        return tweener;
    }
    // Plays from the beginning. If the duration is 0, jumps to the end and disables the tweener.
    void Launch();

protected:
    Tweener() = default;
    // Writes the value. `factor` is eased, and some eases take it beyond 0 and 1.
    virtual void Step(float factor, bool isFinished) {}

    void Frame(float seconds) override;

private:
    float m_PassedDelay = 0;    // in seconds
    float m_Progress = 0;       // 0 to 1 forwards, 1 to 2 on the way back
};

class PositionTweener : public Tweener
{
    COMPONENT(PositionTweener, Tweener)

public:
    glm::vec3 from{0};    // local position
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
