// Base of components that play clips. They run after all Frame hooks and due routines, before the
// LateFrame hooks.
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

    // Called once a frame while the component runs.
    virtual void Advance(float seconds) = 0;

    // Queues the clip's events between the times `from` and `from + timeStep`. `timeStep` is
    // negative when the clip runs backward. An event exactly at `from` only counts if the clip
    // `begins` there.
    void QueueEvents(const Clip& clip, float from, float timeStep, bool isLoop, bool begins);

private:
    void CallEvents();

    // All animation players of the world, oldest first.
    struct Players
    {
        std::vector<Handle<AnimationPlayer>> all;
        void Advance();
    };

    std::vector<ClipEvent> m_DueEvents;
};
}    // namespace engine
