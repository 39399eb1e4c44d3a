// Whatever moves nodes after all frame hooks and routines, before the late hooks.
#pragma once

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

private:
    // The players of one world, the oldest first.
    struct Players
    {
        std::vector<Handle<AnimationPlayer>> all;
        void Advance();
    };
};
}    // namespace engine
