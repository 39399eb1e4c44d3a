// A pattern that its item can stop early.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class YxPatternItemInterrupt : public YxPatternItemBase
{
    COMPONENT(YxPatternItemInterrupt, YxPatternItemBase)

public:
    using YxPatternItemBase::Stop;
    void Stop() { OnStop(); }
    void Interrupt() { m_IsInterrupt = true; }
    void DestroyPattern() { Leave(); }
    engine::Routine DelayedDestroyPattern();

protected:
    bool m_IsInterrupt = false;
};
}    // namespace game
