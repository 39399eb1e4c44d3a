// One action, later. It is dropped with the component that runs it:
//
//     Run(DeferUtil::AfterSeconds(0.5f, [this] { m_CloseButton->SetActive(true); }));
#pragma once

#include "engine/routine/Routine.h"

namespace game::DeferUtil
{
engine::Routine AfterSeconds(float seconds, std::function<void()> action);
engine::Routine AfterUpdate(std::function<void()> action);    // in the next frame
}    // namespace game::DeferUtil
