// Whatever moves nodes after all frame hooks and routines, before the late hooks.
#pragma once

#include "engine/animation/Clip.h"
#include "engine/object/World.h"

namespace engine
{
class AnimationPlayer : public Component
{
    COMPONENT(AnimationPlayer, Component)

protected:
    void OnCreate() override;

    // Once a frame while the component runs.
    virtual void Advance(float seconds) = 0;

    // Notes the events that a clip passes on a way of so many seconds, backward if it is negative.
    // Those at `from` itself count only when the clip begins there.
    void PassEvents(const Clip& clip, float from, float way, bool isLoop, bool begins);

private:
    void TellEvents();

    // The players of one world, the oldest first.
    struct Players
    {
        std::vector<Handle<AnimationPlayer>> all;
        void Advance();
    };

    std::vector<ClipEvent> m_Due;
};
}    // namespace engine
