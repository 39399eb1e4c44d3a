/*
 * Describes the two counting shields, whose methods are all inline.
 */
#include "game/patterns/shields/YxPatternGodShield.h"

namespace game
{
DESCRIBE(YxPatternGodShield)
DESCRIBE(HbPatternTeamShield)
}    // namespace game
