/*
 * Ends the pattern a tenth of a second after it is asked to.
 */
#include "game/patterns/families/YxPatternItemInterrupt.h"

namespace game
{
DESCRIBE(YxPatternItemInterrupt, DelayedDestroyPattern)

engine::Routine YxPatternItemInterrupt::DelayedDestroyPattern()
{
    co_await engine::Seconds(0.1f);
    DestroyPattern();
}
}    // namespace game
