// Runs an action later, unless the component running it is destroyed or its object deactivated:
//
//     Run(DeferUtil::AfterSeconds(0.5f, [this] { m_CloseButton->SetActive(true); }));
#pragma once

#include "engine/routine/Routine.h"

namespace game::DeferUtil
{
engine::Routine AfterSeconds(float seconds, std::function<void()> action);
engine::Routine AfterUpdate(std::function<void()> action);    // runs `action` in the next frame
engine::Routine AfterPhysicsStep(std::function<void()> action);
engine::Routine AfterEndOfFrame(std::function<void()> action);

// Calls `action` once the game has run this many frames since its start, or immediately if it
// already has.
engine::Routine AfterFrames(int64_t frames, std::function<void()> action);
}    // namespace game::DeferUtil
