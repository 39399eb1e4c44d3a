// One action, later. It is dropped with the component that runs it:
//
//     Run(DeferUtil::AfterSeconds(0.5f, [this] { m_CloseButton->SetActive(true); }));
#pragma once

#include "engine/routine/Routine.h"

namespace game::DeferUtil
{
engine::Routine AfterSeconds(float seconds, std::function<void()> action);
engine::Routine AfterUpdate(std::function<void()> action);    // in the next frame
engine::Routine AfterPhysicsStep(std::function<void()> action);
engine::Routine AfterEndOfFrame(std::function<void()> action);

// Once the game has run so many frames since its start, not since this call: at once if it has.
engine::Routine AfterFrames(int64_t frames, std::function<void()> action);
}    // namespace game::DeferUtil
